/*
 * Ties the film's tags to the shared control for written items, adding only the title and the
 * placeholder; the list and its changes pass through as they are, and no check is made here.
 */
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { WrittenItemsSelect } from '../../controls/WrittenItemsSelect';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

/** The words by which the film is found. */
export const Tags = deepMemo(({ value, onChange, disabled }: ComposeFieldProps<string[]>) => {
  const { formatMessage } = useIntl();
  return (
    <WrittenItemsSelect
      title={formatMessage({ id: 'compose.youtube.tags.title' })}
      placeholder={formatMessage({ id: 'compose.youtube.tags.placeholder' })}
      value={value}
      onChange={onChange}
      disabled={disabled}
    />
  );
});
