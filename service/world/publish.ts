/*
 * Builds the publishing side of the sample world: posts, groups, media, assets and the settings
 * around them, for two spaces. For each space createPublishing lays a calendar around the clock's
 * current time, then adds grouped posts, a story and a thread, all through its inner addPost.
 * Content is drawn from seeded chance, and each post has a row of its own based on its id, so the
 * state of one post doesn't disturb another. Fixed tables further down supply workflows,
 * categories, projects and folders. Posts, projects and assets refer to media, folders and
 * workflows by id, so those ids have to match across the tables.
 */
import type { Clock } from '../clock';
import { NETWORK_BODIES } from '../publish/bodies';
import { Table } from '../table';
import { Chance } from './chance';
import type {
  Approval,
  Asset,
  AssetFolder,
  Category,
  Content,
  Post,
  PostGroup,
  PostState,
  Project,
  RejectionReason,
  Section,
  Workflow,
} from './publishRecords';
import { HOUSE_POSTS } from './talk';
import type { Channel, Icon, Media } from './world';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

const emoji = (text: string): Icon => ({ type: 'emoji', emoji: text });
/**
 * The same object is handed to posts, groups and assets, so a change of visibility should put a
 * new object in its place instead of editing this one.
 */
const everyone = { visibleToAll: true, userOrGroupIds: null };

/**
 * Captions in createAssets take index i % 5 from either language, so each list needs at least five
 * texts.
 */
const MORE_POSTS = {
  en: [
    'Rain outside, genmaicha inside. Which side are you on today?',
    'We are looking for someone who likes people as much as leaves. Two days a week, Bristol.',
    'Matcha shortbread, straight from our kitchen: 100 g butter, 50 g sugar, 150 g flour, one heaped spoon of matcha. 20 minutes at 160 °C.',
    'Thank you for 50,000 cups this year. The kettle has asked for a day off.',
    'Every parcel now travels without plastic. The tins you can send back to us, we fill them again.',
    'Sunday class: whisk your first bowl of matcha. Six seats, tea and sweets included.',
  ],
  ja: [
    '雨の日は、香ばしい玄米茶はいかがですか。',
    '銀座店では、今週末お茶の淹れ方教室を開催します。初めての方もお気軽にどうぞ。',
    '抹茶のクッキー、焼き上がりました。店頭限定、なくなり次第終了です。',
    '包装をすべて紙に変えました。茶缶の詰め替えも承っています。',
    '新入社員のおすすめは、水出しのかぶせ茶。すっきりした甘みです。',
  ],
};

/**
 * One row per space drives both the calendar and the assets. `language` selects the texts and the
 * seed and goes into the post ids, so it must differ between rows. The workflow named in
 * `approval` has to exist in WORKFLOWS.
 */
const SPACES = [
  {
    id: 'space_world',
    language: 'en' as const,
    writers: ['emma', 'oliver', 'priya', 'aiko'],
    approval: { type: 'WORKFLOW', workflow: 'workflow_world' } as Approval,
    reviewers: ['priya', 'aiko'],
  },
  {
    id: 'space_tokyo',
    language: 'ja' as const,
    writers: ['yui', 'haruto', 'kenji', 'sakura'],
    approval: { type: 'WORKFLOW', workflow: 'workflow_tokyo' } as Approval,
    reviewers: ['kenji', 'aiko'],
  },
];

/** What stands in the calendar of the coming weeks besides planned posts, in turn. */
const COMING: PostState[] = [
  'SCHEDULED',
  'SCHEDULED',
  'DRAFT',
  'SCHEDULED',
  'APPROVAL',
  'SCHEDULED',
  'APPROVAL',
];
/** What went wrong or was taken back, now and then, in the past weeks. */
const PAST: PostState[] = [
  'FAILED',
  'REJECTED',
  'RECALLED',
  'RECALLED_FROM_APPROVAL',
  'SENT_VIA_NOTIFICATION',
];

