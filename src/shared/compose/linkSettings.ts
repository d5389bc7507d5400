import type { LinkSettingsItem } from '@/shared/records/composeValue';
import type { LinkSettings } from '@/shared/records/publishPost';

/** A member's edits of a link's preview. */
type LinkSettingsOverrides = Pick<LinkSettings, 'title' | 'description' | 'medias'>;

type Medias = LinkSettings['medias'] | null;

const haveSameMedias = (one: Medias, other: Medias) =>
  (one ?? []).length === (other ?? []).length &&
  (one ?? []).every(({ id }, index) => id === other?.[index]?.id);

/** What must go out with a post, so that the service shows it in place of its own preview. */
export const getLinkSettingsOverrides = ({
  linkSettings,
  baseline,
}: Partial<LinkSettingsItem>): LinkSettingsOverrides | undefined => {
  if (!linkSettings || !baseline) return undefined;
  const overrides: LinkSettingsOverrides = {};
  for (const field of ['title', 'description'] as const) {
    const text = linkSettings[field] ?? null;
    if (text !== null && text !== baseline[field]) overrides[field] = text;
  }
  if (!haveSameMedias(linkSettings.medias, baseline.medias)) {
    overrides.medias = [...(linkSettings.medias ?? [])];
  }
  return Object.keys(overrides).length > 0 ? overrides : undefined;
};

const shows = (preview: LinkSettings, { title, description, medias }: LinkSettingsOverrides) =>
  (title === undefined || title === preview.title) &&
  (description === undefined || description === preview.description) &&
  (medias === undefined || haveSameMedias(medias, preview.medias));

/**
 * A fresh preview of one channel's link. Where it shows the member's edits, they stay edits: without the old
 * baseline the next request would no longer carry them.
 */
export const toPreviewedLinkSettingsItem = (
  socialProfileId: string,
  linkSettings: LinkSettings | null,
  current?: LinkSettingsItem,
): LinkSettingsItem => {
  if (!linkSettings) return { socialProfileId, linkSettings, baseline: null };
  const baseline: LinkSettings = { ...linkSettings };
  const overrides = current && getLinkSettingsOverrides(current);
  if (overrides && current.baseline && shows(linkSettings, overrides)) {
    const { title, description, medias } = current.baseline;
    if ('title' in overrides) baseline.title = title;
    if ('description' in overrides) baseline.description = description;
    if ('medias' in overrides) baseline.medias = medias;
  }
  if (baseline.medias) baseline.medias = [...baseline.medias];
  return { socialProfileId, linkSettings, baseline };
};

type PreviewPost = { channel?: { id: string }; content?: { linkSettings?: LinkSettings | null } };

const previewOf = (post: PreviewPost | undefined) => post?.content?.linkSettings ?? null;

/** The links of each network's channels after an answer with previews. `current` holds the items up to then. */
export const getComposeSnLinkSettingsMap = <Network extends string>(
  channels: Readonly<Record<Network, readonly { id: string }[]>>,
  previews: readonly PreviewPost[],
  current?: { readonly [Key in Network]?: readonly LinkSettingsItem[] },
): Record<Network, LinkSettingsItem[]> => {
  const toItems = (network: Network) =>
    channels[network].map(({ id }) => {
      const preview = previewOf(previews.find(({ channel }) => channel?.id === id));
      const item = current?.[network]?.find(({ socialProfileId }) => socialProfileId === id);
      // Without a card in one answer the link is still the same: another link's form no longer has the item.
      return !preview && item ? item : toPreviewedLinkSettingsItem(id, preview, item);
    });
  return Object.fromEntries(
    (Object.keys(channels) as Network[]).map((network) => [network, toItems(network)]),
  ) as Record<Network, LinkSettingsItem[]>;
};

export const getComposeLinkSettingsExtras = (previews: readonly PreviewPost[]): LinkSettingsItem[] =>
  previews.flatMap((post) =>
    post.channel ? toPreviewedLinkSettingsItem(post.channel.id, previewOf(post)) : [],
  );
