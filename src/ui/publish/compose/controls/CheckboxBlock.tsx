import type { ReactNode } from 'react';
import { View } from 'react-native';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { CheckboxItem } from '@/ui/shared/CheckboxItem';
import { deepMemo } from '@/ui/shared/deepMemo';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';

interface CheckboxFieldProps extends ComposeFieldProps<boolean> {
  label: string;
  description?: string;
}

/** An option that is on or off. */
export const CheckboxField = deepMemo(
  ({ value, onChange, onBlur, disabled, label, description }: CheckboxFieldProps) => (
    <CheckboxItem
      status={value ? 'checked' : 'unchecked'}
      label={label}
      description={description}
      onPress={() => onChange(!value)}
      onBlur={onBlur}
      disabled={disabled}
    />
  ),
);

interface CheckboxBlockProps extends CheckboxFieldProps {
  icon: string;
  title: string;
  children?: ReactNode;
}

/** Such an option under a heading of its own. */
export const CheckboxBlock = ({ icon, title, children, ...field }: CheckboxBlockProps) => (
  <View>
    <BlockTitle left={icon} title={title} />
    <CheckboxField {...field} />
    {children}
  </View>
);