/**
 * Makes 18 items per space whose position fixes their kind: 0 to 14 are photos, 15 a gif, 16 a
 * video, 17 a document. Other code relies on this layout: posts draw photos below 15 and name item
 * 16 as their video, and createAssets repeats the same split.
 */
const createMedias = (origin: string, spaceId: string): Media[] =>
  Array.from({ length: 18 }, (_, i) => {
    const mediaType = i === 15 ? 'gif' : i === 16 ? 'video' : i === 17 ? 'document' : 'photo';
    const still = `${origin}/pictures/${spaceId}-${i}.svg`;
    // Only the video has a file of its own; its preview and thumbnail still use the picture.
    const url = mediaType === 'video' ? `${origin}/films/${i}.webm` : still;
    const types = { gif: 'image/gif', video: 'video/webm', document: 'application/pdf', photo: 'image/jpeg' };
    return {
      id: `media_${spaceId}_${i}`,
      spaceId,
      mediaType,
      name: `tea-${i}`,
      contentType: types[mediaType],
      url,
      previewUrl: still,
      thumbnailUrl: still,
      altText: 'Tea on a wooden table',
      description: '',
      isVideo: mediaType === 'video',
      isGif: mediaType === 'gif',
      isDocument: mediaType === 'document',
      isPhoto: mediaType === 'photo',
    };
  });

