import { Controller, type UseFormReturn, useForm } from 'react-hook-form';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useIntl } from '@/i18n/useIntl';
import type { Channel } from '@/shared/constants/EntityConstants';
import type { Macro } from '@/shared/records/macro';
import { getMacrosText } from '@/shared/utils/getMacrosText';
import { PRIVATE_REPLY_MAX_LENGTH } from '@/shared/utils/messages';
import { SubmitButton } from '@/ui/shared/buttons/SubmitButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { MacrosBottomSheet } from '@/ui/shared/macros/MacrosBottomSheet';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { BottomSheetTextInput } from '@/ui/shared/sheet/BottomSheetTextInput';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { BorderedView } from '../BorderedView';
import { TextCount } from './TextCount';

type PrivateReply = { text: string };

interface Props {
  /** Whose name fills the placeholders of macros. */
  participant?: { name?: string } | null;
  socialNetwork: Channel;
  macros: readonly Macro[];
  onReply: (reply: PrivateReply) => void;
}

const RULES = { required: true, maxLength: PRIVATE_REPLY_MAX_LENGTH };
const CHANGED_BY_HAND = { shouldValidate: true, shouldDirty: true, shouldTouch: true };

interface FormProps extends Omit<Props, 'onReply'> {
  form: UseFormReturn<PrivateReply>;
  onSubmit: () => void;
}

const PrivateReplyForm = ({ form, participant, socialNetwork, macros, onSubmit }: FormProps) => {
  const intl = useIntl();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const text = form.watch('text');
  const hasError = Boolean(form.formState.errors.text);
  const appendMacro = (macro: Macro) =>
    form.setValue('text', form.getValues('text') + getMacrosText(macro, participant), CHANGED_BY_HAND);
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.form, { paddingBottom: bottom + 16 }]}
    >
      <BorderedView>
        <Controller
          control={form.control}
          name="text"
          rules={RULES}
          render={({ field }) => (
            <BottomSheetTextInput
              multiline
              value={field.value}
              onChangeText={field.onChange}
              onBlur={field.onBlur}
              placeholder={intl.formatMessage({
                id: 'engage.conversationDetail.messageActions.privateReply.placeholder',
              })}
              numberOfLines={LINES}
              returnKeyType="done"
              style={styles.input}
            />
          )}
        />
        <View style={styles.tools}>
          {macros.length > 0 && <MacrosBottomSheet macros={macros} onSelectedMacro={appendMacro} />}
          <TextCount
            text={text}
            socialNetwork={socialNetwork}
            maxLength={PRIVATE_REPLY_MAX_LENGTH}
            style={styles.count}
          />
        </View>
      </BorderedView>
      <SubmitButton mode="contained" disabled={hasError || !text} onPress={onSubmit}>
        {intl.formatMessage({ id: 'engage.conversationDetail.messageActions.privateReply.action' })}
      </SubmitButton>
      <Text variant="bodySmall" style={{ color: colors.onSurfaceVariant }}>
        {intl.formatMessage({ id: 'engage.conversationDetail.messageActions.privateReply.helpText' })}
      </Text>
    </ScrollView>
  );
};

/** Answers a public comment with a private message to its author. */
export const PrivateReplyAction = deepMemo(({ onReply, ...props }: Props) => {
  const intl = useIntl();
  // Held here: a text that was not sent is still there when the sheet opens again.
  const form = useForm<PrivateReply>({ mode: 'all', defaultValues: { text: '' } });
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
          form={form}
          onSubmit={() => {
            dismiss();
            form.handleSubmit(onReply)();
          }}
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
