import { createContext, type PropsWithChildren, useContext } from 'react';

const IsQuietContext = createContext(false);

/**
 * Around the pages of the app. There, screen readers pass over what is only there to be seen: glyphs, initials and
 * emojis beside a name, the label that a field has as its own name, and the dots between details.
 */
export const QuietDecoration = ({ children }: PropsWithChildren) => (
  <IsQuietContext.Provider value>{children}</IsQuietContext.Provider>
);

/** A piece that stands alone may be all that there is to read. */
export const useIsDecorationQuiet = () => useContext(IsQuietContext);
