import { createContext } from 'react';

/** The day with which the member's weeks begin: 0 for Sunday, 1 for Monday. */
export const WeekStart = createContext(0);
