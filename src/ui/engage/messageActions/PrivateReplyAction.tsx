import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { drafts } from '@/core/drafts/drafts';
import { useDraft } from '@/core/drafts/useDraft';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import type { Channel } from '@/shared/constants/EntityConstants';
import type { PrivateReplyDraft } from '@/shared/records/draft';
import type { Macro } from '@/shared/records/macro';
import { getMacrosText } from '@/shared/utils/getMacrosText';
import { PRIVATE_REPLY_MAX_LENGTH } from '@/shared/utils/messages';
import { BorderedView } from '@/ui/shared/BorderedView';
import { SubmitButton } from '@/ui/shared/buttons/SubmitButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { MacrosBottomSheet } from '@/ui/shared/macros/MacrosBottomSheet';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { BottomSheetTextInput } from '@/ui/shared/sheet/BottomSheetTextInput';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { TextCount } from '../TextCount';

interface Props {
  /** Without it, a text that was not sent lasts only as long as its row. */
  messageId?: string;
  /** Whose name fills the placeholders of macros. */
  participant?: { name?: string } | null;
  socialNetwork: Channel;
  macros: readonly Macro[];
  onReply: (reply: PrivateReplyDraft) => void;
}

interface FormProps extends Omit<Props, 'messageId'> {
  /** Writing draws nothing: what the sheet was given when it was drawn last may lack words. */
  read: () => PrivateReplyDraft;
  isSending: boolean;
  onChange: (reply: PrivateReplyDraft) => void;
  dismiss: () => void;
}

const PrivateReplyForm = ({
  participant,
  socialNetwork,
  macros,
  read,
  isSending,
  onChange,
  onReply,
  dismiss,
}: FormProps) => {
  const intl = useIntl();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const [text, setText] = useState(() => read().text);
  const change = (next: string) => {
    setText(next);
    onChange({ text: next });
  };
  const canSend = !isSending && text.length > 0 && text.length <= PRIVATE_REPLY_MAX_LENGTH;
  const submit = () => {
    dismiss();
    onReply({ text });
  };
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.form, { paddingBottom: bottom + 16 }]}
    >
      <BorderedView>
        <BottomSheetTextInput
          multiline
          editable={!isSending}
          value={text}
          onChangeText={change}
          placeholder={intl.formatMessage({
            id: 'engage.conversationDetail.messageActions.privateReply.placeholder',
          })}
          numberOfLines={LINES}
          returnKeyType="done"
          style={styles.input}
        />
        <View style={styles.tools}>
          {macros.length > 0 && (
            <MacrosBottomSheet
              macros={macros}
              onSelectedMacro={(macro) => {
                // What is added to a text on its way would be taken for a new one.
                if (!isSending) change(text + getMacrosText(macro, participant));
              }}
            />
          )}
          <TextCount
            text={text}
            socialNetwork={socialNetwork}
            maxLength={PRIVATE_REPLY_MAX_LENGTH}
            style={styles.count}
          />
        </View>
      </BorderedView>
      <SubmitButton mode="contained" disabled={!canSend} onPress={submit}>
        {intl.formatMessage({ id: 'engage.conversationDetail.messageActions.privateReply.action' })}
      </SubmitButton>
      <Text variant="bodySmall" style={{ color: colors.onSurfaceVariant }}>
        {intl.formatMessage({ id: 'engage.conversationDetail.messageActions.privateReply.helpText' })}
      </Text>
    </ScrollView>
  );
};

const EMPTY = { text: '' };

/** Answers a public comment with a private message to its author. A text that was not sent, or refused, stays. */
export const PrivateReplyAction = deepMemo(({ messageId, ...props }: Props) => {
  const intl = useIntl();
  const { version, isSending, write } = useDraft(messageId, 'privateReply');
  const unkept = useRef(EMPTY);
  const keepHere = (next: PrivateReplyDraft) => {
    unkept.current = next;
  };
  const read = () => (messageId && drafts.of(messageId, 'privateReply').value) || unkept.current;
  const title = intl.formatMessage({ id: 'engage.conversationDetail.messageActions.privateReply.title' });
  return (
    <SelectBottomSheet
      mode="checkedList"
      base={title}
      baseLeft="reply-privately"
      baseRight="navigate-next"
      bottomSheetTitle={title}
      bottomSheetScrollable
      renderBottomSheet={({ dismiss }) => (
        <PrivateReplyForm
          {...props}
          key={version}
          read={read}
          isSending={isSending}
          onChange={messageId ? write : keepHere}
          dismiss={dismiss}
        />
      )}
    />
  );
});

const LINES = 10;

const styles = StyleSheet.create({
  form: { padding: 16, gap: 16 },
  input: { height: LINES * 20, padding: 12, textAlignVertical: 'top' },
  tools: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingLeft: 4, paddingRight: 12 },
  count: { flex: 1 },
});
