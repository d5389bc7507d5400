import type { Clock } from '../clock';
import { KINDS, type Kind, NETWORKS, POST_PARTS } from '../networks';
import { Table } from '../table';
import { Chance } from './chance';
import type { Attachment, Contact, Conversation, ConversationState, Inbox, Message } from './inboxRecords';
import { addLongThread, toNote } from './longThread';
import {
  CITIES,
  ENGLISH,
  FIRST_NAMES,
  HOUSE_POSTS,
  JAPANESE,
  LAST_NAMES,
  ODD_NAMES,
  PRODUCTS,
  type Talk,
} from './talk';
import type { Channel, Story } from './world';

const MINUTE = 60_000;
const DAY = 1440 * MINUTE;

/** How far back the open conversations reach: just inside the four weeks that the inbox shows at first. */
const REACH = 27 * DAY;

type Language = 'en' | 'ja';

const SPACES: {
  id: string;
  language: Language;
  amounts: Record<ConversationState, number>;
  members: string[];
  inboxes: string[];
}[] = [
  {
    id: 'space_world',
    language: 'en',
    amounts: { OPEN: 1999, CLOSE: 260, SNOOZED: 140 },
    members: ['aiko', 'emma', 'oliver', 'priya', 'mia', 'group_support'],
    inboxes: ['inbox_orders', 'inbox_wholesale', 'inbox_social'],
  },
  {
    id: 'space_tokyo',
    language: 'ja',
    amounts: { OPEN: 320, CLOSE: 90, SNOOZED: 40 },
    members: ['aiko', 'kenji', 'yui', 'haruto', 'sakura', 'group_approvers'],
    inboxes: ['inbox_tokyo_orders', 'inbox_tokyo_shop'],
  },
];

/** What people say in conversations of each type. */
const talksOf = (talks: Talk[]) =>
  Object.fromEntries(
    Object.entries(KINDS).map(([type, { family, network }]) => {
      const fitting = talks.filter(({ families }) => families.includes(family));
      const own = fitting.filter((talk) => talk.network === network);
      return [type, own.length > 0 ? own : fitting.filter((talk) => !talk.network)];
    }),
  );

const TALKS = { en: talksOf(ENGLISH), ja: talksOf(JAPANESE) };

/** Types that come more often than others. */
const FREQUENT = ['fb_pm', 'ig_comment', 'ig_dm', 'fb_comment', 'tw_mention', 'gmb_review', 'line_message'];

const NOTES = {
  en: [
    'Stock says it leaves on Thursday. {emma}, can you tell them?',
    'Regular customer since 2019, please be generous.',
    'I have called the carrier: the parcel is in the next van.',
  ],
  ja: [
    '{yui} さん、在庫を確認してもらえますか？',
    '常連のお客様です。丁寧にお願いします。',
    '倉庫に連絡済みです。明日発送できます。',
  ],
};

type Setting = {
  origin: string;
  clock: Clock;
  channels: Channel[];
  actorOf: (userId: string) => Story['actor'];
};

