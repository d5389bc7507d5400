import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { UserActivityMap } from '@/shared/records/message';
import type { SocialProfile } from '@/shared/records/profile';
import { messageReactionIcon, reactionForProfile } from '@/shared/utils/messageReactions';
import { ChannelOrGroupItem } from '@/ui/shared/channels/ChannelOrGroupItem';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { BottomSheetBase } from '@/ui/shared/sheet/BottomSheetBase';
import { GlyphBadge } from '../GlyphBadge';
import { MessageReactionButton } from './MessageReactionButton';
import { useReactionColor } from './useReactionColor';

export type MessageLike = { isLiked: boolean; socialProfile?: string; reaction?: string };

interface Props {
  profiles?: readonly SocialProfile[];
  /** The member may choose the channel that likes. */
  canSwitchProfile?: boolean;
  /** The message's network. */
  socialNetwork?: string;
  /** The channels that like it. */
  value?: readonly string[] | null;
  reactionsValue?: UserActivityMap['reactions'] | null;
  /** None: the network knows likes only. */
  supportedReactions?: readonly string[] | null;
  /** A chip that only shows the like. */
  compact?: boolean;
  onLike?: (like: MessageLike) => void;
}

/** Likes a message or reacts to it, through one of the space's channels. */
export const LikeMessageAction = deepMemo(
  ({ profiles = [], canSwitchProfile = false, socialNetwork, compact = false, onLike, ...given }: Props) => {
    const value = given.value ?? [];
    const reactionsValue = given.reactionsValue ?? [];
    const supportedReactions = given.supportedReactions ?? [];
    const intl = useIntl();
    const hasReactions = supportedReactions.length > 0;
    const isActive = (hasReactions ? reactionsValue : value).length > 0;
    const color = useReactionColor(socialNetwork, isActive);
    const icon = messageReactionIcon('LIKE', socialNetwork, isActive);
    const title = intl.formatMessage({ id: 'engage.conversationDetail.messageActions.like.title' });
    if (compact) return <GlyphBadge name={icon} color={color} accessibilityLabel={title} />;

    return (
      <SelectBottomSheet<SocialProfile>
        mode="custom"
        base={({ onPress: open }) => (
          <BottomSheetBase
            mode="checkedList"
            base={title}
            baseLeft={() => <TlWebIcon name={icon} size={20} color={color} style={styles.glyph} />}
            baseRight={canSwitchProfile ? 'navigate-next' : undefined}
            onPress={canSwitchProfile ? open : () => onLike?.({ isLiked: !isActive })}
          />
        )}
        bottomSheetTitle={intl.formatMessage({ id: 'engage.conversationDetail.messageActions.like.via' })}
        bottomSheetScrollable
        items={profiles.filter(({ network }) => network === socialNetwork)}
        itemKeyExtractor={({ id }) => id}
        renderItem={({ item: profile, dismiss }) => {
          const reaction = hasReactions ? reactionForProfile(profile.id, reactionsValue) : undefined;
          return (
            <View style={styles.row}>
              <ChannelOrGroupItem profile={profile} showLabel style={styles.profile} />
              <MessageReactionButton
                reaction={reaction ?? 'LIKE'}
                value={hasReactions ? reaction !== undefined : value.includes(profile.id)}
                socialNetwork={profile.network}
                supportedReactions={supportedReactions}
                onReactionUpdated={(isLiked, chosen) => {
                  onLike?.({ isLiked, socialProfile: profile.id, ...(chosen && { reaction: chosen }) });
                  dismiss();
                }}
              />
            </View>
          );
        }}
      />
    );
  },
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 8,
    rowGap: 4,
    paddingVertical: 6,
    paddingLeft: 16,
    paddingRight: 8,
  },
  // Open reactions stand below the name when there is no room for both.
  profile: { flexGrow: 1, flexShrink: 1, flexBasis: 160 },
  // In line with the larger glyphs of the other rows.
  glyph: { marginHorizontal: 2 },
});
