import { StyleSheet, View } from 'react-native';
import { createLinkTrackingContext } from '@/shared/compose/linkExtras';
import type { LinkTrackingContextValue } from '@/shared/records/networkOptions';
import type { Tag } from '@/shared/records/tag';
import type { UrlShortnerDomain } from '@/shared/records/urlShortnerDomain';
import { deepMemo } from '@/ui/shared/deepMemo';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';
import { LinkTracking } from './LinkTracking';
import { ShortenDomain } from './ShortenDomain';

interface Props extends ComposeFieldProps<LinkTrackingContextValue> {
  shortenDomains?: readonly UrlShortnerDomain[];
  displayLink?: string;
  tags?: readonly Tag[];
}

const NOTHING = createLinkTrackingContext();

/** How the links of a post are shortened, and what they carry to tell where readers come from. */
export const LinkTrackingContext = deepMemo(
  ({ value, onChange, shortenDomains, displayLink = '', tags, disabled }: Props) => {
    const current = { ...NOTHING, ...value };
    return (
      <View style={styles.column}>
        <ShortenDomain
          value={current.shortenDomain}
          onChange={(id) => onChange({ ...current, shortenDomain: id })}
          shortenDomains={shortenDomains}
          disabled={disabled}
        />
        <LinkTracking value={current.urlParams} tags={tags} displayLink={displayLink} disabled={disabled} />
      </View>
    );
  },
);

const styles = StyleSheet.create({ column: { gap: 8 } });
