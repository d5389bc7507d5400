import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { ReplyBox } from '@/shared/records/conversation';
import { SnAvatar } from '@/ui/shared/channels/SnAvatar';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { Text } from '@/ui/shared/Text';
import { Touchable } from '@/ui/shared/Touchable';

type ReplyChannel = NonNullable<ReplyBox['replyAs']>[number];

interface Props {
  replyingAs: readonly ReplyChannel[];
  /** The id of the chosen channel. */
  value?: string;
  onChange: (channelId: string) => void;
  disabled?: boolean;
}

const SEARCH_KEYS = ['name', 'network'];
const SHEET = { contentHeight: false, snapPoints: ['75%'] };

const ChannelIcon = ({ icon, network }: ReplyChannel) => <SnAvatar icon={icon} network={network} size={24} />;

const ChannelItem = ({ channel }: { channel: ReplyChannel }) => (
  <View style={styles.channel}>
    <ChannelIcon {...channel} />
    <Text variant="bodyMedium" numberOfLines={1} style={styles.name}>
      {channel.name}
    </Text>
  </View>
);

/** Picks the channel that the reply goes out from. Where there is only one, it is just named. */
export const ReplyingAsSelect = deepMemo(({ replyingAs, value, onChange, disabled }: Props) => {
  const { formatMessage } = useIntl();
  const title = formatMessage({ id: 'engage.conversationDetail.replyBox.replyAs.title' });
  const [first] = replyingAs;
  if (!first) return null;
  if (replyingAs.length === 1) {
    return <ChannelItem channel={first} />;
  }
  const chosen = replyingAs.find(({ id }) => id === value);
  return (
    <SelectBottomSheet<ReplyChannel>
      mode="custom"
      base={({ onPress }) => (
        <Touchable
          accessibilityRole="button"
          accessibilityLabel={[title, chosen?.name].filter(Boolean).join(', ')}
          disabled={disabled}
          onPress={onPress}
          style={styles.row}
        >
          {chosen ? <ChannelItem channel={chosen} /> : <Text variant="bodyMedium">{title}</Text>}
          <TlWebIcon name="chevron-up" size={16} />
        </Touchable>
      )}
      bottomSheetTitle={title}
      bottomSheetProps={SHEET}
      typeahead
      typeaheadPlaceholder={formatMessage({ id: 'engage.conversationDetail.replyBox.replyAs.search' })}
      searchKeys={SEARCH_KEYS}
      items={replyingAs}
      itemKeyExtractor={({ id }) => id}
      itemLeft={(channel) => <ChannelIcon {...channel} />}
      renderItemLabel={({ name }) => name}
      selectedItem={chosen}
      onItemPress={({ id }) => onChange(id)}
    />
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, flexShrink: 1 },
  channel: { flexDirection: 'row', alignItems: 'center', gap: 8, flexShrink: 1 },
  name: { flexShrink: 1 },
});