export const createPublishing = ({
  origin,
  clock,
  channels,
}: {
  origin: string;
  clock: Clock;
  channels: Channel[];
}) => {
  const now = clock.now();
  const iso = (time: number) => new Date(time).toISOString();
  const posts = new Table<Post>();
  const postGroups = new Table<PostGroup>();
  const medias = SPACES.flatMap(({ id }) => createMedias(origin, id));

  for (const { id: spaceId, language, writers, approval, reviewers } of SPACES) {
    // The groups below read texts[0] to texts[5]. The Japanese list above has five entries, so
    // HOUSE_POSTS has to bring at least one more.
    const texts = [...HOUSE_POSTS[language], ...MORE_POSTS[language]];
    // A channel without `spaceIds` is offered in every space. The check against NETWORK_BODIES
    // must stay, because addPost destructures the entry of the channel's network and would throw
    // if there were none.
    const offered = channels.filter(
      ({ network, spaceIds, isValid }) =>
        network in NETWORK_BODIES && isValid && (!spaceIds || spaceIds.includes(spaceId)),
    );
    const photo = (chance: Chance) => `media_${spaceId}_${chance.below(15)}`;

    // Creates and stores one post and returns what the table gives back. `more` is applied last
    // and can replace any default, such as the type or the name; the draws for replaced fields
    // still take place, so an override doesn't shift the others.
    const addPost = (
      id: string,
      channel: Channel,
      state: PostState,
      time: number,
      more: Partial<Post> = {},
    ) => {
      // How many posts are out, and with insights, depends on the hour: no post may draw from a common row.
      const chance = Chance.of(id);
      const { options, photos, videos, takesLink } = NETWORK_BODIES[channel.network];
      // A network that takes photos gets one photo, one that takes only videos gets the space's
      // video, and any other gets no media. The options key is added only for networks that name
      // one, and only gmbOptions gets content.
      const content: Content = {
        text: chance.pick(texts),
        textEntities: [],
        medias: photos > 0 ? [photo(chance)] : videos > 0 ? [`media_${spaceId}_16`] : [],
        link: takesLink && chance.is(0.15) ? 'https://hoshino.example/shop' : null,
        linkTrackingContext: { urlParams: [], shortenDomain: null },
        ...(options && { [options]: options === 'gmbOptions' ? { topicType: 'STANDARD', cta: null } : {} }),
      };
      const isSent = state === 'SENT' || state === 'SENT_VIA_NOTIFICATION';
      // Drawn for every post, even when its state needs no approval, so that the later picks don't
      // depend on the state.
      const asksUsers = chance.is(0.3);
      // Properties are evaluated in the order written, and the draws for insights come last. A
      // post that turns from scheduled to sent as the clock moves on therefore keeps its text,
      // name, icon and author. Math.min keeps the creation and update times in the past for
      // planned posts: one due next week was updated an hour ago and created two days ago.
      return posts.add({
        id,
        spaceId,
        channelId: channel.id,
        type: 'post',
        content,
        state,
        isDraft: state === 'DRAFT',
        isDeleted: false,
        scheduler: { type: 'SCHEDULED', scheduled: iso(time), additionalTimes: [] },
        deliveryAt: iso(time),
        publishedAt: isSent ? iso(time) : null,
        approval: ['APPROVAL', 'REJECTED', 'RECALLED_FROM_APPROVAL'].includes(state)
          ? asksUsers
            ? { type: 'USERS', users: reviewers }
            : approval
          : { type: 'NONE' },
        approvedBy: [],
        step: 0,
        postGroupId: null,
        name: chance.is(0.4) ? `${content.text.slice(0, 24)}…` : null,
        icon: emoji(chance.pick(['🍵', '🌱', '🫖', '📦', '🎉'])),
        visibility: everyone,
        customFields: {},
        isDeliveryTypeNotification: state === 'SENT_VIA_NOTIFICATION',
        mobileNotifyUsers: [],
        createdBy: chance.pick(writers),
        createdAt: iso(Math.min(now, time) - 2 * DAY),
        updatedAt: iso(Math.min(now, time) - HOUR),
        failure: state === 'FAILED' ? 'The network refused this text.' : undefined,
        insights: isSent
          ? {
              likes: chance.below(900),
              shares: chance.below(60),
              comments: chance.below(90),
              saved: channel.network === 'instagram' ? chance.below(80) : null,
              clicks: chance.below(200),
              impressions: 1000 + chance.below(20_000),
              engagements: chance.below(1500),
              reach: 800 + chance.below(15_000),
              videoViews: null,
            }
          : null,
        ...more,
      });
    };

    // Separate from the row inside addPost, which hides this one. The loop draws the time slot and
    // the channel from it; the photos of the story and the thread continue the same row, so an
    // extra draw in between would change them.
    const chance = new Chance(language === 'en' ? 3 : 5);
    let count = 0;
    // Midnight in UTC, since the remainder is taken from milliseconds since the epoch. The
    // calendar moves forward as a whole when the UTC day changes.
    const midnight = now - (now % DAY);
    // Covers 91 days with five posts each, 455 per space. `count` runs on across days, so (day +
    // 60) * 5 + i gives the number of a post: the first one of today is 300.
    for (let day = -60; day <= 30; day++) {
      for (let i = 0; i < 5; i++, count++) {
        // Slots start at 7, 10, 13, 16 and 19 o'clock UTC, each moved by up to 45 minutes. That is
        // less than the three hours between them, so the posts of a day stay in order.
        const time = midnight + day * DAY + (7 + i * 3) * HOUR + chance.below(4) * 15 * 60_000;
        // Every 17th past post gets an unusual state, taken in turn: count 0 is FAILED, 17
        // REJECTED, 34 RECALLED, and 85 starts over with FAILED.
        const past = count % 17 === 0 ? PAST[(count / 17) % PAST.length] : 'SENT';
        // The clock decides between the two lists. At noon UTC, posts 300 and 301 of today are
        // past, while 302 is still to come and gets COMING[302 % 7], the second entry, SCHEDULED.
        const state = time > now ? COMING[count % COMING.length] : past;
        // Delivery by notification is placed only on these two networks, so at least one such
        // channel has to be on offer for the pick below.
        const networks = state === 'SENT_VIA_NOTIFICATION' ? ['instagram', 'tiktok'] : undefined;
        const channel = chance.pick(offered.filter(({ network }) => !networks || networks.includes(network)));
        addPost(`post_${language}_${count}`, channel, state, time);
      }
    }

    // The same announcement for several channels at once.
    for (let i = 0; i < 6; i++) {
      const id = `group_${language}_${i}`;
      // Groups fall on every second day from the day after tomorrow, at 9:00 UTC, so they lie
      // ahead at any hour and their fixed states fit. The third and the sixth wait for approval.
      const time = midnight + (2 + i * 2) * DAY + 9 * HOUR;
      const state: PostState = i % 3 === 2 ? 'APPROVAL' : 'SCHEDULED';
      // Takes the first three matching channels in the order in which they are offered. At least
      // one must match, because the group copies its content, icon and approval from the first
      // member.
      const members = offered
        .filter(({ network }) => ['facebook', 'instagram', 'linkedin', 'threads', 'tiktok'].includes(network))
        .slice(0, 3)
        .map((channel, index) => addPost(`${id}_${index}`, channel, state, time, { postGroupId: id }));
      const [{ content, approval: asked, icon, updatedAt }] = members;
      // An approval by named users stays on the member posts; the group itself carries either the
      // workflow or none.
      postGroups.add({
        id,
        spaceId,
        name: texts[i].slice(0, 30),
        icon,
        content: { text: content.text, medias: content.medias },
        approval: asked.type === 'USERS' ? { type: 'NONE' } : asked,
        customFields: {},
        visibility: everyone,
        isDeleted: false,
        updatedAt,
      });
    }

    // The assertion holds only while every space has a valid Instagram channel; the same goes for
    // the Twitter channel below. Without one, addPost would fail on reading its network.
    const stories = offered.find(({ network }) => network === 'instagram')!;
    // Shows three kinds of frame: a photo with text and link, a video alone, and a text whose
    // media is still null. Tomorrow at 10:00 UTC is ahead at any hour, so SCHEDULED holds.
    addPost(`story_${language}`, stories, 'SCHEDULED', midnight + DAY + 10 * HOUR, {
      type: 'stories',
      frames: [
        { media: photo(chance), text: texts[0].slice(0, 40), link: 'https://hoshino.example/new' },
        { media: `media_${spaceId}_16`, text: '', link: '' },
        { media: null, text: texts[1].slice(0, 40), link: '' },
      ],
    });
    const threads = offered.find(({ network }) => network === 'twitter')!;
    // Three parts from the first three texts, with a photo on the first part only.
    addPost(`thread_${language}`, threads, 'SCHEDULED', midnight + DAY + 14 * HOUR, {
      type: 'twitterThreads',
      parts: texts
        .slice(0, 3)
        .map((text, index) => ({ text, medias: index === 0 ? [photo(chance)] : [], link: null })),
    });
    if (language === 'en') {
      // An ordinary post with a fixed id, name and author, independent of what is drawn. It uses
      // the Instagram channel found for the story, but keeps the type `post`.
      addPost('post_first_flush', stories, 'SCHEDULED', midnight + 3 * DAY + 9 * HOUR, {
        name: 'First flush',
        createdBy: 'emma',
      });
    }
  }

  // The fixed tables are cloned so that changes to the records of one world don't reach the
  // constants from which the next is built. Reasons need no clone, since each call makes new
  // objects from plain strings. The constants are declared below this function, which works
  // because they are read only when it is called.
  return {
    posts,
    postGroups,
    medias,
    approvalWorkflows: new Table(structuredClone(WORKFLOWS)),
    rejectionReasons: new Table(
      REASONS.map(([id, spaceId, text]): RejectionReason => ({ id, spaceId, text })),
    ),
    categories: new Table(structuredClone(CATEGORIES)),
    projects: new Table(structuredClone(PROJECTS.map(toProject))),
    ...createAssets(now),
  };
};

