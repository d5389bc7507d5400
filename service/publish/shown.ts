import { shownChannel, taggingsOf } from '../inbox/shown';
import { spoken } from '../spoken';
import type { Attachment } from '../world/inboxRecords';
import type { Content, Post, PostGroup } from '../world/publishRecords';
import type { Media, User, World } from '../world/world';
import { pendingApprovers, rightsOf } from './life';

export const mediasOf = (world: World, ids: string[] = []): Media[] =>
  ids.flatMap((id) => world.medias.find((media) => media.id === id) ?? []);

const attachmentOf = ({ id, mediaType, url, previewUrl }: Media): Attachment => ({
  type: mediaType === 'gif' ? 'photo' : mediaType,
  mediaType,
  media: { source: url, imageSrc: previewUrl, previewUrl, mediaId: id },
});

const typeOf = (content: Content, medias: Media[]) => {
  const { twitterOptions, facebookOptions } = content as Record<string, Record<string, unknown> | undefined>;
  if (twitterOptions?.poll) return 'poll';
  if (twitterOptions?.retweetTweet) return 'retweetedTweet';
  if (twitterOptions?.quotedTweet) return 'quotedStatus';
  if (facebookOptions?.isReel) return 'reels';
  if (medias.length > 1) return 'carousel';
  if (medias.length === 1) return medias[0].mediaType;
  return content.link ? 'link' : 'status';
};

