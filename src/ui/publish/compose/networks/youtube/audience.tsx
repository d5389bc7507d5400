/*
 * Asks two yes-or-no questions about the audience, each as a pair of radio buttons. The exported
 * fields only name their question; YesOrNo draws the pair and hands the answer out as a boolean.
 */
import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { RadioButtonItem } from '@/ui/shared/RadioButton';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

interface YesOrNoProps extends ComposeFieldProps<boolean> {
  /**
   * Becomes part of the message ids, so another question needs a caption and an itemLabel of its
   * own.
   */
  question: 'madeForKids' | 'ageRestricted';
}

/**
 * A missing value counts as no, since !!undefined is false and matches the second button.
 */
const YesOrNo = ({ value, onChange, onBlur, disabled, question }: YesOrNoProps) => {
  const { formatMessage } = useIntl();
  return (
    <View
      accessibilityRole="radiogroup"
      accessibilityLabel={formatMessage({ id: `compose.youtube.${question}.caption` })}
    >
      {[true, false].map((answer) => (
        <RadioButtonItem
          key={String(answer)}
          value={String(answer)}
          status={answer === !!value ? 'checked' : 'unchecked'}
          label={formatMessage({ id: `compose.youtube.${question}.itemLabel` }, { item: String(answer) })}
          onPress={() => onChange(answer)}
          onBlur={onBlur}
          disabled={disabled}
        />
      ))}
    </View>
  );
};

export const MadeForKids = deepMemo((field: ComposeFieldProps<boolean>) => (
  <YesOrNo {...field} question="madeForKids" />
));

export const AgeRestricted = deepMemo((field: ComposeFieldProps<boolean>) => (
  <YesOrNo {...field} question="ageRestricted" />
));
