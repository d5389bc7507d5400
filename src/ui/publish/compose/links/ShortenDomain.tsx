import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { UrlShortnerDomain } from '@/shared/records/urlShortnerDomain';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';

interface Props {
  value?: string | null;
  onChange: (id: string | null) => void;
  shortenDomains?: readonly UrlShortnerDomain[];
  disabled?: boolean;
}

/** Chooses the domain under which the post's links are shortened. */
export const ShortenDomain = deepMemo(({ value, onChange, shortenDomains = [], disabled }: Props) => {
  const { formatMessage } = useIntl();
  const label = formatMessage({ id: 'compose.shortenDomain' });
  const none = { id: '', label: formatMessage({ id: 'none' }) };
  return (
    <View>
      <BlockTitle left="link" title={formatMessage({ id: 'compose.shortenDomain.title' })} />
      <SelectBottomSheet<UrlShortnerDomain>
        mode="select"
        base={value ?? ''}
        baseProps={{ label, style: styles.field }}
        bottomSheetTitle={label}
        bottomSheetScrollable
        items={[none, ...shortenDomains]}
        itemKeyExtractor={({ id }) => id}
        renderItemLabel={(item) => item.label}
        isItemSelected={({ id }) => id === (value ?? '')}
        onItemPress={({ id }) => onChange(id || null)}
        disabled={disabled}
      />
    </View>
  );
});

const styles = StyleSheet.create({ field: { marginHorizontal: 16 } });
