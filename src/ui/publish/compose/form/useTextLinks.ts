import { useRef } from 'react';
import { extractUrlsFromText } from '@/shared/compose/linkFinder';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';

/** The addresses in a text: the same list until one of them changes. */
export const useTextLinks = (text: string): readonly string[] => {
  const shown = useRef<{ text: string; links: readonly string[] }>({ text: '', links: [] });
  if (shown.current.text !== text) {
    const links = extractUrlsFromText(text);
    shown.current = { text, links: isDeepEqual(links, shown.current.links) ? shown.current.links : links };
  }
  return shown.current.links;
};