/** The conversations of both spaces, made by rule. */
const makeInbox = ({ origin, clock, channels, actorOf }: Setting): Inbox => {
  const inbox: Inbox = {
    conversations: new Table<Conversation>(),
    messages: new Table<Message>(),
    contacts: new Table<Contact>(),
    entities: [],
  };
  const now = clock.now();
  const iso = (time: number) => new Date(time).toISOString();
  const picture = (name: string): Attachment => {
    const url = `${origin}/pictures/${name}.svg`;
    return { type: 'photo', mediaType: 'photo', media: { source: url, imageSrc: url, previewUrl: url } };
  };

  for (const { id: spaceId, language, amounts, members, inboxes } of SPACES) {
    const chance = new Chance(language === 'en' ? 7 : 11);
    const offered = channels.filter(({ spaceIds }) => !spaceIds || spaceIds.includes(spaceId));
    const channelsOf = Object.fromEntries(
      Object.keys(NETWORKS).map((name) => [name, offered.filter(({ network }) => network === name)]),
    );
    const types = Object.keys(KINDS).filter(
      (type) =>
        KINDS[type].family === 'find' || offered.some(({ network }) => network === KINDS[type].network),
    );
    const draws = [...types, ...types, ...FREQUENT.flatMap((type) => Array(4).fill(type))].filter((type) =>
      types.includes(type),
    );

    const addContact = (index: number, speaks: Language, network: string, channel?: Channel) => {
      const [first, last] = [chance.pick(FIRST_NAMES[speaks]), chance.pick(LAST_NAMES[speaks])];
      const plain = speaks === 'ja' ? `${last} ${first}` : `${first} ${last}`;
      const name = index % 61 === 60 ? ODD_NAMES[Math.floor(index / 61) % ODD_NAMES.length] : plain;
      const id = `contact_${language}_${index}`;
      const externalId = `${network}_${index}`;
      const association = channel && {
        id: `association_${language}_${index}`,
        channelId: channel.id,
        externalId,
        network,
        canBan: !!NETWORKS[network].canBan,
        canFollow: network === 'twitter',
        isBanned: false,
      };
      return inbox.contacts.add({
        id,
        spaceId,
        name,
        email: index % 3 === 0 ? `customer${index}@mail.example` : '',
        phone: index % 4 === 0 ? `+44 20 7946 0${String(100 + (index % 900))}` : '',
        picture: index % 5 === 4 ? null : `${origin}/faces/${id}.svg`,
        profiles: [
          {
            externalId,
            network,
            username: `tea_${index}`,
            channelAssociations: association ? [association] : [],
          },
        ],
        customFields: {},
      });
    };

    const regulars = new Map<string, Contact[]>();
    let lately: Talk[] = [];
    const posts = new Map<string, Message[]>();
    const postOf = (channel: Channel) => {
      if (!posts.has(channel.id)) {
        const { part } = POST_PARTS[channel.network];
        const written = HOUSE_POSTS[language].map((text, index) =>
          inbox.messages.add({
            id: `house_${channel.id}_${language}_${index}`,
            spaceId,
            type: part,
            part,
            channelId: channel.id,
            conversationIds: [],
            createdAt: iso(now - REACH - index * 3 * DAY),
            userId: members[index % (members.length - 1)],
            text,
            attachments: [
              part.endsWith('video')
                ? { type: 'video', mediaType: 'video', media: { source: `${origin}/films/${index}.webm` } }
                : picture(`post-${index}`),
            ],
            isCommentEnabled: true,
          }),
        );
        posts.set(channel.id, written);
      }
      return chance.pick(posts.get(channel.id)!);
    };

    const addConversation = (index: number, state: ConversationState, age: number) => {
      const type = chance.pick(draws);
      const kind: Kind = KINDS[type];
      const channel = kind.family === 'find' ? undefined : chance.pick(channelsOf[kind.network]);
      const speaks: Language = chance.is(0.88) ? language : language === 'en' ? 'ja' : 'en';
      const choice = TALKS[speaks][type];
      const fresh = choice.filter((talk) => !lately.includes(talk));
      const talk = chance.pick(fresh.length > 0 ? fresh : choice);
      lately = [...lately.slice(-12), talk];
      // Some customers come back.
      const place = `${channel?.id} ${speaks}`;
      const known = regulars.get(place) ?? [];
      const contact =
        known.length > 0 && chance.is(0.25)
          ? chance.pick(known)
          : addContact(index, speaks, kind.network, channel);
      if (!known.includes(contact)) regulars.set(place, [...known.slice(-20), contact]);
      const words: Record<string, string> = {
        product: chance.pick(PRODUCTS[speaks]),
        city: chance.pick(CITIES[speaks]),
        number: String(40_000 + index * 7),
        first: contact.name.split(' ')[speaks === 'ja' ? 1 : 0] || (speaks === 'ja' ? 'お客' : 'there'),
        last: contact.name.split(' ')[speaks === 'ja' ? 0 : 1] || (speaks === 'ja' ? 'お客' : 'Smith'),
        friend: chance.pick(FIRST_NAMES[speaks]).toLowerCase(),
      };
      const fill = (text: string) => text.replace(/\{(\w+)\}/g, (_whole, word: string) => words[word]);

      // An open conversation mostly waits for the house, a closed one has been answered.
      const isAnswered = state === 'CLOSE' || chance.is(0.2);
      const most = talk.lines.length;
      const wanted = 1 + chance.below(most);
      const length =
        wanted % 2 === (isAnswered ? 0 : 1) ? wanted : wanted > 1 ? wanted - 1 : Math.min(2, most);

      const id = `conversation_${language}_${index}`;
      const updatedAt = now - age;
      const post = kind.family === 'comment' && channel ? postOf(channel) : undefined;
      const messages: Message[] = [];
      for (let line = 0; line < length; line++) {
        const isOurs = line % 2 === 1;
        const parent = kind.family === 'comment' ? (line === 0 ? post : messages[0]) : undefined;
        messages.push({
          id: `${id}_m${line}`,
          spaceId,
          type,
          part: kind.part,
          channelId: channel?.id,
          conversationIds: [id],
          createdAt: iso(updatedAt - (length - 1 - line) * (7 + (index % 50)) * MINUTE),
          contactId: isOurs ? undefined : contact.id,
          userId: isOurs ? chance.pick(members.slice(0, -1)) : undefined,
          text: fill(talk.lines[line]),
          title: line === 0 && talk.title ? fill(talk.title) : undefined,
          starRating: line === 0 && kind.network !== 'facebook' ? talk.stars : undefined,
          recommendation:
            line === 0 && talk.stars && kind.network === 'facebook'
              ? talk.stars > 2
                ? 'positive'
                : 'negative'
              : undefined,
          attachments: talk.picture && line === 2 ? [picture(`parcel-${index % 9}`)] : undefined,
          parentId: parent?.id,
          postId: post?.id,
          sentiment: isOurs ? undefined : talk.sentiment,
          isCommentEnabled: true,
        });
      }
      const friend =
        index % 19 === 5 && ['comment', 'mention'].includes(kind.family)
          ? addContact(10_000 + index, speaks, kind.network, channel)
          : undefined;
      if (friend) {
        const text = speaks === 'en' ? 'I would like to know that too!' : '私も気になっています！';
        messages.push({
          ...messages[0],
          id: `${id}_friend`,
          // After the last line, which came at the same moment.
          createdAt: iso(updatedAt + 1),
          contactId: friend.id,
          text,
        });
      }
      const last = messages[messages.length - 1];
      const waiting = last.userId ? null : last.createdAt;
      const replies = messages.filter(({ userId }) => userId);
      for (const message of messages) inbox.messages.add(message);
      inbox.conversations.add({
        id,
        spaceId,
        type,
        channelId: channel?.id,
        contactIds: [contact.id, ...(friend ? [friend.id] : [])],
        messageIds: messages.map((message) => message.id),
        state,
        snoozedUntil: state === 'SNOOZED' ? iso(now + (1 + (index % 20)) * DAY) : null,
        isPriority: chance.is(0.06),
        assignedTo: chance.is(0.25) ? chance.pick(members) : null,
        engageInboxId: chance.pick(inboxes),
        sentiment: talk.sentiment,
        title: talk.title ? fill(talk.title) : null,
        keyword:
          kind.family === 'find' || type === 'tw_keyword'
            ? language === 'en'
              ? 'Hoshino Tea'
              : '星野茶舗'
            : undefined,
        hasAnotherOwner: type === 'fb_pm' && index % 7 === 3,
        createdAt: messages[0].createdAt,
        updatedAt: iso(updatedAt),
        lastRepliedAt: replies.at(-1)?.createdAt ?? null,
        waitingSince: waiting,
        readBy: new Set(chance.is(age > 2 * DAY ? 0.85 : 0.3) ? members : []),
        customFields: {},
      });
      if (index % 9 === 4) {
        const writer = members[(index + 1) % (members.length - 1)];
        const text = NOTES[language][index % NOTES[language].length];
        inbox.entities.push({
          id,
          entityType: 'conversation',
          spaceId,
          taggings: [],
          watchers: [members[index % (members.length - 1)]],
          stories: [toNote(id, actorOf(writer), iso(updatedAt + MINUTE), text)],
        });
      }
    };

    let index = 0;
    for (const state of ['OPEN', 'CLOSE', 'SNOOZED'] as const) {
      for (let i = 0; i < amounts[state]; i++, index++) {
        // Most are fresh: the last days hold far more than the first.
        const share = (i + 0.5) / amounts[state];
        addConversation(index, state, (2 + 3 * i) * MINUTE + Math.round(share ** 2.2 * (REACH - 6 * DAY)));
      }
    }
  }
  addLongThread(inbox, { origin, now, actorOf });
  return inbox;
};

