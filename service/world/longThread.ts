/*
 * Fills the inbox tables with one long Facebook conversation between a customer and three members,
 * dated backwards from the `now` it is given. The contact is stored first, because the messages
 * and the conversation refer to its id. All messages are then built in an array, oldest first,
 * from which the conversation takes its id list and its dates. A short cycle of sample lines
 * supplies the plain text, and specialEntries overrides the newest customer messages. Last comes
 * an entity under the conversation's id, which carries the team's notes made by toNote.
 */
import type { Attachment, Inbox, Message } from './inboxRecords';
import type { Story } from './workspaceRecords';

const MINUTE = 60_000;
const DAY = 1440 * MINUTE;

/**
 * Serves as the id of the conversation and of its entity, and as the prefix of the message ids, so
 * the three stay linked only while they all use this constant.
 */
export const LONG_THREAD = 'conversation_long';
/**
 * Has to stay even. The last index, 479, is then odd, which makes the newest message one of ours
 * and puts customer messages at odd distances from the end, where the lookup of special entries
 * gets whole indexes.
 */
const MESSAGES = 480;
const NOTES = 20;

/**
 * The id joins the entity with the time in milliseconds, so two notes on one entity need different
 * times, and `createdAt` must be a date that Date.parse can read.
 */
export const toNote = (entity: string, actor: Story['actor'], createdAt: string, text: string): Story => ({
  id: `note_${entity}_${Date.parse(createdAt)}`,
  type: 'commentAdded',
  entity,
  actor,
  createdAt,
  text,
  attachments: [],
  external: false,
  reactions: [],
});

/**
 * Customer and member take turns, starting with the customer. The number of lines must stay even,
 * or the sides would swap on each round through the list.
 */
const CHAT = [
  '今日はありがとうございました。とても楽しかったです。',
  'こちらこそ、ありがとうございました。またぜひお越しください。',
  'Good morning! Is the tasting on Saturday still on?',
  'It is, {first}. We start at eleven and there are two seats left.',
  'Then please keep both for us. My sister is coming along.',
  'They are yours. Do you both take matcha?',
  'She does, I prefer something roasted.',
  'Hojicha it is. See you on Saturday!',
];

/** What a thread can hold besides plain text, newest first: everything that a screen has to draw. */
const specialEntries = (origin: string): Partial<Message>[] => {
  const photo = (name: string): Attachment => {
    const source = `${origin}/pictures/${name}.svg`;
    return { type: 'photo', mediaType: 'photo', media: { source, imageSrc: source, previewUrl: source } };
  };
  const film: Attachment = {
    type: 'video',
    mediaType: 'video',
    media: { source: `${origin}/films/pour.webm`, previewUrl: `${origin}/pictures/pour.svg` },
  };
  // The position decides where an entry lands: index n goes to the customer message 2n + 1 places
  // before the newest, so the photos at index 0 come right before our last answer. A new entry at
  // the top pushes the others further into the past.
  return [
    {
      text: 'Here is how it turned out 😄',
      attachments: [photo('bowl-1'), photo('bowl-2'), photo('bowl-3')],
    },
    { text: 'And the pouring, as you showed us.', attachments: [film] },
    { text: '', attachments: [{ type: 'storyMention', mediaType: 'photo', media: photo('story').media }] },
    {
      text: 'Is this the shop?',
      attachments: [{ type: 'location', location: { address: '12 Quay Street, Bristol' } }],
    },
    {
      text: 'I read about you here: https://news.example/tea-houses',
      attachments: [
        {
          type: 'link',
          url: 'https://news.example/tea-houses',
          title: 'Seven tea houses worth a detour',
          description: 'From Uji to Bristol: where the leaves are fresh and the chairs are comfortable.',
          media: photo('news').media,
        },
      ],
    },
    {
      text: 'The order form, filled in.',
      attachments: [
        {
          type: 'file',
          title: 'order-form.pdf',
          url: `${origin}/pictures/form.svg`,
          media: { source: `${origin}/pictures/form.svg`, contentType: 'application/pdf' },
        },
      ],
    },
    {
      text: 'This was sent by mistake.',
      isDeleted: true,
      deletedBy: { isPurgeRequest: false, reasonCode: 'network_reported_deleted', reasonNote: null },
    },
    {
      text: 'My card number is hidden now, right?',
      deletedBy: {
        isPurgeRequest: true,
        reasonCode: 'pii',
        reasonNote: 'Card details',
        deletedBy: { name: 'Emma Clarke' },
      },
    },
    { text: 'Buy followers at a low price!!!', isHidden: true },
    { text: 'お湯の温度は何度がいいですか？', sentiment: 'NEUTRAL' },
    { text: 'A sticker that this service cannot show.', isUnsupported: true },
    {
      text: 'Sent from the app.',
      metadata: {
        appVersion: '4.2.0',
        orderNumber: '40217',
        deviceMetadata: { osName: 'iOS', osVersion: '18.1' },
      },
    },
    {
      text: 'Wonderful, thank you!',
      likes: ['ch_facebook'],
      reactions: [{ channelId: 'ch_facebook', reactionType: 'LOVE' }],
    },
    { text: 'Nothing came through here.', hasSyncError: true },
  ];
};

