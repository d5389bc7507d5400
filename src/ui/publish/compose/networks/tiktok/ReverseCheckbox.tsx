import { deepMemo } from '@/ui/shared/deepMemo';
import { CheckboxField } from '../../controls/CheckboxBlock';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

/** Offers to allow what is stored as a ban. */
export const ReverseCheckbox = deepMemo(
  ({ value, onChange, ...rest }: ComposeFieldProps<boolean> & { label: string }) => (
    <CheckboxField {...rest} value={!value} onChange={(isAllowed) => onChange(!isAllowed)} />
  ),
);
