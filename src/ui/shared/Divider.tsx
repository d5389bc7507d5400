import type { ComponentProps } from 'react';
import { Divider as PaperDivider } from 'react-native-paper';
import { deepMemo } from './deepMemo';

/** A thin line between blocks. */
export const Divider = deepMemo((props: ComponentProps<typeof PaperDivider>) => <PaperDivider {...props} />);
