import type { MediaEntity } from '@/shared/records/media';
import type { PostGroup } from '@/shared/records/postGroup';
import { getPostGroupVersionToken, resolvePostGroupCapabilities } from '@/shared/utils/posts/postGroups';
import { entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import { createJoinedWithMedias } from '../medias/joinedWithMedias';
import { denormalizeMedia } from '../medias/mediasUtils';
import type { MediasSelectors } from '../medias/selectors';
import { POST_GROUP_LOAD_STATE_IDLE } from './loadState';
import { postGroupsUtils } from './postGroupsUtils';
import type { PostGroupsState } from './reducer';

const { collectMediaIds, denormalizeEntity } = postGroupsUtils;

/** Hands groups out with their media. */
export class PostGroupsSelectors extends BaseEntitySelectors<PostGroup, PostGroupsState> {
  constructor(
    state: RootSelector<PostGroupsState>,
    private readonly medias: MediasSelectors,
  ) {
    super(
      state,
      createJoinedWithMedias(
        (root) => state(root)?.entities,
        medias.entities,
        collectMediaIds,
        denormalizeEntity,
      ),
    );
  }

  /** The right as the service gave it, also of a deleted group; `capabilitiesById` knows better. */
  canEditById(id: string) {
    return this.cs([this.itemById(id)], (postGroup) => postGroup?.canEdit);
  }

  loadStateById(id: string) {
    return this.cs(
      [this.state],
      ({ loadStateById }) => entityOf(loadStateById ?? {}, id) ?? POST_GROUP_LOAD_STATE_IDLE,
    );
  }

  versionTokenById(id: string) {
    return this.cs([this.itemById(id)], (postGroup) => getPostGroupVersionToken(postGroup));
  }

  mediaDictionaryById(id: string) {
    const mediaIds = this.cs([this.state], ({ entities }) => {
      const postGroup = entityOf(entities, id);
      return postGroup ? collectMediaIds(postGroup) : [];
    });
    return this.cs(
      [mediaIds, this.medias.entities],
      (ids, medias): Record<string, MediaEntity> =>
        Object.fromEntries(
          ids.flatMap((mediaId) => {
            const media = denormalizeMedia(entityOf(medias, mediaId), medias);
            return media ? [[mediaId, media]] : [];
          }),
        ),
    );
  }

  capabilitiesById(id: string) {
    return this.cs([this.itemById(id)], (postGroup) => postGroup && resolvePostGroupCapabilities(postGroup));
  }
}
