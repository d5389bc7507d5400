import { toPreviewedLinkSettingsItem } from '@/shared/compose/linkSettings';
import type { LinkSettings } from '@/shared/records/publishPost';
import { snapshotOf } from '@/shared/utils/snapshotOf';
import {
  type ComposeV2Content,
  type ComposeV2FormValue,
  findChannel,
  inheritingIds,
  withComposeV2Changes,
} from './value';

interface PreviewPost {
  channel?: { id: string };
  content?: { link?: string | null; linkSettings?: LinkSettings | null };
}

/**
 * Takes over the previews of links that came with an answer. With the value that was sent for it, they count only
 * where the link is still the same.
 */
export const applyComposeV2PreviewLinkSettings = (
  value: ComposeV2FormValue,
  previews: readonly PreviewPost[],
  sent?: ComposeV2FormValue,
): ComposeV2FormValue => {
  const renew = (content: ComposeV2Content, profileIds: readonly string[]): ComposeV2Content => {
    const { link } = content;
    const linkSettingsExtras = content.linkSettingsExtras ?? [];
    if (!link) return content;
    const items = profileIds.flatMap((profileId) => {
      const preview = previews.find(({ channel }) => channel?.id === profileId)?.content;
      const sentLink = sent && (findChannel(sent, profileId)?.content ?? sent.globalContent).link;
      if (!preview?.link || (sent ? sentLink : preview.link) !== link) return [];
      const current = linkSettingsExtras.find(({ socialProfileId }) => socialProfileId === profileId);
      return toPreviewedLinkSettingsItem(profileId, snapshotOf(preview.linkSettings ?? null), current);
    });
    const ordered = [
      ...items.filter(({ linkSettings }) => linkSettings),
      ...items.filter(({ linkSettings }) => !linkSettings),
    ];
    return ordered.length > 0 ? { ...content, linkSettingsExtras: ordered } : content;
  };

  const globalContent = renew(value.globalContent, inheritingIds(value));
  const channels = value.channels.map((channel) => {
    const content = channel.content && renew(channel.content, [channel.profileId]);
    return { ...channel, content };
  });
  return withComposeV2Changes(value, { globalContent, channels });
};
