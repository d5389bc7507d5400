import { deepMemo } from '@/ui/shared/deepMemo';
import { CheckboxField } from '../../controls/CheckboxBlock';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

type Props = Partial<ComposeFieldProps<boolean>> & { label: string };

/** Offers to allow what is stored as a ban. */
export const ReverseCheckbox = deepMemo(({ value, onChange, disabled, ...rest }: Props) => (
  <CheckboxField
    {...rest}
    value={!value}
    onChange={(isAllowed) => onChange?.(!isAllowed)}
    disabled={disabled || !onChange}
  />
));
