import { concat, defer, EMPTY, expand, ignoreElements, type Observable, of, tap } from 'rxjs';
import type { ApiListResponse } from '@/api/http/ApiListResponse';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { Conversation, ConversationState } from '@/shared/records/conversation';

/** What is asked for within the listing. Dates are unix seconds, and both belong to what they bound. */
export interface Wish {
  state?: ConversationState;
  startDate?: number;
  endDate?: number;
  after?: string;
}

interface HeldRows {
  rows: readonly Pick<Conversation, 'id' | 'updatedAt'>[];
  /** From which second on every row of the listing is held; absent where nobody can tell. */
  wholeSince?: number;
  /** The newest change at the time when the rows were known to be true. */
  knownUntil?: string;
  /** Where a row goes that is settled. */
  otherStates: readonly ConversationState[];
}

export interface Changes {
  conversations: Conversation[];
  goneIds: string[];
  knownUntil?: string;
}

type Page = ApiListResponse<Conversation>;
/** Decides when its turn comes what to ask, if anything. */
type Step = () => { wish: Wish; read: (page: Page) => void } | undefined;

/** The rest waits for the next time. */
const MOST_REQUESTS = 12;
const { API_LIST_ITEMS_LIMIT } = CommonConstants;
const LATEST = Number.POSITIVE_INFINITY;
export const EARLIEST = Number.NEGATIVE_INFINITY;

export const toSeconds = (time: string | undefined) => Math.floor(Date.parse(time ?? '') / 1000);
export const toDate = (second: number) => (Number.isFinite(second) ? second : undefined);

/**
 * Finds out in a few requests what has changed in a list and which rows are no longer in it, however long it is. `ask`
 * gives a page of the listing, the newest change first. As long as the service counts as many rows as are held, none has
 * gone; else the time of the one that is missing is narrowed down.
 */
export const findChanges = (
  ask: (wish: Wish) => Observable<Page>,
  { knownUntil, otherStates, rows, wholeSince }: HeldRows,
): Observable<Changes> =>
  defer(() => {
    const isCounted = wholeSince !== undefined;
    const start = wholeSince ?? EARLIEST;
    const times = new Map(rows.map(({ id, updatedAt }) => [id, toSeconds(updatedAt)]));
    const changed = new Map<string, Conversation>();
    const listed = new Set<string>();
    const gone = new Set<string>();
    let newest = knownUntil;

    const steps: Step[] = [];
    const heldBetween = (from: number, to: number) =>
      [...times].filter(([id, time]) => time >= from && time <= to && !gone.has(id));
    const note = ({ data }: Page) => {
      for (const conversation of data) {
        if (!times.has(conversation.id)) continue;
        times.set(conversation.id, toSeconds(conversation.updatedAt));
        changed.set(conversation.id, conversation);
      }
    };

    /** Whatever was held there and is not listed has gone. Gives what the page leaves open: a time, and a number of rows. */
    const compare = (page: Page, from: number, to: number, earlier = 0) => {
      const { data, meta } = page;
      note(page);
      for (const { id } of data) listed.add(id);
      const more = (meta?.count ?? 0) - earlier - data.length;
      const edge = more > 0 ? toSeconds(data.at(-1)?.updatedAt) : from - 1;
      for (const [id] of heldBetween(edge + 1, to)) if (!listed.has(id)) gone.add(id);
      const atEdge = data.filter(({ updatedAt }) => toSeconds(updatedAt) === edge).length;
      return { edge, count: more + atEdge };
    };

    /** Looks between two seconds for rows that are held, while the service has only so many there. */
    const narrow =
      (from: number, to: number, count: number): Step =>
      () => {
        const held = heldBetween(from, to).map(([, time]) => time);
        if (held.length <= count || from > to) return undefined;
        const median = held.sort((a, b) => b - a)[held.length >> 1] ?? to;
        // All that fits a page; else the newer half, which also tells how many there are in the older one.
        const middle = held.length > API_LIST_ITEMS_LIMIT && median < to ? median : from - 1;
        return {
          wish: { startDate: toDate(middle + 1), endDate: toDate(to) },
          read: (page) => {
            const { edge, count: below } = compare(page, middle + 1, to);
            steps.unshift(
              ...(edge < to ? [narrow(middle + 1, edge, below)] : []),
              ...(middle >= from ? [narrow(from, middle, count - (page.meta?.count ?? 0))] : []),
            );
          },
        };
      };

    const findSettled =
      (state: ConversationState, after?: string): Step =>
      () => ({
        wish: { state, after, startDate: toDate(toSeconds(knownUntil)) },
        read: (page) => {
          note(page);
          for (const { id } of page.data) if (times.has(id) && !listed.has(id)) gone.add(id);
          if (page.meta?.after) steps.unshift(findSettled(state, page.meta.after));
        },
      });

    const findChanged =
      (after?: string, earlier = 0): Step =>
      () => ({
        wish: { after, startDate: toDate(start) },
        read: (page) => {
          const { data, meta } = page;
          if (!after) newest = data[0]?.updatedAt ?? newest;
          const { count, edge } = compare(page, start, LATEST, earlier);
          if (meta?.after && edge >= toSeconds(knownUntil)) {
            steps.unshift(findChanged(meta.after, earlier + data.length));
          } else if (!isCounted || heldBetween(start, edge).length > count) {
            steps.push(...(knownUntil ? otherStates.map((state) => findSettled(state)) : []));
            if (isCounted) steps.push(narrow(start, edge, count));
          }
        },
      });

    /** What has changed since the first page moved up past everything that was read. */
    const confirm = () =>
      ask({ startDate: toDate(toSeconds(newest)) }).pipe(
        tap((page) => {
          note(page);
          if (page.meta?.after) gone.clear();
          for (const { id } of page.data) gone.delete(id);
        }),
      );

    let requests = 0;
    const next = (): Observable<Page> => {
      while (steps.length > 0 && requests < MOST_REQUESTS) {
        const request = steps.shift()?.();
        if (!request) continue;
        requests += 1;
        return ask(request.wish).pipe(tap(request.read));
      }
      return EMPTY;
    };
    steps.push(findChanged());
    return concat(
      next().pipe(expand(next), ignoreElements()),
      defer(() => (gone.size > 0 ? confirm() : EMPTY)).pipe(ignoreElements()),
      defer(() => {
        const isComplete = steps.length === 0;
        const conversations = [...changed.values()];
        return of({ conversations, goneIds: [...gone], knownUntil: isComplete ? newest : knownUntil });
      }),
    );
  });
