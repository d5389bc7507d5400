import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { SocialProfile } from '@/shared/records/profile';
import { ChannelOrGroupItem } from '@/ui/shared/channels/ChannelOrGroupItem';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { BottomSheetBase } from '@/ui/shared/sheet/BottomSheetBase';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { GlyphBadge } from '../GlyphBadge';

interface Props {
  profiles?: readonly SocialProfile[];
  /** The channels that shared it. */
  value?: readonly string[];
  /** A chip that only shows that it was shared. */
  compact?: boolean;
  onRetweet?: (retweet: { isRetweeted: boolean; socialProfile: string }) => void;
}

/** Shares a message with the followers of one of the space's channels, or takes that back. */
export const RetweetMessageAction = deepMemo(
  ({ profiles = [], value = [], compact = false, onRetweet }: Props) => {
    const intl = useIntl();
    const { colors } = useTheme();
    const title = intl.formatMessage({ id: 'engage.conversationDetail.messageActions.retweet.title' });
    if (compact) return <GlyphBadge name="tw-retweet" color={colors.success} accessibilityLabel={title} />;

    const drawGlyph = (isRetweeted: boolean) => (
      <TlWebIcon
        name="tw-retweet"
        size={20}
        color={isRetweeted ? colors.success : colors.onSurface}
        style={styles.glyph}
      />
    );
    return (
      <SelectBottomSheet<SocialProfile>
        mode="custom"
        base={({ onPress }) => (
          <BottomSheetBase
            mode="checkedList"
            base={title}
            baseLeft={() => drawGlyph(value.length > 0)}
            baseRight={() => <TlWebIcon name="navigate-next" size={20} style={styles.glyph} />}
            onPress={onPress}
          />
        )}
        bottomSheetTitle={intl.formatMessage({ id: 'engage.conversationDetail.messageActions.retweet.via' })}
        bottomSheetScrollable
        items={profiles.filter(({ network }) => network === 'twitter')}
        itemKeyExtractor={({ id }) => id}
        itemLeft={(profile) => <ChannelOrGroupItem profile={profile} />}
        renderItemLabel={({ name }) => name}
        itemRight={({ id }) => drawGlyph(value.includes(id))}
        onItemPress={({ id }) => onRetweet?.({ isRetweeted: !value.includes(id), socialProfile: id })}
      />
    );
  },
);

// In line with the larger glyphs of the other rows.
const styles = StyleSheet.create({ glyph: { marginHorizontal: 2 } });