/**
 * Each space's row in SPACES refers to one active workflow here by id; the inactive one is not
 * used by any created post.
 */
const WORKFLOWS: Workflow[] = [
  {
    id: 'workflow_world',
    organizationId: 'org_hoshino',
    spaceId: 'space_world',
    name: 'Text, then brand',
    isActive: true,
    steps: [
      { id: 'step_text', name: 'Text', approvers: ['priya'] },
      { id: 'step_brand', name: 'Brand', approvers: ['aiko'] },
    ],
  },
  {
    id: 'workflow_old',
    organizationId: 'org_hoshino',
    spaceId: 'space_world',
    name: 'Summer campaign',
    isActive: false,
    steps: [{ id: 'step_summer', name: 'Everything', approvers: ['emma'] }],
  },
  {
    id: 'workflow_tokyo',
    organizationId: 'org_hoshino',
    spaceId: 'space_tokyo',
    name: '店長確認',
    isActive: true,
    steps: [
      { id: 'step_manager', name: '店長', approvers: ['kenji'] },
      { id: 'step_head', name: '本社', approvers: ['aiko'] },
    ],
  },
];

const REASONS: [id: string, spaceId: string, text: string][] = [
  ['reason_typo', 'space_world', 'A typing error'],
  ['reason_tone', 'space_world', 'Does not sound like us'],
  ['reason_picture', 'space_world', 'Another picture, please'],
  ['reason_date', 'space_world', 'Not on this day'],
  ['reason_ja_text', 'space_tokyo', '誤字があります'],
  ['reason_ja_tone', 'space_tokyo', '表現を見直してください'],
  ['reason_ja_picture', 'space_tokyo', '写真を差し替えてください'],
];

