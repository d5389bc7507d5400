import {
  getLinkedInExtrasV1InnerToOuter,
  getLinkedInExtrasV1OuterToInner,
} from '@/shared/compose/networks/linkedIn';
import type { LinkedInExtras } from '@/shared/records/networkOptions';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useBlockForm } from '../controls/useBlockForm';
import { DisableComments } from './DisableComments';

interface Props {
  value?: LinkedInExtras | null;
  onChange: (value: LinkedInExtras) => void;
  disabled?: boolean;
}

const toInner = (extras: LinkedInExtras | null | undefined) => getLinkedInExtrasV1OuterToInner(extras, {});
const toOuter = (inner: ReturnType<typeof toInner>) => getLinkedInExtrasV1InnerToOuter(inner, {});
const DEFAULTS = toInner(null);

/** What LinkedIn wants to know of a post. */
export const LinkedIn = deepMemo(({ value, onChange, disabled }: Props) => {
  const { field } = useBlockForm<LinkedInExtras | null | undefined, ReturnType<typeof toInner>>({
    value,
    onChange: onChange as (value: LinkedInExtras | null | undefined) => void,
    disabled,
    defaultValues: DEFAULTS,
    outerToInner: toInner,
    innerToOuter: toOuter,
  });
  return <DisableComments {...field('disableComments')} />;
});
