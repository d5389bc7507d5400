import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { InstagramConstants } from '@/shared/constants/InstagramConstants';
import type { ComposeFormValue } from '@/shared/records/composeValue';
import { extractHashtags } from '@/shared/utils/posts/postTextHtml';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperTextInput, type PaperTextInputProps } from '@/ui/shared/textInput/PaperTextInput';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { FieldHints } from '../controls/FieldHints';
import type { ComposeFieldProps } from './ComposeFieldProps';

type Comment = NonNullable<ComposeFormValue['fComment']>;

interface Props
  extends ComposeFieldProps<Comment>,
    Omit<PaperTextInputProps, keyof ComposeFieldProps<Comment> | 'ref' | 'onChangeText'> {
  socialNetwork?: string;
}

const { ALLOWED_HASHTAGS: allowedCount } = InstagramConstants;

/** The comment that the member's channel writes below its own post. */
export const FirstComment = deepMemo(
  ({ value, onChange, socialNetwork, formRef, name: _field, ...input }: Props) => {
    const { formatMessage } = useIntl();
    const { fonts } = useTheme();
    const text = value?.text ?? '';
    const count = useMemo(() => extractHashtags(text).length, [text]);
    const hasTooMany = count > allowedCount;
    return (
      <View>
        <BlockTitle left="first-comment" title={formatMessage({ id: 'compose.firstComment.title' })} />
        <PaperTextInput
          mode="outlined"
          multiline
          numberOfLines={2}
          accessibilityLabel={formatMessage({ id: 'compose.firstComment.title' })}
          placeholder={formatMessage({ id: 'compose.firstComment.placeholder' })}
          {...input}
          ref={formRef}
          value={text}
          error={hasTooMany}
          onChangeText={(typed) => onChange({ ...value, text: typed })}
          style={[styles.input, { fontSize: fonts.bodyMedium.fontSize }]}
        />
        {socialNetwork === 'instagram' && (
          <FieldHints
            type={hasTooMany ? 'error' : 'info'}
            helper={formatMessage({ id: 'compose.firstComment.helperText' }, { allowedCount })}
            counter={formatMessage(
              { id: 'compose.firstComment.helperTextHashtagCount' },
              { count, allowedCount },
            )}
          />
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({ input: { marginHorizontal: 16 } });