/** One conversation that has gone on for a year: 500 entries, with everything that a thread can hold. */
export const addLongThread = (
  { conversations, messages, contacts, entities }: Inbox,
  { origin, now, actorOf }: { origin: string; now: number; actorOf: (userId: string) => Story['actor'] },
) => {
  const iso = (time: number) => new Date(time).toISOString();
  const contact = contacts.add({
    id: 'contact_long',
    spaceId: 'space_world',
    name: 'Amelia Walker',
    email: 'amelia@mail.example',
    phone: '+44 20 7946 0321',
    picture: `${origin}/faces/contact_long.svg`,
    profiles: [
      {
        externalId: 'facebook_long',
        network: 'facebook',
        username: 'amelia.walker',
        channelAssociations: [
          {
            id: 'association_long',
            channelId: 'ch_facebook',
            externalId: 'facebook_long',
            network: 'facebook',
            canBan: true,
            canFollow: false,
            isBanned: false,
          },
        ],
      },
    ],
    customFields: {},
  });
  const special = specialEntries(origin);
  const written: Message[] = [];
  for (let i = 0; i < MESSAGES; i++) {
    const fromEnd = MESSAGES - 1 - i;
    const isOurs = i % 2 === 1;
    // Gives customer messages their special content, counted from the end: with fromEnd 5 the
    // index is 2, the story mention. Past the end of the list the result is undefined, and
    // spreading that below changes nothing.
    const extra = isOurs ? undefined : special[(fromEnd - 1) / 2];
    // The newest 40 messages lie 20 minutes apart and reach back 13 hours. Older ones are 18 hours
    // apart, starting with a gap: fromEnd 39 is 13 hours old, fromEnd 40 is 18 × 0.75 = 13.5 days
    // old, and the first message is about 343 days old. The times must keep rising with `i`, since
    // the array order is taken as the order of the thread.
    const time = now - 3 * MINUTE - (fromEnd < 40 ? fromEnd * 20 * MINUTE : (fromEnd - 22) * 0.75 * DAY);
    // `extra` is spread last so that its text, even an empty one, replaces the sample line. A
    // quote points three messages back, to the other side (m36 quotes m33), while a parent lies
    // two back, on the same side (m28 answers m26). Both conditions first hold well after index 3,
    // so the targets exist. The rejected message, at fromEnd 6, has index 473 and is therefore one
    // of ours.
    written.push({
      id: `${LONG_THREAD}_m${i}`,
      spaceId: 'space_world',
      type: 'fb_pm',
      part: 'fb_message',
      channelId: 'ch_facebook',
      conversationIds: [LONG_THREAD],
      createdAt: iso(time),
      contactId: isOurs ? undefined : contact.id,
      userId: isOurs ? ['emma', 'oliver', 'priya'][i % 3] : undefined,
      text: CHAT[i % CHAT.length].replace('{first}', 'Amelia'),
      quotedId: i % 37 === 36 ? `${LONG_THREAD}_m${i - 3}` : undefined,
      parentId: i % 29 === 28 ? `${LONG_THREAD}_m${i - 2}` : undefined,
      moderation: fromEnd === 6 ? 'REJECTED' : undefined,
      ...extra,
    });
  }
  for (const message of written) messages.add(message);
  const last = written[written.length - 1];
  // The newest message is ours, which is why nobody is waiting and the last reply carries the date
  // of the last message.
  conversations.add({
    id: LONG_THREAD,
    spaceId: 'space_world',
    type: 'fb_pm',
    channelId: 'ch_facebook',
    contactIds: [contact.id],
    messageIds: written.map(({ id }) => id),
    state: 'OPEN',
    snoozedUntil: null,
    isPriority: true,
    assignedTo: 'emma',
    engageInboxId: 'inbox_social',
    sentiment: 'POSITIVE',
    title: null,
    createdAt: written[0].createdAt,
    updatedAt: last.createdAt,
    lastRepliedAt: last.createdAt,
    waitingSince: null,
    readBy: new Set(),
    customFields: {},
  });
  // Notes are created newest first, nine days apart, the oldest about 171 days back, and then
  // reversed so that the stories run oldest first like the messages.
  entities.push({
    id: LONG_THREAD,
    entityType: 'conversation',
    spaceId: 'space_world',
    taggings: [],
    watchers: ['emma'],
    stories: Array.from({ length: NOTES }, (_, i) =>
      toNote(
        LONG_THREAD,
        actorOf(i % 2 ? 'emma' : 'priya'),
        iso(now - 8 * MINUTE - i * 9 * DAY),
        i % 2 ? 'She knows the whole team by name.' : '{emma}, could you keep two seats for her?',
      ),
    ).reverse(),
  });
};
