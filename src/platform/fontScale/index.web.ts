import { browserDevice } from '../browserDevice';

/** A browser scales the whole page by itself; only the page can ask for more. */
export const useFontScale = () => browserDevice().fontScale ?? 1;
