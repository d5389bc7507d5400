/*
 * Checks that the phone app learns of what changed in the service after it had loaded its data: a
 * space membership, a colleague, a tag, a macro. The tests write straight into the service's world
 * while the app is open or laid aside, then act as the member and look for the news on the screen.
 * The order matters: a change made before the app is open would be part of its first load and
 * prove nothing.
 */
import { memberOf, newId } from '../../service/world/world';
import { onPhones } from '../phoneJourney';

const PRIYA = 'priya@hoshino.example';
const MINUTE = 60_000;

onPhones(
  'a notification leads into a space that the member was let into since the start',
  async (phone, service) => {
    const { control, world } = service;
    await phone.openAs(PRIYA, '/space_world/dashboard/engage');
    await phone.expectHome(PRIYA);
    // The membership is added once home is on the screen, so the app's first view of the member
    // lacks this space and the notification has to lead into it all the same.
    memberOf(world, 'priya', 'org_hoshino')!.spaceMemberships.push({
      spaceId: 'space_tokyo',
      isAdmin: false,
    });
    const customer = {
      spaceId: 'space_tokyo',
      type: 'whatsapp_message',
      name: 'Hana',
      text: 'まだ届きません。',
    };
    const entityId = control.arrive(customer);
    await phone.receiveNotification(
      { spaceId: 'space_tokyo', entityId, entityType: 'conversation' },
      { isTapped: true },
    );
    await phone.expectToSee(customer.text);
    await phone.tap(/previous screen/);
    await phone.expectToSee('Hana');
  },
);

onPhones('whoever returns after an hour finds new colleagues, tags and macros', async (phone, service) => {
  const { control, world } = service;
  const id = control.arrive({
    spaceId: 'space_world',
    type: 'whatsapp_message',
    name: 'Mia',
    text: 'Any news?',
  });
  await phone.openAs(PRIYA, `/space_world/conversations/${id}`);
  await phone.type('Type your message here', 'A moment, please.');

  // 70 minutes take the absence past the hour that the title speaks of, with a draft left in the
  // field.
  await phone.layAside(70 * MINUTE);
  const priya = memberOf(world, 'priya', 'org_hoshino')!;
  // The copy keeps Priya's other member fields, so the name "Ben Archer" expected below has to
  // come from the user id.
  world.members.push({ ...priya, userId: 'ben', userGroups: [] });
  const macro = world.macros.where(({ spaceId }) => spaceId === 'space_world')[0];
  world.macros.add({ ...macro, id: newId('macro'), name: 'Refund' });
  world.tags.push({ ...world.tags[0], id: newId('tag'), path: 'Strike' });
  await phone.takeOut();

  await phone.expectField('Type your message here', 'A moment, please.');
  await phone.tap('Add note');
  await phone.type(/@/, '@Ben');
  await phone.expectToSee('Ben Archer');
  await phone.type(/@/, '');
  await phone.tap('Macros');
  await phone.tap('Refund');
  await phone.longPress('Any news?');
  await phone.tap('Tags');
  await phone.expectToSee('Strike');
});

onPhones('a space that the member was let into is there after a return', async (phone, { world }) => {
  await phone.openAs(PRIYA, '/space_world');
  await phone.expectHome(PRIYA);
  await phone.layAside(MINUTE);
  memberOf(world, 'priya', 'org_hoshino')!.spaceMemberships.push({ spaceId: 'space_tokyo', isAdmin: false });
  await phone.takeOut();
  // The tab bears the name of the space, and leads to the others.
  await phone.longPress(/^World Shop/);
  await phone.expectToSee('東京店');
});
