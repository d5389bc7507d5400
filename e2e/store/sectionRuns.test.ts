import type { Conversation } from '@/shared/records/conversation';
import type { AssociatedMessage } from '@/shared/records/message';
import { engageInboxSectionRecentQuery } from '@/shared/utils/inboxQueries';
import { mendShape } from '@/shared/utils/mendShape';
import type { StoreAction } from '@/store/core/actions';
import { associatedMessagesActions } from '@/store/engage/associatedMessages/actions';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { conversationsSelectors } from '@/store/engage/conversations/slice';
import { projectSectionsActions } from '@/store/projects/projectSections/actions';
import type { SectionInboxQuery } from '@/store/projects/projectSections/sectionEntities';
import { projectSectionsSelectors } from '@/store/projects/projectSections/slice';
import { projectsActions } from '@/store/projects/projects/actions';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { Chance } from '../../service/world/chance';
import type { Live } from './live';
import { randomRuns } from './randomRuns';

const STEPS = 30;
const AIKO = 'aiko@hoshino.example';
const EMMA = 'emma@hoshino.example';
const SECTION = { projectId: 'project_spring', sectionId: 'project_spring_engageInbox' };
const PATH = `/v1/sections/${SECTION.sectionId}/conversations`;
const LIMIT = 50;

const {
  fetchSectionConversationMessages,
  fetchSectionConversations,
  readSectionConversation,
  syncSectionThreadCancel,
  syncSectionThreadInit,
} = projectSectionsActions;

const toState = ({ id, state, isPriority, assignedTo }: Conversation) => [
  id,
  state,
  isPriority,
  assignedTo?.id,
];
const toJudged = (messages: readonly AssociatedMessage[]) =>
  messages
    .filter(({ isDeleted }) => !isDeleted)
    .map(({ id, enrichments }) => `${id} ${enrichments?.sentiment}`)
    .sort();

/** A member at the inbox of a project, whose conversations colleagues settle as well. */
const run = async (seed: number, live: Live) => {
  const chance = new Chance(seed);
  const { client, leave, logger, read, store, ...member } = live.signIn(AIKO);
  const dispatch = (...actions: StoreAction[]) => {
    for (const action of actions) store.dispatch(action);
  };
  const list = () => read(projectSectionsSelectors.engageInboxSectionById(SECTION.sectionId))!;
  const fetch = (changes: Partial<SectionInboxQuery> = {}) => {
    const query = { ...engageInboxSectionRecentQuery(), ...changes };
    dispatch(fetchSectionConversations({ ...SECTION, query, limit: LIMIT }));
  };
  await member.enter('space_world');
  dispatch(projectsActions.fetchActiveSpaceItems());
  await live.settle();
  dispatch(
    projectsActions.setCurrentItemId(SECTION.projectId),
    projectsActions.setCurrentSection({ id: SECTION.projectId, sectionId: SECTION.sectionId }),
  );
  fetch();
  await live.settle();

  let open: { id: string; isFollowed: boolean } | undefined;
  const thread = () => ({ ...SECTION, conversationId: open!.id });
  const follow = (isFollowed: boolean) => {
    if (!open || open.isFollowed === isFollowed) return;
    open.isFollowed = isFollowed;
    dispatch((isFollowed ? syncSectionThreadInit : syncSectionThreadCancel)(thread()));
  };
  const row = () => chance.pick(list().conversationIds.slice(0, 3));
  const message = () =>
    open && chance.pick(read(conversationMessagesSelectors.conversationAssociatedMessages(open.id)))?.id;
  const asEmma = (request: string, body: object) => live.control.act(EMMA, request, body).catch(() => {});
  const sentiment = () => chance.pick(['POSITIVE', 'NEGATIVE', 'MIXED'] as const);
  const settled = () => ({ state: chance.pick(['CLOSE', 'OPEN'] as const) });

  const steps: Record<string, () => unknown> = {
    open: async () => {
      follow(false);
      const id = row();
      if (!id) return;
      open = { id, isFollowed: false };
      dispatch(readSectionConversation(thread()), fetchSectionConversationMessages(thread()));
      // The page shows, and follows, what has been read.
      await live.pass(chance.below(3_000));
      await steps.colleagueJudges!();
      await live.pass(6_000);
      if (list().thread.read === 'found') follow(true);
      else open = undefined;
    },
    away: () => follow(false),
    back: () => follow(true),
    refresh: () => fetch(),
    closed: () => fetch({ state: 'CLOSE' }),
    returns: () => dispatch(plannerViewsActions.readAgain()),
    settle: () => {
      const id = chance.is(0.5) ? open?.id : row();
      if (id) dispatch(conversationsActions.simplePatch({ id, params: settled() }));
    },
    judge: () => {
      const id = open?.isFollowed && message();
      if (id) dispatch(associatedMessagesActions.updateSentiment({ id, sentiment: sentiment() }));
    },
    customer: () => open && live.control.write(open.id, { text: `Hello ${chance.below(1e9)}` }),
    tunnel: async () => {
      client.disconnect();
      await live.pass(chance.below(5_000));
      client.connect();
    },
    colleagueJudges: () => {
      const id = message();
      if (id) return asEmma(`PUT /v1/messages/${id}`, { enrichments: { sentiment: sentiment() } });
    },
    colleagueSettles: () => {
      const id = chance.is(0.7) ? open?.id : row();
      const change = chance.is(0.5) ? settled() : { assignedTo: chance.pick(['emma', null]) };
      if (id) return asEmma(`PATCH /v1/conversations/${id}`, { ...change, format: 'detailed' });
    },
  };

  live.control.weather = () => {
    if (chance.is(0.05)) return { request: '*', status: 500 };
    if (chance.is(0.4)) return { request: '*', wait: chance.below(5_000), isCarriedOut: chance.is(0.7) };
    return undefined;
  };
  const taken: string[] = [];
  for (let i = 0; i < STEPS; i++) {
    const name = chance.pick(Object.keys(steps));
    taken.push(name);
    await steps[name]!();
    if (chance.is(0.6)) await live.pass(chance.below(3_000));
  }
  live.control.weather = undefined;
  live.control.release();
  await live.pass(2_000);
  steps.back!();
  await live.pass(26_000);
  steps.returns!();
  await live.pass(2_000);

  const ask = <T>(request: string, body?: object) =>
    live.control.act(AIKO, request, body).then(mendShape) as Promise<T>;
  try {
    if (open) {
      const messages = read(conversationMessagesSelectors.conversationAssociatedMessages(open.id));
      const page = await ask<{ data: AssociatedMessage[] }>(`POST ${PATH}/${open.id}/messages`, {
        limit: 100,
      });
      expect(toJudged(messages)).toEqual(toJudged(page.data));
      const truth = await ask<Conversation>(`GET ${PATH}/${open.id}?read=true&format=detailed`);
      expect(toState(read(conversationsSelectors.itemById(open.id))!)).toEqual(toState(truth));
    }
    const { conversationIds, count, query } = list();
    const truth = await ask<{ data: Conversation[]; meta: { count: number } }>(`POST ${PATH}`, {
      ...query,
      limit: LIMIT,
      format: 'detailed',
    });
    expect([count, conversationIds]).toEqual([truth.meta.count, truth.data.map(({ id }) => id)]);
    expect(logger.error).not.toHaveBeenCalled();
    expect(live.control.mistakes).toEqual([]);
  } catch (error) {
    (error as Error).message = `Seed ${seed}: ${taken.join(' ')}\n${(error as Error).message}`;
    throw error;
  } finally {
    leave();
  }
};

randomRuns('the inbox of a project ends with the truth', 3, run);
