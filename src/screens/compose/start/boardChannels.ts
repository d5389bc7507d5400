import { map, type Observable, of, take } from 'rxjs';
import type { ProjectApiService } from '@/api/projectServices';
import type { ProfileGroup, SocialProfile } from '@/shared/records/profile';

/** The channels of a board: its own, then those of its groups, each once. */
const getBoardChannelIds = (
  dataSources: readonly string[],
  channels: readonly SocialProfile[],
  groups: readonly ProfileGroup[],
): string[] => {
  const ofGroups = new Set(
    groups.filter(({ id }) => dataSources.includes(id)).flatMap((group) => group.channels),
  );
  const own = channels.filter(({ id }) => dataSources.includes(id));
  const grouped = channels.filter(({ id }) => ofGroups.has(id));
  return [...new Set([...own, ...grouped].map(({ id }) => id))];
};

export const createGetBoardProfiles =
  (
    projectApi: Pick<ProjectApiService, 'get'>,
    channels: readonly SocialProfile[],
    groups: readonly ProfileGroup[],
  ) =>
  (boardId: string | undefined, isTwitterOnly = false): Observable<string[] | undefined> =>
    boardId
      ? projectApi.get(boardId).pipe(
          take(1),
          map(({ dataSources }) =>
            getBoardChannelIds(
              dataSources ?? [],
              isTwitterOnly ? channels.filter(({ network }) => network === 'twitter') : channels,
              groups,
            ),
          ),
        )
      : of(undefined);
