import { type ReactNode, useState } from 'react';

/** Holds a flag for one sample. */
export const Switcher = ({ children }: { children: (isOn: boolean, flip: () => void) => ReactNode }) => {
  const [isOn, setIsOn] = useState(false);
  return children(isOn, () => setIsOn(!isOn));
};
