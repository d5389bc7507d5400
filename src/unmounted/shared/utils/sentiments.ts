import { createPageIconWebIcon } from '@/shared/utils/pageIcon';
import { getSentimentIcon } from '@/shared/utils/sentiments';

const SENTIMENT_COLORS: Readonly<Record<string, 'primary' | 'error' | 'accent' | undefined>> = {
  POSITIVE: 'primary',
  NEGATIVE: 'error',
  MIXED: 'accent',
};

/** The theme's colour for it; none for a neutral one. */
export const getSentimentColor = (sentiment: string) => SENTIMENT_COLORS[sentiment];

export const getSentimentPageIcon = (sentiment: string) =>
  createPageIconWebIcon(getSentimentIcon(sentiment), getSentimentColor(sentiment));
