import { NEVER, of } from 'rxjs';
import type { Injector } from '../../src/api/http/AbstractModelApiService';
import { createLogger, LoggerLevel } from '../../src/core/logger/logger';
import { createMobileStore } from '../../src/store/root/createMobileStore';
import { membersActions } from '../../src/store/workspace/members/actions';
import { membersSelectors } from '../../src/store/workspace/members/slice';
import { profilesSelectors } from '../../src/store/workspace/profiles/slice';
import { spacesActions } from '../../src/store/workspace/spaces/actions';
import { tagsSelectors } from '../../src/store/workspace/tags/slice';
import { translateActions } from '../../src/store/workspace/translate/actions';
import { median } from './median';
import type { Row } from './row';

const RUNS = 100;
const MEMBERS = 5_000;
/** One is too short to be timed. */
const ACTIONS_AT_ONCE = 50;
/** What Node.js takes to hold 5,000 records by their ids: so much that the system has to hand it out each time. */
const TABLE_LENGTH = 3 * 8_192;
const ORGANIZATION = { organizationId: 'o', spaceIds: null };

const records = (count: number, toRecord: (id: string) => object) =>
  Array.from({ length: count }, (_, i) => toRecord(`id_${i}`));

const toMember = (id: string) => ({
  organizationId: 'o',
  isActive: true,
  spaceMemberships: [{ spaceId: 's' }],
  user: { id, name: id },
});

/** What the service answers for a large organization, by the method that asks. */
const ANSWERS: Record<string, unknown> = {
  getOrgMembers: records(MEMBERS, toMember),
  getTags: records(2_000, (id) => ({ ...ORGANIZATION, id, path: id, isActive: true, scope: ['engage'] })),
  getOrganizationProfiles: { data: records(500, (id) => ({ ...ORGANIZATION, id, isValid: true })) },
};

const service = new Proxy(
  {},
  { get: (_service, method: string) => () => (method in ANSWERS ? of(ANSWERS[method]) : NEVER) },
);

const LISTS = [membersSelectors.active, tagsSelectors.active, profilesSelectors.active];

/** Milliseconds for actions of three kinds in a store with every epic, that holds a large organization. */
export const measureStore = (row: Row) => {
  const { store, stopEpics } = createMobileStore({
    ApiContainer: { get: () => service } as unknown as Injector,
    logger: createLogger(LoggerLevel.WARN),
    build: true,
  });
  store.dispatch(spacesActions.setAll([{ id: 's', name: 'S', organizationId: 'o' }]));
  store.dispatch(spacesActions.setCurrentItemId('s'));

  const readLists = () => LISTS.map((list) => list(store.getState()));
  let shown = readLists();
  const sizes = shown.map(({ length }) => length).join(', ');
  if (sizes !== '5000, 2000, 500') throw new Error(`The lists are not whole: ${sizes}`);

  const measure = (name: string, toAction: (run: number) => Parameters<typeof store.dispatch>[0]) => {
    let renewed = 0;
    const times = Array.from({ length: RUNS }, (_, run) => {
      const action = toAction(run);
      const start = performance.now();
      store.dispatch(action);
      const lists = readLists();
      const time = performance.now() - start;
      renewed += lists.filter((list, i) => list !== shown[i]).length;
      shown = lists;
      return time;
    });
    row(name, `${median(times).toFixed(3)} ms`, `${renewed / RUNS} of ${LISTS.length} lists computed anew`);
  };
  const nothing = { type: '@bench/nothing', payload: undefined, meta: undefined };
  const times = Array.from({ length: RUNS }, () => {
    const start = performance.now();
    for (let i = 0; i < ACTIONS_AT_ONCE; i++) store.dispatch(nothing);
    return (performance.now() - start) / ACTIONS_AT_ONCE;
  });
  row(
    '5,000 members: an action that changes nothing',
    `${median(times).toFixed(4)} ms`,
    'goal: under 0.02 ms',
  );

  measure('5,000 members: a change elsewhere', (run) =>
    translateActions.addOne({ id: `text ${run}`, response: {} }),
  );
  measure('5,000 members: one of them changed', (run) =>
    membersActions.upsertMany([{ id: `id_${run}`, member: { ...toMember(`id_${run}`), isOwner: true } }]),
  );
  const memory = Array.from({ length: RUNS }, () => {
    const start = performance.now();
    new Array(TABLE_LENGTH).fill(start);
    return performance.now() - start;
  });
  row(
    'reference: fresh memory for so many records',
    `${median(memory).toFixed(3)} ms`,
    'a part of the row above',
  );
  stopEpics();
};
