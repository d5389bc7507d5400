import { type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import type { Channel } from '@/shared/constants/EntityConstants';
import type { ConversationParticipant, ReplyBox } from '@/shared/records/conversation';
import type { ReplyDraft } from '@/shared/records/draft';
import type { Macro } from '@/shared/records/macro';
import { dayjs } from '@/shared/utils/dayjs';
import { getMacrosText } from '@/shared/utils/getMacrosText';
import { getMessageReplyMaxMediaCount, getMessageReplyMediaTypes } from '@/shared/utils/replyMedia';
import { Button } from '@/ui/shared/buttons/Button';
import { SendButton } from '@/ui/shared/buttons/SendButton';
import { Divider } from '@/ui/shared/Divider';
import { deepMemo } from '@/ui/shared/deepMemo';
import { MacroActionBar } from '@/ui/shared/macros/MacroActionBar';
import { MacrosBottomSheet } from '@/ui/shared/macros/MacrosBottomSheet';
import { useMediaUploadQueueContainer } from '@/ui/shared/mediaUpload/useMediaUploadQueueContainer';
import { useUploadOwner } from '@/ui/shared/mediaUpload/useUploadOwner';
import { Text } from '@/ui/shared/Text';
import { PlainTextInput, type TextInputHandle } from '@/ui/shared/textInput/PlainTextInput';
import { useLateText } from '@/ui/shared/textInput/useLateText';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { TextCount } from '../TextCount';
import { AiAssistant } from './assistant/AiAssistant';
import { ExcludeUsersSelect } from './ExcludeUsersSelect';
import { Media } from './Media';
import { MessageReplyWindow } from './MessageReplyWindow';
import { NoticeBar } from './NoticeBar';
import { PrependContactsSelect } from './PrependContactsSelect';
import { ReplyingAsSelect } from './ReplyingAsSelect';
import { canSendReply, getOfferedChoices, getReplyChannelId, toReply } from './replyRules';
import { SelectMedia } from './SelectMedia';
import { TwitterDmLink } from './TwitterDmLink';
import { useIsReplyWindowOpen } from './useIsReplyWindowOpen';
import { type Reply, useReply } from './useReply';

interface ReplyBoxFormHandle {
  /** For hosts that keep no drafts: true empties the form. */
  replySuccess(isSent: boolean): void;
}

interface Props {
  ref?: Ref<ReplyBoxFormHandle>;
  /** Whose uploads end up here. */
  conversationId?: string;
  spaceId: string;
  replyBox: ReplyBox;
  socialNetwork: Channel;
  macros: readonly Macro[];
  participants: readonly ConversationParticipant[];
  /** A reply is on its way. */
  loading: boolean;
  /** This went out, and nobody knows whether it has arrived. */
  isUnsure?: boolean;
  /** The keyboard stays with a form that starts anew. */
  autoFocus?: boolean;
  /** The unsent reply, read once. */
  defaultValues?: ReplyDraft;
  /** Receives the whole reply after every change. */
  onChange: (reply: Reply) => void;
  onSubmit: (reply: Reply & { channelId: string }) => void;
  onAddNote: () => void;
  onTypingReply: () => void;
}

/** The sheet that a text was chosen in takes the keyboard away when it closes. */
const SHEET_CLOSES_MS = 400;

type InputsProps = Omit<Props, 'ref' | 'isUnsure' | 'defaultValues' | 'onChange' | 'onAddNote'> &
  ReturnType<typeof useReply>;

/** The text, and all that travels with it. */
const ReplyInputs = ({
  conversationId,
  spaceId,
  replyBox,
  socialNetwork,
  macros,
  participants,
  loading,
  autoFocus,
  onSubmit,
  onTypingReply,
  reply,
  latest,
  change,
}: InputsProps) => {
  const { formatMessage } = useIntl();
  const { track } = useAnalytics();
  const { colors, fonts } = useTheme();
  const { height } = useWindowDimensions();
  const { addToUploadQueue } = useMediaUploadQueueContainer(conversationId);
  const input = useRef<TextInputHandle>(null);
  // Later texts are written through the reference: one that is handed back while someone types would undo letters.
  const [firstText] = useState(() => latest.current.text);
  const { text, medias, actions } = reply;
  const { prependContacts, excludeReplyUserIds, sendDmLink } = getOfferedChoices(reply, replyBox);
  const { maxTextLength, mentionedTwitterUsers, supports } = replyBox;
  const maxMediaCount = getMessageReplyMaxMediaCount(medias, replyBox);

  const lateText = useLateText(loading, (typed) => change({ text: typed }));
  const changeText = (typed: string) => {
    if (lateText.holdBack(typed)) return;
    change({ text: typed });
    if (typed.length > 1) onTypingReply();
  };

  const focusing = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(focusing.current), []);
  const rewrite = (next: string) => {
    change({ text: next });
    // The member goes on behind what was added.
    input.current?.setText(next, next.length);
    clearTimeout(focusing.current);
    focusing.current = setTimeout(() => input.current?.focus(), SHEET_CLOSES_MS);
  };
  const setMacro = (macro: Macro) => {
    if (loading) return;
    track('Engage Macro Used', { category: 'Engage' });
    change({ actions: macro.actions ?? [] });
    rewrite(latest.current.text + getMacrosText(macro, participants[0]));
  };
  const changeMedias = useCallback((chosen: Reply['medias']) => change({ medias: chosen }), [change]);
  const submit = () => {
    const { current } = latest;
    const channelId = getReplyChannelId(replyBox, current.channelId);
    if (!channelId || !canSendReply(current, replyBox, socialNetwork)) return;
    onSubmit({ ...current, ...getOfferedChoices(current, replyBox), channelId });
  };

  return (
    <View>
      {!!replyBox.prependContacts?.length && (
        <PrependContactsSelect
          prependContacts={replyBox.prependContacts}
          value={prependContacts}
          onChange={(ids) => change({ prependContacts: ids })}
          disabled={loading}
        />
      )}
      {!!mentionedTwitterUsers?.length && (
        <ExcludeUsersSelect
          mentionedTwitterUsers={mentionedTwitterUsers}
          value={excludeReplyUserIds}
          onChange={(ids) => change({ excludeReplyUserIds: ids })}
          disabled={loading}
        />
      )}
      <PlainTextInput
        ref={input}
        multiline
        value={firstText}
        placeholder={formatMessage({ id: 'engage.conversationDetail.replyBox.placeholder' })}
        accessibilityLabel={formatMessage({ id: 'engage.conversationDetail.replyBox.placeholder' })}
        placeholderTextColor={colors.onSurfaceVariant}
        editable={!loading}
        autoFocus={autoFocus}
        onChangeText={changeText}
        style={[fonts.bodyMedium, styles.text, { color: colors.onSurface, maxHeight: height / 5 }]}
      />
      {medias.length > maxMediaCount && (
        <NoticeBar message={formatMessage({ id: 'engage.reply.tooManyMedias' }, { max: maxMediaCount })} />
      )}
      <Media conversationId={conversationId} value={medias} onChange={changeMedias} disabled={loading} />
      {actions.length > 0 && (
        <View pointerEvents={loading ? 'none' : 'auto'}>
          <Divider />
          <MacroActionBar
            value={actions}
            onRemoveAllActions={() => change({ actions: [] })}
            onRemoveAction={(type) =>
              change((current) => ({ actions: current.actions.filter((action) => action.type !== type) }))
            }
          />
          <Divider />
        </View>
      )}
      <View style={styles.tools}>
        {macros.length > 0 && <MacrosBottomSheet macros={macros} onSelectedMacro={setMacro} />}
        <AiAssistant inputText={text} disabled={loading} onUpdate={(next) => next && rewrite(next)} />
        {maxMediaCount > 0 && (
          <SelectMedia
            spaceId={spaceId}
            conversationId={conversationId}
            allowedMediaTypes={getMessageReplyMediaTypes(replyBox)}
            disabled={loading || medias.length >= maxMediaCount}
            onMediaSelected={addToUploadQueue}
          />
        )}
        {supports?.includes('twitterDmLink') && (
          <TwitterDmLink
            value={sendDmLink}
            onChange={(value) => change({ sendDmLink: value })}
            disabled={loading}
          />
        )}
        <View style={styles.gap} />
        {!!maxTextLength && <TextCount text={text} socialNetwork={socialNetwork} maxLength={maxTextLength} />}
        <SendButton
          loading={loading}
          disabled={loading || !canSendReply(reply, replyBox, socialNetwork)}
          onPress={submit}
        />
      </View>
    </View>
  );
};

