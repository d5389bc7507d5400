import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { OptionFrame } from './OptionFrame';

/** Tells that a machine made the media. */
export const AiGenerated = deepMemo(() => (
  <OptionFrame title={useIntl().formatMessage({ id: 'publish.postPreview.instagram.aiGenerated' })} />
));
