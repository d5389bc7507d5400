import { createContext, type PropsWithChildren } from 'react';
import { NEVER } from 'rxjs';
import type { Action$ } from './operators';

export const ActionsContext = createContext<Action$>(NEVER);

/** Lets screens watch every action that the store handles, for the answer to a request of theirs. */
export const ActionsProvider = ({ value, children }: PropsWithChildren<{ value: Action$ }>) => (
  <ActionsContext.Provider value={value}>{children}</ActionsContext.Provider>
);
