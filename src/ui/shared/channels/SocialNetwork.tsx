import { useCallback } from 'react';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { Text, type TextProps } from '../Text';

/** Gives the name of a network in the member's language. */
export const useSocialNetworkLabel = () => {
  const intl = useIntl();
  return useCallback(
    (socialNetwork: string) => intl.formatMessage({ id: 'socialNetwork' }, { socialNetwork }),
    [intl],
  );
};

export const useSocialNetwork = (socialNetwork: string) => useSocialNetworkLabel()(socialNetwork);

interface Props {
  socialNetwork: string;
}

/** The bare name, for use inside other texts. */
export const SocialNetworkTitle = deepMemo(({ socialNetwork }: Props) => useSocialNetwork(socialNetwork));

export const SocialNetwork = deepMemo(({ socialNetwork, ...rest }: Omit<TextProps, 'children'> & Props) => (
  <Text {...rest}>
    <SocialNetworkTitle socialNetwork={socialNetwork} />
  </Text>
));
