/*
 * Plays random steps on a contact's page while a colleague changes the same contact, with slow or
 * failing requests and unreliable events, and then compares the member's store with the service's
 * own data. Each run opens the page undisturbed, turns on the disturbances, takes twelve steps,
 * turns them off and waits before comparing. Steps, texts, delays and failures all draw from one
 * Chance made from the seed, so an added draw shifts those after it.
 */
import { contactsActions } from '@/store/engage/contacts/actions';
import { contactsSelectors } from '@/store/engage/contacts/slice';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { entityTaggingsSelectors } from '@/store/workspace/entityTaggings/slice';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { Chance } from '../../service/world/chance';
import type { Live } from './live';
import { randomRuns } from './randomRuns';

const EMMA = 'emma@hoshino.example';
const id = 'contact_long';

/** A member at the page of a customer whom a colleague works on as well. */
const run = async (seed: number, live: Live) => {
  const chance = new Chance(seed);
  const member = live.signIn('aiko@hoshino.example');
  const { client, read, store } = member;
  await member.enter('space_world');
  const listen = () => {
    store.dispatch(entityTaggingsActions.syncInit());
    store.dispatch(entityStoriesActions.syncInit());
  };
  const lookAway = () => {
    store.dispatch(entityTaggingsActions.syncCancel());
    store.dispatch(entityStoriesActions.syncCancel());
  };
  const openPage = () => {
    for (const { fetchItem } of [contactsActions, entityStoriesActions, entityTaggingsActions]) {
      store.dispatch(fetchItem(id));
    }
    listen();
  };
  openPage();
  await live.settle();

  const notes = () => read(entityStoriesSelectors.commentStories(id));
  const story = () => ({ text: `Note ${chance.below(1e9)}` });
  // Takes each of the first four tags with even odds, so the list can be empty, which asks for no
  // tags at all.
  const tags = () => live.world.tags.slice(0, 4).flatMap((tag) => (chance.is(0.5) ? tag.id : []));
  // Goes straight to the service as Emma, past the member's store, which can learn of it only
  // through events or by fetching.
  const colleague = () =>
    chance.is(0.5)
      ? live.control.act(EMMA, `POST /v1/entity/${id}/stories`, story())
      : live.control.act(EMMA, `POST /v1/entity/${id}/tags`, { tags: tags() });
  const [link] = live.world.contacts.get(id)!.profiles[0].channelAssociations;

  const steps: Record<string, () => unknown> = {
    refresh: () => store.dispatch(entityStoriesActions.fetchItem(id)),
    write: () => store.dispatch(entityStoriesActions.createItem({ id, story: story() })),
    takeBack: () => {
      const own = notes().find(({ actor }) => actor?.name?.startsWith('Aiko'));
      if (own) store.dispatch(entityStoriesActions.deleteItem(own));
    },
    tag: () => store.dispatch(entityTaggingsActions.updateItem({ id, tags: tags() })),
    rename: () =>
      store.dispatch(contactsActions.updateItem({ id, updates: { name: `Ann ${chance.below(1e9)}` } })),
    block: () => {
      const { channelId, externalId } = link!;
      const isBanned = chance.is(0.5);
      store.dispatch(contactsActions.banUser({ contactId: id, channelId, externalId, isBanned }));
    },
    colleague,
    colleagueEdits: () => {
      // Edits the note in the service's data itself, without a request, so the event has to be
      // sent by hand.
      const note = live.world.entities.get(id)!.stories.findLast(({ actor }) => actor?.userId === 'emma');
      if (!note) return;
      note.text = story().text;
      live.service.realtime.tell('story', { id, story: note.id, spaceId: 'space_world' });
    },
    otherSpace: async () => {
      store.dispatch(spacesActions.setCurrentItemId('space_tokyo'));
      await colleague();
      await live.pass(chance.below(3_000));
      store.dispatch(spacesActions.setCurrentItemId('space_world'));
      openPage();
    },
    tunnel: async () => {
      // Nothing is fetched here after connecting again, nor in otherPage after listening again;
      // catching up is left to the store.
      client.disconnect();
      await colleague();
      await live.pass(chance.below(3_000));
      client.connect();
    },
    otherPage: async () => {
      lookAway();
      await colleague();
      await live.pass(chance.below(3_000));
      listen();
    },
  };
  live.control.weather = (request) =>
    // A contact that cannot be read again stays as it is until it is opened next.
    chance.is(0.1) && !request.startsWith('GET /v1/contacts')
      ? { request: '*', status: 500 }
      : { request: '*', wait: chance.below(3_000), isCarriedOut: chance.is(0.8) };
  // A fifth of the events come doubled; of the other 80%, half get a number below 2,500 and half
  // get undefined, which makes 20%, 40% and 40%.
  live.service.realtime.weather = () =>
    chance.is(0.2) ? 'doubled' : chance.is(0.5) ? chance.below(2_500) : undefined;
  const taken: string[] = [];
  for (let i = 0; i < 12; i++) {
    taken.push(chance.pick(Object.keys(steps)));
    await steps[taken.at(-1)!]!();
    // Pauses stay under 1.5 s while a request may be given a wait of up to 3 s, so a step can
    // start before earlier ones are answered.
    await live.pass(chance.below(1_500));
  }
  // The disturbances end before the long wait, so that what is still on its way can arrive;
  // comparing sooner could catch the store midway.
  live.control.weather = undefined;
  live.service.realtime.weather = undefined;
  await live.pass(25_000);

  const { stories, taggings } = live.world.entities.get(id)!;
  const { name, profiles } = live.world.contacts.get(id)!;
  const contact = read(contactsSelectors.itemById(id));
  member.leave();
  // taken stands on both sides so that a failure prints the steps that led to it.
  expect({
    taken,
    name: contact?.name,
    profiles: contact?.profiles,
    notes: notes().map(({ text }) => text),
    tags: read(entityTaggingsSelectors.tagIdsByEntityRef(id)),
  }).toEqual({
    taken,
    name,
    profiles: JSON.parse(JSON.stringify(profiles)),
    notes: stories.map(({ text }) => text),
    tags: taggings.map(({ tagId }) => tagId),
  });
};

randomRuns('a customer’s page ends with the truth', 3, run);
