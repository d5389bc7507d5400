import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { drafts } from '@/core/drafts/drafts';
import { MediaTexts } from '@/core/drafts/MediaTexts';
import { useIntl } from '@/i18n/useIntl';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { MediaEntity } from '@/shared/records/media';
import {
  getMediaEditOptions,
  MEDIA_EDIT_OPTIONS_ICON_MAP,
  type MediaEditOption,
} from '@/shared/utils/media/mediaEditOptions';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { TransparentOverlay } from '@/ui/shared/media/TransparentOverlay';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { SelectListItem } from '@/ui/shared/selectList/SelectListItem';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { MediaTextEditSheet, type TextOption } from './MediaTextEditSheet';

interface Props {
  value?: MediaEntity;
  spaceId: string;
  socialNetwork?: SocialNetwork;
  disabled?: boolean;
  onChange: (media: MediaEntity) => void;
  onRemove: () => void;
}

type Option = TextOption | 'delete';

const OPTIONS: readonly MediaEditOption[] = ['editAltText', 'editCaption', 'delete'];
const isOffered = (option: MediaEditOption): option is Option => OPTIONS.includes(option);

/** Before it is known whose words the device keeps, or without a member, they last as long as the tile. */
const useMediaTexts = (mediaId = '') => {
  const [own] = useState(() => new MediaTexts(mediaId));
  return drafts.isOpen ? drafts.textsOf(mediaId) : own;
};

/** What can be done with a medium of a post: a bar over its lower edge, and the sheet that it opens. */
export const ItemActionsBottomSheet = deepMemo(
  ({ value, spaceId, socialNetwork, disabled, onChange, onRemove }: Props) => {
    const { formatMessage } = useIntl();
    const { colors } = useTheme();
    const texts = useMediaTexts(value?.id);
    const options = value ? getMediaEditOptions(value, socialNetwork).filter(isOffered) : [];
    if (!value || options.length === 0) return null;
    const title = formatMessage({ id: 'compose.media.item.actions.title' });
    return (
      <SelectBottomSheet<Option>
        mode="custom"
        base={({ onPress }) => (
          <TransparentOverlay style={styles.bar}>
            <IconButton
              icon="more-horiz"
              size={14}
              accessibilityLabel={title}
              disabled={disabled}
              onPress={onPress}
              style={styles.button}
            />
          </TransparentOverlay>
        )}
        bottomSheetTitle={title}
        items={options}
        itemKeyExtractor={(option) => option}
        renderItem={({ item: option, dismiss }) =>
          option === 'delete' ? (
            <SelectListItem
              title={formatMessage({ id: 'delete' })}
              titleStyle={{ color: colors.error }}
              left={() => (
                <TlWebIcon name={MEDIA_EDIT_OPTIONS_ICON_MAP.delete} size={20} color={colors.error} />
              )}
              onPress={() => {
                dismiss();
                onRemove();
              }}
            />
          ) : (
            <MediaTextEditSheet
              spaceId={spaceId}
              media={value}
              type={option}
              texts={texts}
              onSave={(answer) => onChange({ ...value, ...answer })}
              dismiss={dismiss}
            />
          )
        }
      />
    );
  },
);

const styles = StyleSheet.create({
  bar: { position: 'absolute', bottom: 0, left: 0, right: 0, alignSelf: 'stretch' },
  button: { borderRadius: 0 },
});
