import { tweetParser } from '@/shared/utils/tweetParser';

export const isValidUrl = (url: string): boolean => tweetParser().isValidUrl(url, true, true);
export const extractMentions = (text: string): string[] => tweetParser().extractMentions(text);