/**
 * Crosses three days with the given hours: [9, 17] yields six times, day 1 at 9 and 17, then the
 * same for days 3 and 5. It has to stand above CATEGORIES, which calls it while the module loads.
 */
const category = (
  id: string,
  spaceId: string,
  name: string,
  color: string,
  hours: number[],
  isActive = true,
): Category => ({
  id,
  spaceId,
  name,
  color,
  timezone: spaceId === 'space_tokyo' ? 'Asia/Tokyo' : 'Europe/London',
  isActive,
  times: [1, 3, 5].flatMap((day) => hours.map((hour) => ({ day, hour, minute: 0 }))),
});

const CATEGORIES = [
  category('category_recipes', 'space_world', 'Recipes', 'springgreen', [11]),
  category('category_shop', 'space_world', 'From the shop', 'sandybrown', [9, 17]),
  category('category_summer', 'space_world', 'Summer 2019', 'skyblue', [12], false),
  category('category_tokyo', 'space_tokyo', '店舗だより', 'mediumseagreen', [3]),
  category('category_tokyo_tea', 'space_tokyo', '今週のお茶', 'green', [8]),
];

type SectionRow = [type: string, name: string, icon: string, more?: Partial<Section>];
type ProjectRow = [
  id: string,
  spaceId: string,
  icon: string,
  name: string,
  channels: string[],
  sections: SectionRow[],
];

/**
 * A section's fourth element adds settings that refer to other records, such as folder_harvest in
 * FOLDERS. A null inbox id stands for a section whose inbox has not been picked.
 */
const PROJECTS: ProjectRow[] = [
  [
    'project_spring',
    'space_world',
    '🌱',
    'Spring harvest',
    ['ch_instagram', 'ch_facebook', 'ch_x', 'chgroup_all'],
    [
      ['list', 'All posts', '📋'],
      ['week', 'Week', '🗓️'],
      ['month', 'Month', '📆'],
      ['preview', 'Previews', '👀'],
      ['approval', 'To approve', '✅'],
      ['instagramGrid', 'Grid', '🟪'],
      ['engageInbox', 'Questions about orders', '📦', { engageInbox: { engageInboxId: 'inbox_orders' } }],
      ['assets', 'Pictures', '🖼️', { assets: { folderId: 'folder_harvest', view: 'folders' } }],
      ['updates', 'News', '📣'],
      ['reportDashboard', 'Numbers', '📈'],
    ],
  ],
  [
    'project_bristol',
    'space_world',
    '🫖',
    'Tasting room Bristol',
    ['ch_linkedin', 'ch_facebook'],
    [
      ['month', 'Plan', '📆'],
      ['engageInbox', 'Not chosen yet', '💬', { engageInbox: { engageInboxId: null } }],
    ],
  ],
  [
    'project_ginza',
    'space_tokyo',
    '🏮',
    '銀座店リニューアル',
    ['ch_instagram_jp', 'ch_x_jp'],
    [
      ['week', '週間予定', '🗓️'],
      ['engageInbox', '店舗へのお問い合わせ', '💬', { engageInbox: { engageInboxId: 'inbox_tokyo_shop' } }],
    ],
  ],
];