/** The card below a post with a link, with what its author wrote in place of the page's own words. */
export const linkCardOf = ({ link, linkSettings }: Content) =>
  link
    ? {
        title: link.replace(/^https?:\/\//, ''),
        description: '',
        medias: [],
        canCustomize: true,
        source: linkSettings ? 'custom' : 'page',
        ...linkSettings,
      }
    : null;

/** The content as the network's readers will have it. */
export const shownContent = (world: World, content: Content) => {
  const medias = mediasOf(world, content.medias);
  const card = linkCardOf(content);
  const cards: Attachment[] =
    card && medias.length === 0
      ? [{ type: 'link', url: content.link ?? '', title: card.title, description: card.description }]
      : [];
  return {
    ...content,
    formattedText: content.text,
    processedText: content.text,
    previewText: content.text,
    type: typeOf(content, medias),
    ...(content.link && { linkSettings: card }),
    medias,
    attachments: [...medias.map(attachmentOf), ...cards],
    links: content.link ? [{ url: content.link }] : [],
  };
};

const person = (world: World, id: string) => {
  const user = world.users.find((one) => one.id === id);
  const group = world.userGroups.find((one) => one.id === id);
  return { id, name: user?.name ?? group?.name ?? id, picture: user?.picture ?? null };
};

const shownApproval = (world: World, post: Post) => {
  const { approval } = post;
  const approvers = pendingApprovers(world, post).map((id) => person(world, id));
  const workflow = approval.type === 'WORKFLOW' ? world.approvalWorkflows.get(approval.workflow) : undefined;
  if (!workflow) return { ...approval, ...(approval.type !== 'NONE' && { approvers }) };
  const steps = workflow.steps.map(({ id, name }, stepNumber) => ({ id, name, stepNumber }));
  const total = workflow.steps[post.step].approvers.length;
  return {
    ...approval,
    approvers,
    workflow: {
      id: workflow.id,
      name: workflow.name,
      stepsCount: steps.length,
      steps,
      currentStep: {
        ...steps[post.step],
        counts: { pending: approvers.length, total },
        approvedBy: post.approvedBy.map((id) => person(world, id)),
      },
    },
  };
};

const LATE = ['SCHEDULED', 'APPROVAL', 'REJECTED', 'RECALLED', 'RECALLED_FROM_APPROVAL'];

export const shownPost = (world: World, me: User, post: Post, now: number) => {
  const {
    frames,
    parts,
    createdBy,
    approvedBy: _approvedBy,
    step: _step,
    failure,
    channelId,
    ...rest
  } = post;
  const channel = world.channels.find(({ id }) => id === channelId)!;
  const { scheduler } = post;
  // In one literal with the fields above, these take twenty times as long. A planner asks for a thousand posts.
  return Object.assign(rest, {
    channel: {
      ...shownChannel(world, channelId),
      externalName: channel.externalName,
      username: channel.username,
    },
    content: shownContent(world, {
      ...post.content,
      ...(frames && { medias: frames.flatMap(({ media }) => media ?? []) }),
    }),
    ...(frames && {
      stories: {
        stories: frames.map((frame) => ({
          ...frame,
          media: mediasOf(world, [frame.media ?? ''])[0] ?? null,
        })),
      },
    }),
    ...(parts && {
      twitterThreads: { posts: parts.map((part) => ({ content: shownContent(world, part) })) },
    }),
    scheduler: {
      ...scheduler,
      ...(scheduler.type === 'CATEGORY' && { category: world.categories.get(scheduler.category ?? '') }),
      deliveryAt: post.deliveryAt,
    },
    // What is to go out at once goes out when it is approved, whenever that is.
    scheduleTimeHasPassed:
      LATE.includes(post.state) &&
      scheduler.type !== 'NOW' &&
      !!post.deliveryAt &&
      Date.parse(post.deliveryAt) < now,
    approval: shownApproval(world, post),
    permission: rightsOf({ world, me }, post),
    tags: taggingsOf(world, post.id).map(({ tagId }) => tagId),
    taggings: taggingsOf(world, post.id),
    watchers: world.entities.get(post.id)?.watchers ?? [],
    actor: { name: person(world, createdBy).name },
    permalink: post.publishedAt ? `https://${channel.network}.example/${post.id}` : null,
    externalId: post.publishedAt ? post.id : null,
    suggestions: [],
    logs: failure ? [{ type: 'FAILED', text: spoken(failure, me.language) }] : [],
  });
};

const ORDER = [
  'APPROVAL',
  'SCHEDULED',
  'QUEUED',
  'FAILED',
  'REJECTED',
  'DRAFT',
  'RECALLED_FROM_APPROVAL',
  'RECALLED',
];

export const postsOfGroup = (world: World, id: string) =>
  world.posts.where(({ postGroupId }) => postGroupId === id);

export const shownGroup = (world: World, me: User, group: PostGroup) => {
  const posts = postsOfGroup(world, group.id);
  const rights = posts.map((post) => rightsOf({ world, me }, post));
  const { organizationId } = world.spaces.find(({ id }) => id === group.spaceId)!;
  const some = (right: keyof (typeof rights)[0]) => rights.some((one) => one[right]);
  const channelIds = [...new Set(posts.map(({ channelId }) => channelId))];
  const { approval } = group;
  return {
    ...group,
    organizationId,
    state: ORDER.find((state) => posts.some((post) => post.state === state)) ?? 'SENT',
    isDraft: posts.some(({ isDraft }) => isDraft),
    canEdit: some('canEdit'),
    canPartialEdit: true,
    canApprove: some('canApprove'),
    canRecall: some('canRecall'),
    canDelete: some('canDelete'),
    approval:
      approval.type === 'WORKFLOW'
        ? { ...approval, workflow: world.approvalWorkflows.get(approval.workflow) }
        : approval,
    content: shownContent(world, group.content),
    channelIds,
    channelCustomizations: channelIds.map((channelId) => {
      const own = posts.filter((post) => post.channelId === channelId);
      const times = own.flatMap(({ deliveryAt }) => deliveryAt ?? []);
      return {
        channelId,
        content: null,
        scheduler: { type: 'SCHEDULED', publishingDates: times },
        posts: own.map(({ id, deliveryAt }) => ({ postId: id, scheduled: deliveryAt })),
      };
    }),
    totalPosts: posts.length,
    taggings: taggingsOf(world, group.id),
  };
};
