import { useEffect } from 'react';
import { Controller, useForm } from 'react-hook-form';
import { Keyboard, ScrollView, StyleSheet } from 'react-native';
import type { Draft } from '@/core/drafts/Draft';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { EngageConstants } from '@/shared/constants/EngageConstants';
import type { DeletionDraft } from '@/shared/records/draft';
import type { DeleteContext } from '@/shared/records/message';
import {
  DELETE_CONTEXT_FIELD_INITIAL_VALUE,
  getDeleteContextFieldInnerToOuter,
} from '@/shared/utils/messages';
import { BorderedView } from '@/ui/shared/BorderedView';
import { SubmitButton } from '@/ui/shared/buttons/SubmitButton';
import { CheckboxItem } from '@/ui/shared/CheckboxItem';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { BottomSheetTextInput } from '@/ui/shared/sheet/BottomSheetTextInput';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

export interface DeleteMessageProps {
  /** It can still be deleted on its network. */
  canDelete: boolean;
  /** The organization may ask the service to purge its own copy. */
  isHipaaCompliant: boolean;
  onMessageDelete: (context: DeleteContext) => void;
}

interface Props extends DeleteMessageProps {
  /** Where the reason waits until it is sent. */
  draft?: Draft<DeletionDraft>;
}

type PurgeReason = (typeof EngageConstants.PURGE_REASON_CODES)[number];

/** Asks before a message is deleted, and why the service has to forget it too. */
export const DeleteMessageForm = ({ canDelete, isHipaaCompliant, draft, onMessageDelete }: Props) => {
  const intl = useIntl();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const form = useForm<DeleteContext>({
    defaultValues: {
      ...DELETE_CONTEXT_FIELD_INITIAL_VALUE,
      isPurgeRequest: !canDelete,
      ...(draft?.value?.text && { reasonNote: draft.value.text }),
    },
  });
  useEffect(() => {
    // Whoever has begun to say why wants it.
    form.setValue('isPurgeRequest', !canDelete || !!form.getValues('reasonNote'));
  }, [form, canDelete]);
  const isPurgeRequest = form.watch('isPurgeRequest');
  const reason = (form.watch('reasonCode') || EngageConstants.PURGE_REASON_CODES[0]) as PurgeReason;
  const toReasonLabel = (item: PurgeReason) =>
    intl.formatMessage({ id: 'engage.message.purge.reasonCode.options' }, { item });
  const reasonTitle = intl.formatMessage({ id: 'engage.message.purge.reasonCode.label' });
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      style={styles.scroll}
      contentContainerStyle={[styles.form, { paddingBottom: bottom + 16 }]}
    >
      <Text variant="labelMedium">
        {intl.formatMessage({ id: 'engage.message.purge.message' }, { type: canDelete })}
      </Text>
      {isHipaaCompliant && (
        <CheckboxItem
          label={intl.formatMessage({ id: 'engage.message.purge.confirmation' })}
          status={isPurgeRequest ? 'checked' : 'unchecked'}
          disabled={!canDelete}
          onPress={() => {
            Keyboard.dismiss();
            form.setValue('isPurgeRequest', !isPurgeRequest);
          }}
        />
      )}
      {isHipaaCompliant && isPurgeRequest && (
        <>
          <SelectBottomSheet<PurgeReason>
            mode="select"
            baseProps={{ label: reasonTitle }}
            base={toReasonLabel(reason)}
            bottomSheetTitle={reasonTitle}
            items={EngageConstants.PURGE_REASON_CODES}
            renderItemLabel={toReasonLabel}
            selectedItem={reason}
            onItemPress={(item) => form.setValue('reasonCode', item)}
          />
          <BorderedView>
            <Controller
              control={form.control}
              name="reasonNote"
              render={({ field }) => (
                <BottomSheetTextInput
                  multiline
                  value={field.value ?? ''}
                  onChangeText={(text) => {
                    field.onChange(text);
                    draft?.write({ text });
                  }}
                  onBlur={field.onBlur}
                  placeholder={intl.formatMessage({ id: 'engage.message.purge.reasonNote.placeholder' })}
                  numberOfLines={4}
                  returnKeyType="done"
                  style={styles.note}
                />
              )}
            />
          </BorderedView>
        </>
      )}
      <SubmitButton
        mode="contained"
        buttonColor={colors.error}
        textColor={colors.onError}
        onPress={form.handleSubmit((context) =>
          onMessageDelete(getDeleteContextFieldInnerToOuter(context, canDelete)),
        )}
      >
        {intl.formatMessage({ id: 'delete' })}
      </SubmitButton>
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  scroll: { flexGrow: 0, flexShrink: 1 },
  form: { paddingHorizontal: 16, paddingTop: 8, gap: 16 },
  note: { height: 96, padding: 12, textAlignVertical: 'top' },
});
