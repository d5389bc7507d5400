import type { MediaEntity } from '@/shared/records/media';
import type { PostGroup, StoredPostGroup } from '@/shared/records/postGroup';
import type { PostContentOf } from '@/shared/records/publishPost';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';

import { mediasActions } from '../medias/actions';
import { denormalizeMedia, normalizeMedias } from '../medias/mediasUtils';
import { normalizePostContent } from '../plannerPosts/plannerPostsUtils';

type Content<Media> = PostContentOf<Media> | null | undefined;

const mediasOf = <Media>(content: Content<Media>) => content?.medias ?? [];

const normalizeContent = (content: Content<MediaEntity>) => (content ? normalizePostContent(content) : null);

const denormalizeContent = (stored: Content<string>, medias: EntityMap<MediaEntity>) => {
  if (!stored) return null;
  const { medias: ids, ...content } = stored;
  return ids
    ? { ...content, medias: ids.flatMap((id) => denormalizeMedia(entityOf(medias, id), medias) ?? []) }
    : content;
};

const contentsOf = <Media>({
  content,
  channelCustomizations,
}: {
  content?: Content<Media>;
  channelCustomizations?: { content?: Content<Media> }[];
}) => [content, ...(channelCustomizations ?? []).map((customization) => customization.content)];

export const postGroupsUtils = {
  /** Dispatch `mediasAction` first, so that every id in the stored group leads to a medium. */
  extractMediasActionForPostGroup: (postGroup: PostGroup) => {
    const medias = contentsOf(postGroup).flatMap(mediasOf);
    const entity: StoredPostGroup = {
      ...postGroup,
      content: normalizeContent(postGroup.content),
      channelCustomizations: (postGroup.channelCustomizations ?? []).map((customization) => ({
        ...customization,
        content: normalizeContent(customization.content),
      })),
    };
    return {
      entity,
      mediasAction: medias.length > 0 ? mediasActions.addMany(normalizeMedias(medias)) : null,
    };
  },

  /** The group with its media and their covers. */
  denormalizeEntity: (postGroup: StoredPostGroup, medias: EntityMap<MediaEntity>): PostGroup => ({
    ...postGroup,
    content: denormalizeContent(postGroup.content, medias),
    channelCustomizations: (postGroup.channelCustomizations ?? []).map((customization) => ({
      ...customization,
      content: denormalizeContent(customization.content, medias),
    })),
  }),

  collectMediaIds: (postGroup: StoredPostGroup) => [...new Set(contentsOf(postGroup).flatMap(mediasOf))],
};
