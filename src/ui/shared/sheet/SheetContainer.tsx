import { Fragment } from 'react';

export const SheetContainer = Fragment;
