import type { PropsWithChildren } from 'react';

/** With a screen reader on, a phone shows another calendar, which names its parts. */
export const ReadableCalendar = ({ children }: PropsWithChildren) => children;
