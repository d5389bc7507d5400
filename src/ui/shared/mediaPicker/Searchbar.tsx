import { useCallback, useRef } from 'react';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { PaperSearchbar, type PaperSearchbarProps } from '../textInput/PaperSearchbar';
import { type FreeMediaKind, SourceSelect } from './SourceSelect';

export interface MediaSearch {
  query: string;
  source: string;
}

interface Props extends Omit<PaperSearchbarProps, 'value' | 'onChange' | 'right'> {
  value: MediaSearch;
  onChange: (search: MediaSearch) => void;
  disabled?: boolean;
  mediaType?: FreeMediaKind;
}

/** What is looked for, and where. */
export const Searchbar = deepMemo(({ value, onChange, disabled, mediaType, ...rest }: Props) => {
  const { formatMessage } = useIntl();
  // Both parts are reported together, also when they change before the next drawing.
  const search = useRef(value);
  const change = useCallback(
    (changes: Partial<MediaSearch>) => {
      search.current = { ...search.current, ...changes };
      onChange(search.current);
    },
    [onChange],
  );
  const changeSource = useCallback((source: string) => change({ source }), [change]);
  if (disabled) return null;
  return (
    <PaperSearchbar
      placeholder={formatMessage({ id: 'search' })}
      {...rest}
      value={value.query}
      onChangeText={(query) => change({ query })}
      right={() => <SourceSelect value={value.source} onChange={changeSource} mediaType={mediaType} />}
    />
  );
});
