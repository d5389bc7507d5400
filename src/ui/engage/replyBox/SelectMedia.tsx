import { useIntl } from '@/i18n/useIntl';
import type { MediaType } from '@/shared/records/media';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { MediaPickerBottomSheet } from '@/ui/shared/mediaPicker/MediaPickerBottomSheet';
import type { PickedMedia } from '@/ui/shared/mediaPicker/PickedMedia';

interface Props {
  spaceId: string;
  conversationId?: string;
  allowedMediaTypes: readonly string[];
  disabled?: boolean;
  onMediaSelected: (picked: PickedMedia) => void;
}

/** The button that adds a picture or film to a reply. */
export const SelectMedia = deepMemo(
  ({ spaceId, conversationId, allowedMediaTypes, disabled, onMediaSelected }: Props) => {
    const { formatMessage } = useIntl();
    return (
      <MediaPickerBottomSheet
        spaceId={spaceId}
        recordId={conversationId}
        mediaTypes={allowedMediaTypes as MediaType[]}
        disabled={disabled}
        anchor={({ onPress }) => (
          <IconButton
            icon="media"
            accessibilityLabel={formatMessage({ id: 'media.pickers.title' })}
            disabled={disabled}
            onPress={onPress}
          />
        )}
        onSelected={onMediaSelected}
      />
    );
  },
);
