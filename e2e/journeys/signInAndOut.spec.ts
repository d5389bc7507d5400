import { channelOf } from '../../service/events';
import { ACCOUNT, PASSWORD } from '../../service/world/demo';
import { expect, test } from '../journey';
import { everywhere, onAndroid, onPhones } from '../phoneJourney';

const EMMA = 'emma@hoshino.example';
const TEXT = "What's on your mind?";

everywhere(
  'a member signs in, gets live updates, stays signed in, and signs out',
  async (member, service) => {
    const listeners = () => service.realtime.present(channelOf('space_world', 'space'));
    await member.open();
    await member.signIn(ACCOUNT.mail, 'not the password');
    await member.expectToSee('The e-mail address or the password is not right.');

    await member.signIn(ACCOUNT.mail, PASSWORD);
    await member.expectHome();
    await member.expectToSee('All conversations');
    await expect.poll(listeners, 'members who get live updates').toEqual(['aiko']);
    await member.pass(60_000);
    expect(listeners()).toEqual(['aiko']);

    // The first rows wait for their folder alone: two answers one after the other, however slow the network.
    const { control } = service;
    // A first page reaches weeks back. Later pages, and looks at what is new, may still be on their way.
    const isFirstPage = ({ before, startDate }: Record<string, unknown>) =>
      !before && Number(startDate) < service.clock.now() / 1_000 - 86_400;
    const listings = () =>
      control
        .requests('POST /v1/spaces/space_world/*/conversations')
        .filter(({ body }) => isFirstPage(body as never)).length;
    const listedBefore = listings();
    control.fault({ request: 'GET /v1/me', wait: true });
    const restarted = member.restart();
    await expect.poll(listings).toBe(listedBefore + 1);
    control.release();
    await restarted;
    await member.expectHome();
    expect(listings()).toBe(listedBefore + 1);
    await expect.poll(listeners).toEqual(['aiko']);

    await member.signOut();
    await member.expectSignedOut();
    await expect.poll(listeners).toEqual([]);
    await member.restart();
    await member.expectSignedOut();
  },
);

everywhere('an e-mailed link signs in', async (member, service) => {
  const link = service.control.signInLink(ACCOUNT.mail);
  await member.open(`/magic_login?${new URLSearchParams(link)}`);
  await member.expectHome();
  expect(service.control.requests('POST /magic_link_login').map(({ body }) => body)).toEqual([link]);
});

onAndroid('an e-mailed link can be opened again after nobody has answered', async (phone, service) => {
  const { control } = service;
  const path = `/magic_login?${new URLSearchParams(control.signInLink(ACCOUNT.mail))}`;
  control.fault({ request: 'POST /magic_link_login', wait: true, isUnheard: true, times: 1 });
  await phone.open(path);
  await phone.expectToSee('Signing in...');
  await phone.pass(31_000);
  await phone.expectNotToSee('Signing in...');

  // The service takes the link, but does not tell whose it is: unsent texts may go with it.
  phone.disk.values.set('LOCAL_DATA_OWNER', '"aiko"');
  phone.disk.values.set('conversation_1/reply', '{"text":"Half a reply"}');
  control.fault({ request: 'GET /v1/me', status: 503, times: 2 });
  await phone.openLink(`tallowmere:/${path}`);
  await phone.expectToSee('Something went wrong.');
  await phone.openLink(`tallowmere:/${path}`);
  await phone.expectHome();
  expect(control.requests('POST /magic_link_login')).toHaveLength(1);
});

onPhones('single sign-on signs in, and hands its last address to nobody', async (phone, service) => {
  const mail = 'ben@lantern.example';
  const toReturn = () => `tallowmere://token_login?tokenId=${service.control.signIn(mail)}`;
  // Somebody else's words do not make it ask: this sign-in was begun here.
  phone.disk.values.set('LOCAL_DATA_OWNER', '"aiko"');
  phone.disk.values.set('conversation_1/reply', '{"text":"Half a reply"}');
  // Nor does a link that arrives while the organization's page is open take its place.
  const openOther = () => phone.openLink(`tallowmere://token_login?tokenId=${service.control.signIn(EMMA)}`);
  phone.browse = async () => {
    await openOther();
    return { type: 'success', url: toReturn() };
  };
  await phone.open('/user/sso-login');
  await phone.type('Email', mail);
  await phone.tap('Log in with SSO');
  if (phone.system === 'android') {
    await openOther();
    await phone.leadOn(toReturn());
  }
  await phone.expectHome(mail);
  expect(phone.opened).toEqual([]);
});

onPhones('a single sign-on that a link has begun costs nobody their texts', async (phone, service) => {
  const mail = 'ben@lantern.example';
  const toReturn = () => `tallowmere://token_login?tokenId=${service.control.signIn(mail)}%20`;
  phone.disk.values.set('LOCAL_DATA_OWNER', '"aiko"');
  phone.disk.values.set('conversation_1/reply', '{"text":"Half a reply"}');
  phone.browse = async () => ({ type: 'success', url: toReturn() });
  await phone.open(`/user/sso-login?mail=${mail}`);
  await phone.tap('Log in with SSO');
  if (phone.system === 'android') await phone.leadOn(toReturn());
  await phone.expectToSee(mail);
  expect(phone.disk.secrets.size).toBe(0);
  await phone.tap('Delete and sign in');
  await phone.expectHome(mail);

  // The token came with a blank at its end. The service forgets it, and tells so to whatever asks first.
  service.control.fault({ request: 'GET /v1/me', wait: true });
  service.control.expireSessions();
  await phone.restart();
  service.control.release();
  await phone.expectSignedOut();
});

