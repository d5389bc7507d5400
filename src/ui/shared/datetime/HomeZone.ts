import { createContext } from 'react';

/** The zone of the member's profile, where fields have to say that their times are those of the device. */
export const HomeZone = createContext<string | undefined>(undefined);
