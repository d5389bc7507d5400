import { Controller } from 'react-hook-form';
import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { RejectionDraft } from '@/shared/records/draft';
import type { PublishRejectionReason } from '@/shared/records/publishRejectionReason';
import { BorderedView } from '@/ui/shared/BorderedView';
import { deepMemo } from '@/ui/shared/deepMemo';
import { extractReactFormControlFieldProps } from '@/ui/shared/form/extractReactFormControlFieldProps';
import { useFormControl } from '@/ui/shared/form/useFormControl';
import { BottomSheetTextInput } from '@/ui/shared/sheet/BottomSheetTextInput';
import { RejectionReason } from './RejectionReason';

interface Props {
  value?: RejectionDraft;
  /** Receives the whole value after every change. */
  onChange: (value: RejectionDraft) => void;
  rejectionReasons: readonly PublishRejectionReason[];
}

const EMPTY: RejectionDraft = { rejectionReason: '', text: null };

/** Asks why a post is turned down. */
export const RejectPostForm = deepMemo(({ value, onChange, rejectionReasons }: Props) => {
  const { formatMessage } = useIntl();
  const { control } = useFormControl<RejectionDraft | undefined, RejectionDraft>({
    value,
    onChange: (next) => next && onChange(next),
    defaultValues: EMPTY,
  });
  return (
    <>
      <Controller
        control={control}
        name="rejectionReason"
        render={({ field }) => (
          <RejectionReason
            {...extractReactFormControlFieldProps(field)}
            rejectionReasons={rejectionReasons}
          />
        )}
      />
      <BorderedView>
        <Controller
          control={control}
          name="text"
          render={({ field }) => (
            <BottomSheetTextInput
              multiline
              value={field.value ?? ''}
              onChangeText={field.onChange}
              onBlur={field.onBlur}
              placeholder={formatMessage({ id: 'postDetail.rejectPost.additionalComment.placeholder' })}
              numberOfLines={4}
              returnKeyType="done"
              style={styles.comment}
            />
          )}
        />
      </BorderedView>
    </>
  );
});

const styles = StyleSheet.create({ comment: { height: 96, padding: 12, textAlignVertical: 'top' } });
