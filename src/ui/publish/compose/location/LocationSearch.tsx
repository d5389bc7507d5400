import { View } from 'react-native';
import type { Observable } from 'rxjs';
import { useIntl } from '@/i18n/useIntl';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { FoundItemSelect } from '../controls/FoundItemSelect';
import { useNetworkSearch } from '../controls/useNetworkSearch';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';

export type LocationOption = {
  id: string;
  name: string;
  /** The address on one line, where the network tells it. */
  singleLineLocation?: string;
};

export interface LocationSearchProps<Option extends LocationOption>
  extends Omit<ComposeFieldProps<Option, Option | null>, 'formRef'> {
  socialNetwork?: string;
  /** Asked for a text that is not empty. Another function starts another search, so it has to stay the same. */
  fetchItems: (text: string) => Observable<Option[] | null | undefined>;
  getRenderListItemProps: (option: Option) => { title: string; description?: string };
}

const LocationSearchRoot = <Option extends LocationOption>({
  value,
  onChange,
  disabled,
  socialNetwork,
  fetchItems,
  getRenderListItemProps,
}: LocationSearchProps<Option>) => {
  const { formatMessage } = useIntl();
  const search = useNetworkSearch({ find: fetchItems, kept: value });
  const title = formatMessage({ id: 'compose.locationSearch.networkLabel' }, { socialNetwork });
  return (
    <View>
      <BlockTitle left="location-targeting" title={title} />
      <FoundItemSelect
        title={title}
        sheetTitle={formatMessage({ id: 'compose.locationSearch.label' })}
        placeholder={formatMessage({ id: 'compose.locationSearch.placeholder' })}
        value={value}
        onChange={onChange}
        disabled={disabled}
        search={search}
        toRow={getRenderListItemProps}
      />
    </View>
  );
};

/** Attaches one location to a post. */
export const LocationSearch = deepMemo(LocationSearchRoot);