const ClosedWindow = ({ end, socialNetwork }: { end?: string; socialNetwork: string }) => {
  const { formatMessage, locale } = useIntl();
  const date = dayjs(end).locale(locale);
  return (
    <View style={[styles.closed, { backgroundColor: useTheme().colors.surfaceVariant }]}>
      <Text variant="bodySmall">
        {formatMessage(
          { id: 'engage.conversationDetail.replyBox.replyWindow.message' },
          { socialNetwork, date: date.format(locale === 'ja' ? 'LLL' : 'MMM DD, YYYY, hh:mm a') },
        )}
      </Text>
    </View>
  );
};

/** Answers the customer in public, or in the thread that they opened, within what their network allows. */
export const ReplyBoxForm = deepMemo((given: Props) => {
  const { ref, isUnsure, defaultValues, onChange, onAddNote, ...props } = given;
  const { replyBox, socialNetwork, loading } = props;
  const { formatMessage } = useIntl();
  const { bottom } = useSafeAreaInsets();
  const { messengerReplyWindowEndAt: end } = replyBox;
  const state = useReply(() => toReply(defaultValues, replyBox), onChange);
  const uploadOwner = useUploadOwner(props.conversationId);
  const [emptiedCount, setEmptiedCount] = useState(0);
  useImperativeHandle(ref, () => ({
    replySuccess: (isSent) => {
      if (!isSent) return;
      state.change({ ...toReply(undefined, replyBox), sendDmLink: undefined });
      setEmptiedCount((count) => count + 1);
    },
  }));
  const isWindowOpen = useIsReplyWindowOpen(end);
  const { actions, medias, text } = state.reply;
  // With words, the app looks for it by itself.
  const isForMember = isUnsure && !loading && !text.trim() && actions.length + medias.length > 0;
  return (
    <View style={{ paddingBottom: bottom }}>
      {replyBox.messengerThreadHasAnotherOwner && (
        <NoticeBar
          message={formatMessage({ id: 'engage.conversationDetail.replyBox.messageOwnedNotice.title' })}
          learnMoreUrl={formatMessage({
            id: 'engage.conversationDetail.replyBox.messageOwnedNotice.hcArticle',
          })}
        />
      )}
      {isForMember && <NoticeBar message={formatMessage({ id: 'engage.reply.unsure' })} />}
      <View style={styles.header}>
        <ReplyingAsSelect
          replyingAs={replyBox.replyAs ?? []}
          value={state.reply.channelId}
          onChange={(channelId) => state.change({ channelId })}
          disabled={loading}
        />
        <View style={styles.gap} />
        <Button icon="notes" onPress={onAddNote}>
          {formatMessage({ id: 'addNote' })}
        </Button>
      </View>
      <Divider />
      {end && <MessageReplyWindow replyEndDate={end} />}
      {isWindowOpen ? (
        <ReplyInputs key={emptiedCount} {...props} {...state} conversationId={uploadOwner} />
      ) : (
        <ClosedWindow end={end} socialNetwork={socialNetwork} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingLeft: 16, paddingRight: 4 },
  gap: { flex: 1 },
  // Browsers let a field grow with its text only when told to, and frame the focused one by themselves.
  text: {
    minHeight: 76,
    paddingTop: 8,
    paddingBottom: 8,
    paddingHorizontal: 16,
    textAlignVertical: 'top',
    fieldSizing: 'content',
    outlineStyle: 'none',
  } as object,
  tools: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 4, paddingBottom: 4 },
  closed: { padding: 16 },
});
