import { EntityConstants, type SocialNetwork } from '@/shared/constants/EntityConstants';
import { PublishPostConstants, type SnCustomizeKey } from '@/shared/constants/PublishPostConstants';

export const COMPOSE_TABS = ['global', ...EntityConstants.SOCIAL_NETWORKS] as const;

type SnCustomizeFlagMap = Record<SocialNetwork, Record<SnCustomizeKey, boolean>>;

/** Nothing of any network's form differs from the form for all networks yet. */
export const composeInitializeSnCustomizeFlagMap = (): SnCustomizeFlagMap => {
  const flags = () => Object.fromEntries(PublishPostConstants.SN_CUSTOMIZE_KEYS.map((key) => [key, false]));
  return Object.fromEntries(
    EntityConstants.SOCIAL_NETWORKS.map((network) => [network, flags()]),
  ) as SnCustomizeFlagMap;
};
