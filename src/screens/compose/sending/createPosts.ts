import {
  concat,
  defer,
  EMPTY,
  expand,
  filter,
  forkJoin,
  ignoreElements,
  map,
  type Observable,
  of,
  reduce,
  switchMap,
  tap,
  throwError,
  timeout,
} from 'rxjs';
import { type ApiError, isRefusal } from '@/api/http/ApiError';
import type { ComposePostApiService, PlannerViewApiService } from '@/api/publishServices';
import type { PostOutbox } from '@/core/drafts/PostOutbox';
import {
  findHeldPosts,
  getDaysOfPosts,
  type HeldPost,
  isSameSending,
  type SentPost,
  sentAgain,
  toSentPost,
} from '@/shared/compose/sentPosts';
import type { ComposePostBody, PublishPost } from '@/shared/records/publishPost';
import { guessTimezone } from '@/shared/utils/dateTexts';
import { serviceTime } from '@/shared/utils/serviceClock';
import { findIfLost } from './findIfLost';

export interface PostServices {
  composePostApi: Pick<ComposePostApiService, 'create'>;
  plannerViewApi: Pick<PlannerViewApiService, 'getAllPosts' | 'getPostsByView'>;
}

/** What the member sends now is another post than the one that went out before they changed it. */
export class EarlierVersionIsOut extends Error {}

/**
 * The newest posts of which the service has told this app, as long as the member is signed in. The same words, sent once
 * more, are another post.
 */
const known = new WeakMap<PostServices['composePostApi'], readonly PublishPost[]>();
const MOST_KNOWN = 100;

/** Whether an answer brings a post for each of these. One that names no channels need not tell of all. */
const bringsAll = (sent: SentPost[], created: readonly PublishPost[] = []) =>
  sent.every(({ channelId }) =>
    created.some(({ id, channel }) => id && (!channel || channel.id === channelId)),
  );

const LONGEST_LOOK_MS = 10_000;

/** An earlier version with the same words is another post, too. */
const besideHeld = (sent: SentPost, held: HeldPost[]): SentPost =>
  held.length > 0 ? { ...sent, others: [...(sent.others ?? []), ...held.map(({ post }) => post.id)] } : sent;

/** Looks which of these the service holds. Fails when it does not tell. */
const findHeld = (
  { plannerViewApi }: Pick<PostServices, 'plannerViewApi'>,
  spaceId: string,
  posts: SentPost[],
): Observable<HeldPost[]> => {
  const lists = getDaysOfPosts(posts).map((days) => {
    const query = { ...days, timezone: guessTimezone(), paginate: true };
    return plannerViewApi.getAllPosts(spaceId, query).pipe(
      expand(({ nextCursor: cursor }) =>
        cursor ? plannerViewApi.getAllPosts(spaceId, { ...query, cursor }) : EMPTY,
      ),
      reduce((all: PublishPost[], page) => [...all, ...page.posts], []),
    );
  });
  if (posts.some(({ isDraft }) => isDraft)) {
    const newest = { skip: 0, limit: 50, sortBy: 'updatedAt', sortDir: 'DESC' };
    lists.push(plannerViewApi.getPostsByView(spaceId, 'draft', newest));
  }
  if (lists.length === 0) return of([]);
  return forkJoin(lists).pipe(
    timeout(LONGEST_LOOK_MS),
    map((found) => findHeldPosts(posts, found.flat())),
  );
};

/** Whether all that may be out is out. Fails when the service does not tell. */
export const isAllOut = (
  services: Pick<PostServices, 'plannerViewApi'>,
  spaceId: string,
  posts: SentPost[],
): Observable<boolean> =>
  findHeld(services, spaceId, posts).pipe(map((held) => held.length === posts.length));

interface Options {
  /** The stored draft from which the posts are made. */
  draft?: string;
  /** The member knows that an earlier version is out. */
  isNewVersionWanted?: boolean;
}

/**
 * Gives each channel its post, and none of them twice: after an answer that was lost, only what the service lacks goes
 * out again.
 */
export const createPosts = (
  services: PostServices,
  outbox: PostOutbox,
  spaceId: string,
  bodies: ComposePostBody[],
  { draft, isNewVersionWanted = false }: Options = {},
): Observable<PublishPost[]> => {
  const knownPosts = () => known.get(services.composePostApi) ?? [];
  const { earliest, latest } = serviceTime();
  const wanted = bodies.map((body) => {
    const sent = { ...toSentPost(body, latest, knownPosts()), since: earliest };
    const earlier = outbox.unsure.find((one) => isSameSending(one, sent));
    return { body, sent: earlier ? sentAgain(earlier, sent) : sent };
  });

  const isMeant = (one: SentPost) => wanted.some(({ sent }) => isSameSending(sent, one));
  // Before anything can fail: nobody is asked about the same twice.
  if (isNewVersionWanted) {
    outbox.amend((posts) => posts.map((one) => (isMeant(one) ? one : { ...one, isAccepted: true })));
  }
  const { unsure, value } = outbox;

  const sendMissing = (before: PostOutbox['value'], held: HeldPost[]): Observable<PublishPost[]> => {
    const isWanted = ({ sent }: HeldPost) => isMeant(sent);
    if (!held.every((one) => one.sent.isAccepted || isWanted(one)))
      return throwError(() => new EarlierVersionIsOut());
    const done = held.filter(isWanted);
    const missing = wanted
      .filter(({ sent }) => !done.some((one) => isSameSending(sent, one.sent)))
      .map(({ body, sent }) => ({ body, sent: besideHeld(sent, held) }));
    // An earlier version, too: the member may come back to its words.
    const posts = [...held.map(({ sent }) => sent), ...missing.map(({ sent }) => sent)];
    const note = { posts, draft };
    const created$ = defer(() =>
      services.composePostApi.create(
        spaceId,
        missing.map(({ body }) => body),
      ),
    ).pipe(
      map((created) => {
        // The others may be out all the same.
        if (
          !bringsAll(
            missing.map(({ sent }) => sent),
            created,
          )
        )
          throw new Error('An answer without every post');
        return [...done.map(({ post }) => post), ...created];
      }),
      tap({
        error: (error: ApiError) => {
          // A late refusal says nothing about what has gone out since.
          if (isRefusal(error) && outbox.value === note) outbox.write(before ?? {});
        },
      }),
      findIfLost(
        defer(() => findHeld(services, spaceId, posts)).pipe(
          filter(({ length }) => length === posts.length),
          map((found) => found.filter(isWanted).map(({ post }) => post)),
        ),
      ),
    );
    return concat(
      outbox.note(note).pipe(ignoreElements()),
      missing.length > 0 ? created$ : of(done.map(({ post }) => post)),
    ).pipe(
      tap((published) => {
        known.set(services.composePostApi, [...published, ...knownPosts()].slice(0, MOST_KNOWN));
        outbox.confirm(note);
      }),
    );
  };

  const held$ = unsure.length > 0 ? findHeld(services, spaceId, unsure) : of([]);
  return outbox.deliver(
    held$.pipe(switchMap((held) => sendMissing(unsure.length > 0 ? value : undefined, held))),
  );
};
