import type { ComponentType } from 'react';
import { ButtonSamples } from './ButtonSamples';
import { ColorSamples } from './ColorSamples';
import { DisplaySamples } from './DisplaySamples';
import { FieldSamples } from './FieldSamples';
import { IconSamples } from './IconSamples';
import { ListSamples } from './ListSamples';
import { LongListSamples } from './LongListSamples';
import { SheetSamples } from './SheetSamples';

export const sections: { title: string; component: ComponentType }[] = [
  { title: 'Colours and texts', component: ColorSamples },
  { title: 'Icons', component: IconSamples },
  { title: 'Buttons', component: ButtonSamples },
  { title: 'Fields', component: FieldSamples },
  { title: 'Rows', component: ListSamples },
  { title: 'Display', component: DisplaySamples },
  { title: 'Sheets', component: SheetSamples },
  { title: 'Long lists', component: LongListSamples },
];