/**
 * Turns a row into a project. Section ids are made of project and type, as in
 * `project_spring_week`, so a type may occur only once per project. `weight` is the position in
 * the row, which makes the written order the order of the sections.
 */
const toProject = ([id, spaceId, icon, name, dataSources, sections]: ProjectRow): Project => ({
  id,
  spaceId,
  name,
  icon: emoji(icon),
  dataSources,
  sections: sections.map(([type, title, sign, more], weight) => ({
    id: `${id}_${type}`,
    type,
    name: title,
    icon: emoji(sign),
    weight,
    parent: { entityType: 'project' as const, id },
    ...more,
  })),
});

/**
 * The last element names the parent folder by id and is left out at the top level. Weights are
 * counted over the whole list, across spaces, so `folder_tokyo` gets 4.
 */
const FOLDERS: [id: string, spaceId: string, icon: string, name: string, parent?: string][] = [
  ['folder_harvest', 'space_world', '🌱', 'Harvest'],
  ['folder_harvest_people', 'space_world', '🧑‍🌾', 'People', 'folder_harvest'],
  ['folder_harvest_fields', 'space_world', '⛰️', 'Fields', 'folder_harvest'],
  ['folder_shop', 'space_world', '🛍️', 'Shop'],
  ['folder_tokyo', 'space_tokyo', '🏮', '店内'],
];

const createAssets = (now: number) => {
  const assetFolders = new Table<AssetFolder>(
    FOLDERS.map(([id, spaceId, icon, name, parent], weight) => ({
      id,
      spaceId,
      name,
      icon: emoji(icon),
      parent: parent ?? null,
      weight,
    })),
  );
  const assets = new Table<Asset>(
    SPACES.flatMap(({ id: spaceId, writers }) => {
      // Null comes first and stands for no folder. With four folders, the first space cycles
      // through five places, and nested folders count like any other; the second space alternates
      // between none and its single folder.
      const folders = [null, ...FOLDERS.filter((row) => row[1] === spaceId).map(([id]) => id)];
      return Array.from({ length: 48 }, (_, i) => {
        // Every eighth asset is a caption without media. It takes precedence over the media kind:
        // number 15 would be the gif but becomes a caption, so the gif first appears at 33, where
        // 33 % 18 is 15 again.
        const isText = i % 8 === 7;
        const media = i % 18;
        // Must follow the layout in createMedias, since the asset points to the media item with
        // this number.
        const kind = media === 15 ? 'gif' : media === 16 ? 'video' : media === 17 ? 'document' : 'photo';
        // Assets get a day older with each number. Archived ones are 15, 31 and 47, which are all
        // captions, because each of them also leaves 7 when divided by 8.
        return {
          id: `asset_${spaceId}_${i}`,
          spaceId,
          type: isText ? 'status' : kind,
          title: isText ? `Caption ${i}` : `Tea ${i}`,
          text: isText ? MORE_POSTS[spaceId === 'space_tokyo' ? 'ja' : 'en'][i % 5] : '',
          mediaId: isText ? null : `media_${spaceId}_${media}`,
          folderId: folders[i % folders.length],
          visibility: everyone,
          isArchived: i % 16 === 15,
          tags: [],
          createdAt: new Date(now - i * DAY).toISOString(),
          createdBy: writers[i % writers.length],
          fileSize: 200_000 + i * 1000,
          usageCount: i % 5,
        };
      });
    }),
  );
  return { assets, assetFolders };
};