const TIME = /^\d{4}-\d\d-\d\dT/;

type Start = { origin: string; now: number };

/** Copies records, with their addresses and times as they are at another start. */
const createMove = (from: Start, to: Start) => {
  const move = (value: unknown): unknown => {
    if (typeof value === 'string') {
      if (TIME.test(value)) return new Date(Date.parse(value) + to.now - from.now).toISOString();
      return value.startsWith(from.origin) ? to.origin + value.slice(from.origin.length) : value;
    }
    if (typeof value !== 'object' || value === null) return value;
    if (Array.isArray(value)) return value.map(move);
    if (value instanceof Set) return new Set(value);
    const copy: Record<string, unknown> = { ...value };
    for (const key in copy) copy[key] = move(copy[key]);
    return copy;
  };
  return move as <T>(record: T) => T;
};

let first: (Start & { inbox: Inbox }) | undefined;

/**
 * The same conversations at each start, seen from that moment. Thousands of records take long to make: a process does it
 * once, and each world copies what it is asked for.
 */
export const createInbox = (setting: Setting): Inbox => {
  const start = { origin: setting.origin, now: setting.clock.now() };
  first ??= { ...start, inbox: makeInbox(setting) };
  const move = createMove(first, start);
  const { conversations, messages, contacts, entities } = first.inbox;
  return {
    conversations: conversations.toCopy(move),
    messages: messages.toCopy(move),
    contacts: contacts.toCopy(move),
    entities: entities.map(move),
  };
};
