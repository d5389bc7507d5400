/*
 * Runs the app on played phones and checks what depends on the device: notifications, the back
 * button, the network, stored drafts, the keyboard, the language and new windows. Some journeys
 * run on both systems, others on Android or iOS alone where the behaviour belongs to one of them.
 * A test changes the phone or its disk, acts as the member, then reads the screen and the requests
 * that the service received. What the start is to find, such as a session or a held draft, has to
 * be in place before the app is opened.
 */
import { ACCOUNT, PASSWORD } from '../../service/world/demo';
import { expect, onAndroid, onIos, onPhones } from '../phoneJourney';

const EMMA = 'emma@hoshino.example';
/** Initials and name, as a screen reader has them. */
const CURRENT_SPACE = '東京東京店';
const post = { spaceId: 'space_world', entityId: 'post_first_flush', entityType: 'publishPost' };

onPhones(
  'a new phone gets notifications from its first start on, and forgets its member with the app',
  async (phone, service) => {
    // Asks the service anew at each call, so polling it sees registrations that arrive later.
    const registered = () => service.control.requests('POST /fcm_register');
    await phone.open();
    await phone.signIn(ACCOUNT.mail, PASSWORD);
    // The member reads the system's question while the app goes on.
    await phone.expectHome();
    await expect.poll(registered).toHaveLength(1);
    expect(registered()[0].body).toEqual({ token: phone.disk.push.token });
    await phone.receiveNotification(post, { isTapped: true });
    await phone.expectToSee('Scheduled');

    // A restart keeps the session but registers the phone again, which makes two requests. After
    // the reinstall the session is gone and the app asks for a sign-in.
    await phone.restart();
    await phone.expectHome();
    await expect.poll(registered).toHaveLength(2);

    await phone.reinstall();
    await phone.expectSignedOut();
  },
);

onPhones('a notification starts the app at its record, and the way back leads home', async (phone) => {
  // The session is there before the app starts, so the notification can lead to its post without a
  // sign-in between.
  phone.haveSession(ACCOUNT.mail);
  await phone.openByNotification(post);
  await phone.expectToSee('Scheduled');
  // Android goes back with the system's button, iOS with the one on the screen; both have to end
  // at home although the app started at the post.
  if (phone.system === 'android') await phone.goBack();
  else await phone.tap(/previous screen/);
  await phone.expectHome();
});

onAndroid('the back button closes a sheet, then leaves the app', async (phone) => {
  await phone.openAs(EMMA, '/space_tokyo');
  await phone.expectHome(EMMA);
  await phone.openTab(2);
  await phone.tap(CURRENT_SPACE);
  // Going back right after the tap may cost no more than the sheet: "Logout" on the tab below is
  // still there.
  await phone.goBack({ atOnce: true });
  await phone.expectToSee('Logout');
  await phone.expectNotToSee('Select space');
  await phone.tap(CURRENT_SPACE);
  await phone.expectToSee('Select space');
  await phone.goBack();
  await phone.expectNotToSee('Select space');
  // Nothing outside the app has been opened so far. The next step back leaves the tab, and the one
  // after it leaves the app for the phone's home screen.
  expect(phone.opened).toEqual([]);
  await phone.goBack();
  await phone.expectNotToSee('Logout');
  await phone.goBack();
  await expect.poll(() => phone.opened).toEqual(['home']);
});

onPhones('without a network the start says so, and goes on when the network is back', async (phone) => {
  await phone.change({ isOnline: false });
  await phone.openAs(ACCOUNT.mail);
  // The first retry happens without a network and has to end at the same offer; the second comes
  // after the network is back.
  await phone.tap('Try again');
  await phone.expectToSee('Try again');
  await phone.change({ isOnline: true });
  await phone.tap('Try again');
  await phone.expectHome();
});

onPhones(
  'a customer can be answered once the network is back, also when it was gone at first',
  async (phone, service) => {
    service.control.arrive({
      spaceId: 'space_world',
      type: 'whatsapp_message',
      name: 'Mia',
      text: 'Any news?',
    });
    await phone.openAs(ACCOUNT.mail, '/space_world/dashboard/engage');
    await phone.expectToSee('Mia');
    // The list is loaded but the conversation is not, so the reply options are asked for without a
    // network and fail.
    await phone.change({ isOnline: false });
    await phone.tap('Mia');
    await phone.expectToSee(/couldn.t load the reply options/);
    await phone.pass(70_000);
    // Nobody taps anything from here on: the app itself has to load the options and take the
    // message away.
    await phone.change({ isOnline: true });
    await phone.expectField('Type your message here', '');
    await phone.expectNotToSee(/couldn.t load the reply options/);
  },
);

