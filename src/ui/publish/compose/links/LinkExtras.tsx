import { StyleSheet, View } from 'react-native';
import { SOCIAL_NETWORKS_WITHOUT_LINK } from '@/shared/compose/composeNetworks';
import { type ComposeFormInnerValue, LINK_EXTRAS_INITIAL_VALUE } from '@/shared/compose/formConverters';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { Tag } from '@/shared/records/tag';
import type { UrlShortnerDomain } from '@/shared/records/urlShortnerDomain';
import { deepMemo } from '@/ui/shared/deepMemo';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';
import { LinkSettingsExtras } from './LinkSettingsExtras';
import { LinkTrackingContext } from './LinkTrackingContext';

type Value = ComposeFormInnerValue['linkExtras'];

interface Props extends ComposeFieldProps<Value> {
  socialNetwork?: SocialNetwork;
  shortenDomains?: readonly UrlShortnerDomain[];
  /** The addresses in the post's text. */
  textLinks: readonly string[];
  tags?: readonly Tag[];
  /** The post carries something else in the place of a link. */
  hideLink?: boolean;
}

/** The post's link with its card, and how all links of the post are shortened. */
export const LinkExtras = deepMemo(
  ({
    value,
    onChange,
    disabled,
    socialNetwork,
    shortenDomains,
    textLinks,
    tags,
    hideLink = false,
  }: Props) => {
    const current = { ...LINK_EXTRAS_INITIAL_VALUE, ...value };
    const { link, linkSettingsExtras, linkTrackingContext } = current;
    const canShowLink = !hideLink && !(socialNetwork && SOCIAL_NETWORKS_WITHOUT_LINK.includes(socialNetwork));
    const shownLink = canShowLink ? link : null;
    if (!shownLink && textLinks.length === 0) return null;
    return (
      <View style={styles.column}>
        {shownLink ? (
          <LinkSettingsExtras
            value={linkSettingsExtras}
            link={shownLink}
            onRemove={() => onChange({ ...current, link: null })}
            disabled={disabled}
          />
        ) : null}
        <LinkTrackingContext
          value={linkTrackingContext}
          onChange={(next) => onChange({ ...current, linkTrackingContext: next })}
          shortenDomains={shortenDomains}
          displayLink={shownLink || textLinks[0]}
          tags={tags}
          disabled={disabled}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({ column: { gap: 8 } });
