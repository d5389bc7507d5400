import type { VideoExtras as VideoExtrasValue } from '@/shared/compose/formConverters';
import { deepMemo } from '@/ui/shared/deepMemo';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';
import { VideoTitle } from './VideoTitle';

const withoutEmptyFields = (extras: VideoExtrasValue): VideoExtrasValue =>
  Object.fromEntries(Object.entries(extras).filter(([, text]) => text));

/** What is told of a film. Description and subtitles stay as they are. */
export const VideoExtras = deepMemo(({ value, onChange, disabled }: ComposeFieldProps<VideoExtrasValue>) => (
  <VideoTitle
    value={value?.title}
    onChange={(title) => onChange(withoutEmptyFields({ ...value, title }))}
    disabled={disabled}
  />
));