onPhones(
  'a draft that the phone tells late comes into the field, or waits beside newer words',
  async (phone, service) => {
    const FIELD = 'Type your message here';
    const [mia, robin] = ['Mia', 'Robin'].map((name) =>
      service.control.arrive({ spaceId: 'space_world', type: 'whatsapp_message', name, text: 'Any news?' }),
    );
    // Holds the functions that let each stored draft be read. A promise runs its executor at once,
    // so they are in the order of the loop: tell[0] is Mia's, tell[1] Robin's.
    const tell: (() => void)[] = [];
    for (const id of [mia, robin]) {
      phone.disk.values.set(`${id}/reply`, JSON.stringify({ text: 'It is on its way.' }));
      // The draft is on the disk already, but reading it waits for this promise, as on a slow
      // phone.
      phone.disk.holds.set(`${id}/reply`, new Promise<void>((resolve) => tell.push(resolve)));
    }
    phone.haveSession(ACCOUNT.mail);
    await phone.open('/space_world/dashboard/engage');
    await phone.tap('Mia');
    await phone.expectField(FIELD, '');
    // The field has the focus and is empty when the draft comes, so the text may go straight in,
    // and the keyboard has to stay.
    await phone.touchField(FIELD);
    tell[0]();
    await phone.expectField(FIELD, 'It is on its way.');
    // The member can write on.
    await phone.expectAboveKeyboard(FIELD);

    await phone.tap(/previous screen/);
    await phone.tap('Robin');
    // One typed letter is enough to keep the late draft out of the field. It is offered instead,
    // and "Add it" puts the stored words first, then a line break, then the newer "H".
    await phone.type(FIELD, 'H');
    tell[1]();
    await phone.tap('Add it');
    await phone.expectField(FIELD, 'It is on its way.\nH');
    await phone.expectNotToSee('Add it');
  },
);

onPhones('notifications that were refused arrive once the phone allows them', async (phone, { control }) => {
  phone.belongings.mayNotify = false;
  await phone.openAs(ACCOUNT.mail);
  await phone.expectHome();
  await phone.pass(30_000);
  expect(control.requests('POST /fcm_register')).toHaveLength(0);
  // In the settings of the phone, which takes moments.
  await phone.change({ isInFront: false });
  phone.belongings.mayNotify = true;
  await phone.change({ isInFront: true });
  await phone.pass(5_000);
  await expect.poll(() => control.requests('POST /fcm_register')).toHaveLength(1);
  // A second return to the front must not register the phone again, so the count stays at one.
  await phone.change({ isInFront: false });
  await phone.change({ isInFront: true });
  await phone.pass(5_000);
  expect(control.requests('POST /fcm_register')).toHaveLength(1);
});

onPhones(
  'a change whose connection breaks reaches the service once, and is taken back',
  async (phone, service) => {
    await phone.openAs(EMMA, '/space_tokyo');
    await phone.openTab(2);
    await phone.tap(CURRENT_SPACE);
    // The connection breaks on the change itself, so the app cannot know whether it was carried
    // out.
    service.control.fault({ request: 'PUT /v1/spaces/space_world', drop: true });
    await phone.swipe('World Shop', -140);
    await phone.tap('Favorite');
    await expect.poll(() => service.control.requests('PUT *')).toHaveLength(1);
    await phone.expectNotToSee('Favorite spaces');
    // Counted again after the screen has gone back, to catch a repeat sent in the meantime.
    expect(service.control.requests('PUT *')).toHaveLength(1);
  },
);

onPhones(
  'what was typed stays when the phone turns dark, or the field is off for a while',
  async (phone, service) => {
    await phone.open();
    await phone.type('Email', 'aiko@hoshino');
    // The page for a forgotten password takes over what was typed into the sign-in form.
    await phone.tap('Forgot password?');
    await phone.expectField('Email', 'aiko@hoshino');
    await phone.type('Email', ACCOUNT.mail);
    await phone.change({ isDark: true });
    await phone.expectField('Email', ACCOUNT.mail);

    await phone.touchField('Email');
    await phone.type('Email', 'emma@hoshino.example');
    // The answer is held first and fails after the release, so there is a while in which the form
    // waits. The address has to outlast it, and the error has to be readable above the keyboard.
    service.control.fault({ request: 'POST /password_reset', wait: true, status: 500 });
    await phone.tap('Send reset instructions');
    await expect.poll(() => service.control.requests('POST /password_reset')).toHaveLength(1);
    service.control.release();
    await phone.expectAboveKeyboard('Something went wrong.');
    await phone.expectField('Email', 'emma@hoshino.example');
  },
);

onIos('a Japanese member hears in Japanese which tab they are at', async (phone) => {
  await phone.change({ language: 'ja-JP' });
  await phone.openAs(ACCOUNT.mail);
  // The label reads "Conversations, tab, first of three", so name, role and position all have to
  // be in Japanese.
  await phone.tap('会話、タブ、3個中1個目');
});

onAndroid('the app goes on in the language that the phone is given while it runs', async (phone) => {
  await phone.open();
  await phone.type('Email', 'aiko@hoshino');
  await phone.change({ language: 'ja-JP' });
  // The field is found by its Japanese label, and it still holds the unfinished address from
  // before the change.
  await phone.expectField('メールアドレス', 'aiko@hoshino');
});

onAndroid(
  'a new window of the running app opens what was tapped, and no earlier link again',
  async (phone) => {
    const reply = 'Type your message here';
    const entityId = 'conversation_en_1500';
    await phone.openAs(ACCOUNT.mail, `/space_world/conversations/${entityId}`);
    await phone.type(reply, 'Yes, we');
    // A window without a link opens at home, although the running app was first started with one
    // to a conversation.
    await phone.reopenWindow();
    await phone.expectHome();
    await phone.reopenWindow({ link: 'tallowmere://space_world/posts/post_first_flush' });
    await phone.expectToSee('Scheduled');
    // The later fields replace the post's type and id, so the notification leads to the
    // conversation from the start, where the unsent words have outlived both windows.
    await phone.reopenWindow({ notification: { data: { ...post, entityType: 'conversation', entityId } } });
    await phone.expectField(reply, 'Yes, we');
  },
);
