export const getSentimentIcon = (sentiment: string) => `sentiment-${sentiment.toLowerCase()}`;