onPhones('whoever owes a code and has none at hand can leave', async (phone, service) => {
  phone.haveSession('toru@hoshino.example');
  for (const session of service.world.sessions) session.owesCode = true;
  await phone.open();
  await phone.expectAboveKeyboard('Logout');
  await phone.tap('Logout');
  await phone.expectSignedOut();
  await phone.touchField('Password');
  await phone.expectAboveKeyboard('Login');
});

onPhones(
  'signing out leaves no session and no push registration, but the drafts of the member',
  async (phone, service) => {
    const { secrets, push, values } = phone.disk;
    await phone.open();
    await phone.signIn(ACCOUNT.mail, PASSWORD);
    await phone.expectHome();
    await expect.poll(() => service.control.requests('POST /fcm_register')).toHaveLength(1);
    expect(push.token).toBeDefined();
    values.set('conversation_1/reply', '"Half a reply"');

    await phone.signOut();
    await phone.expectSignedOut();
    await expect.poll(() => [secrets.size, push.token]).toEqual([0, undefined]);

    await phone.signIn(ACCOUNT.mail, PASSWORD);
    await phone.expectHome();
    expect(values.get('conversation_1/reply')).toBe('"Half a reply"');
    await phone.signOut();
    await phone.signIn(EMMA, PASSWORD);
    await phone.expectHome(EMMA);
    await expect.poll(() => values.has('conversation_1/reply')).toBe(false);
  },
);

everywhere('the next member sees no word of the one before', async (member, service) => {
  const { control } = service;
  const FIELD = 'Type your message here';
  const name = 'Uma Reed';
  const warning = `Check your reply to ${name}`;
  const id = control.arrive({ spaceId: 'space_world', type: 'ig_dm', name, text: 'Is the shop open?' });
  const conversation = `/space_world/conversations/${id}`;
  await member.openAs(ACCOUNT.mail, conversation);
  control.fault({ request: 'POST /v1/conversations/*/send', wait: true, status: 500, times: 1 });
  await member.type(FIELD, 'Between the two of us');
  await member.tap('Send now');
  await member.tap('To navigate to previous screen');
  control.release();
  await member.expectToSee(warning);
  control.expireSessions();
  await member.restart();
  await member.expectSignedOut();

  control.fault({ request: 'GET /v1/me', wait: true });
  await member.signIn(EMMA, PASSWORD);
  await member.pass(5_000);
  // Nobody knows yet who it is, and the device still keeps what the member before has left.
  await member.open(conversation);
  await member.expectNotToSee(warning);
  control.release();
  await member.expectField(FIELD, '');
  await member.expectNotToSee(warning);
  await member.type(FIELD, 'It is.');
  await member.pass(1_000);
  await member.open(conversation);
  await member.expectField(FIELD, 'It is.');
});

onPhones(
  'a link to another account signs nobody in before the member lets go of their unsent texts',
  async (phone, { control }) => {
    const { secrets, push } = phone.disk;
    const toEmma = () => `tallowmere://token_login?tokenId=${control.signIn(EMMA)}`;
    const expectNothingKept = () => expect([secrets.size, push.token]).toEqual([0, undefined]);
    const composer = '/space_world/compose';
    await phone.openAs(ACCOUNT.mail, composer);
    await phone.type(TEXT, '新茶 is');
    await phone.pass(1_000);
    control.expireSessions();
    await phone.restart();
    await phone.expectSignedOut();

    await phone.openLink(`tallowmere://magic_login?${new URLSearchParams(control.signInLink(EMMA))}`);
    await phone.expectToSee(EMMA);
    expectNothingKept();
    // The system ends the app while the question is open.
    await phone.restart();
    await phone.expectSignedOut();
    expectNothingKept();

    await phone.openLink(toEmma());
    await phone.expectToSee(EMMA);
    await phone.tap('Cancel');
    await phone.expectNotToSee(EMMA);
    expectNothingKept();
    expect(control.requests('POST /fcm_register').some(({ userId }) => userId === 'emma')).toBe(false);

    await phone.openLink(`tallowmere://token_login?tokenId=${control.signIn(ACCOUNT.mail)}`);
    await phone.expectHome();
    await phone.openLink(`tallowmere:/${composer}`);
    await phone.expectField(TEXT, '新茶 is');
    control.expireSessions();
    await phone.restart();
    await phone.expectSignedOut();

    await phone.openLink(toEmma());
    await phone.tap('Delete and sign in');
    await phone.expectHome(EMMA);
    await phone.openLink(`tallowmere:/${composer}`);
    await phone.expectField(TEXT, '');
  },
);

test('a start works whichever answer comes first', async ({ app, page, service }) => {
  service.control.fault({ request: 'GET /v1/me', wait: true });
  await app.openAs(ACCOUNT.mail);
  await expect.poll(() => service.control.requests('GET /v1/spaces')).not.toHaveLength(0);
  service.control.release();
  await app.expectHome();
  await app.signOut();
  await app.signIn('nora@hoshino.example', ACCOUNT.pass);
  await expect(page.getByText('Need Access')).toBeVisible();
});
