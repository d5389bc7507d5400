/*
 * Gathers the sample pages into one ordered list of titles and components, so that whoever shows
 * them needs a single import. Most entries are written out by hand, and the pages for network
 * options arrive as a ready list that is appended at the end. A new page has to be imported and
 * entered here to become part of the list.
 */
import type { ComponentType } from 'react';
import { ActivitySamples } from './ActivitySamples';
import { ButtonSamples } from './ButtonSamples';
import { CalendarSamples } from './CalendarSamples';
import { ChannelSamples } from './ChannelSamples';
import { ColorSamples } from './ColorSamples';
import { ComposeFormSamples, ComposeSamples } from './ComposeSamples';
import { DisplaySamples } from './DisplaySamples';
import { FieldSamples } from './FieldSamples';
import { IconSamples } from './IconSamples';
import { ListSamples } from './ListSamples';
import { LongListSamples } from './LongListSamples';
import { MediaSamples } from './MediaSamples';
import { networkOptionSections } from './NetworkOptionSamples';
import { NoteSamples } from './NoteSamples';
import { PeopleSamples } from './PeopleSamples';
import { PostListSamples } from './PostListSamples';
import { PostPreviewSamples } from './PostPreviewSamples';
import { PostCardSamples } from './PostSamples';
import { ReplySamples } from './ReplySamples';
import { SheetSamples } from './SheetSamples';
import { TagSamples } from './TagSamples';
import { MessageActionSamples, ThreadSamples } from './ThreadSamples';

/**
 * Components are typed without props, so a page must bring its own data and state. The title is
 * the text for people and need not resemble the component's name: "Rows" is ListSamples and "Post
 * cards" is PostCardSamples from PostSamples. Two modules supply two entries each, ComposeSamples
 * and ThreadSamples. The spread entries must have the same shape as the others.
 */
export const sections: { title: string; component: ComponentType }[] = [
  { title: 'Colours and texts', component: ColorSamples },
  { title: 'Icons', component: IconSamples },
  { title: 'Buttons', component: ButtonSamples },
  { title: 'Fields', component: FieldSamples },
  { title: 'Rows', component: ListSamples },
  { title: 'Display', component: DisplaySamples },
  { title: 'Sheets', component: SheetSamples },
  { title: 'Calendar', component: CalendarSamples },
  { title: 'Long lists', component: LongListSamples },
  { title: 'Channels', component: ChannelSamples },
  { title: 'Tags', component: TagSamples },
  { title: 'People', component: PeopleSamples },
  { title: 'Media', component: MediaSamples },
  { title: 'Notes', component: NoteSamples },
  { title: 'Reply box', component: ReplySamples },
  { title: 'Writing a post', component: ComposeFormSamples },
  { title: 'Options of a post', component: ComposeSamples },
  { title: 'Activity', component: ActivitySamples },
  { title: 'Messages', component: ThreadSamples },
  { title: 'Message actions', component: MessageActionSamples },
  { title: 'Post cards', component: PostCardSamples },
  { title: 'Long post list', component: PostListSamples },
  { title: 'Post previews', component: PostPreviewSamples },
  ...networkOptionSections,
];
