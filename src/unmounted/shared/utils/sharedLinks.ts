import type { SharedLink, SharedLinkType } from '@/shared/records/sharedLink';
import { guessTimezone } from '@/shared/utils/dateTexts';
import { type ConfigType, type Dayjs, dayjs } from '@/shared/utils/dayjs';

export const SHARED_LINK_TITLE_MAX_LENGTH = 64;
export const SHARED_LINK_DESCRIPTION_MAX_LENGTH = 256;
export const SHARED_LINKS_PROJECT_MAX_COUNT = 20;
/** A link to a post or to a group never lives longer. */
export const PUBLISH_POST_SHARED_LINK_AUTO_EXPIRY_DAYS = 60;

const ICONS: Readonly<Record<SharedLinkType, string>> = {
  reportDashboard: 'report',
  publishCalendar: 'date-range',
  publishPost: 'publish',
  postGroup: 'group-post',
  project: 'publish',
  channelManage: 'user',
};

const isKnownType = (type: string): type is SharedLinkType => Object.hasOwn(ICONS, type);

export const getSharedLinkIcon = ({ type }: { type: string }): string =>
  isKnownType(type) ? ICONS[type] : 'link';

export const isAutoExpiringSharedLinkType = (type: string): boolean =>
  type === 'publishPost' || type === 'postGroup';

export const hasSharedLinkExpiry = ({ type, expireAt }: Pick<SharedLink, 'type' | 'expireAt'>): boolean =>
  isAutoExpiringSharedLinkType(type) || typeof expireAt === 'string';

export const getPostSharedLinkAutoExpireAt = (createdAt: ConfigType): Dayjs =>
  dayjs(createdAt).add(PUBLISH_POST_SHARED_LINK_AUTO_EXPIRY_DAYS, 'day');

export const getPostSharedLinkInitialExpireAt = (): string =>
  getPostSharedLinkAutoExpireAt(dayjs()).toISOString();

/** When a link to a post ends: at its own time, but no later than all such links do. */
export const getPostSharedLinkExpireAt = ({
  createdAt,
  expireAt,
}: Pick<SharedLink, 'createdAt' | 'expireAt'>): Dayjs => {
  const latest = getPostSharedLinkAutoExpireAt(createdAt);
  return expireAt && !dayjs(expireAt).isAfter(latest) ? dayjs(expireAt) : latest;
};

export const isSharedLinkExpired = (link: Pick<SharedLink, 'type' | 'createdAt' | 'expireAt'>): boolean => {
  if (isAutoExpiringSharedLinkType(link.type)) return !getPostSharedLinkExpireAt(link).isAfter(dayjs());
  return Boolean(link.expireAt) && !dayjs(link.expireAt).isAfter(dayjs());
};

/** Moves the decimal point in the written number: a product would bring in digits that were never there. */
const shiftPoint = (value: number, digits: number) => {
  const [mantissa, exponent = '0'] = String(value).split('e');
  return Number(`${mantissa}e${Number(exponent) + digits}`);
};

export const bytesToDecimalMb = (bytes: number): number => bytes / 1_000_000;

export const decimalMbToBytes = (megabytes: number): number => Math.round(shiftPoint(megabytes, 6));

/** What is left of an allowance after so many bytes came back, or went for a negative count. */
export const adjustMbByBytes = (megabytes: number, bytes: number): number =>
  shiftPoint(decimalMbToBytes(megabytes + bytesToDecimalMb(bytes)), -6);

const createBlocks = () => ({
  reportDashboard: { dateRange: null } as NonNullable<SharedLink['reportDashboard']>,
  publishCalendar: { dateRange: null, dataSources: [], filters: [], calendars: [] } as NonNullable<
    SharedLink['publishCalendar']
  >,
  project: { dateRange: null, sections: null, upload: { allowed: false, maxMb: null } } as NonNullable<
    SharedLink['project']
  >,
  channelManage: { channels: [], allowedSocialNetworks: [] } as NonNullable<SharedLink['channelManage']>,
});

type Blocks = ReturnType<typeof createBlocks>;
type Fields = Omit<SharedLink, keyof Blocks | 'id'> & { id?: string };

/** As it is stored and sent: with the one block of its type. */
type SharedLinkOuterValue = Fields & { [Block in keyof Blocks]?: Blocks[Block] | null };
/** As its form edits it: with every block, null for those of other types. */
type SharedLinkInnerValue = Fields & { [Block in keyof Blocks]: Blocks[Block] | null };

const createPage = () => ({ attributes: { title: '', description: '' } });

export const SHARED_LINKS_INITIAL_INNER_VALUE: SharedLinkInnerValue = {
  expireAt: null,
  page: createPage(),
  type: 'reportDashboard',
  authzRequired: false,
  ...createBlocks(),
};

export const sharedLinkReportDashboardInitialValue = (
  timezone: string = guessTimezone(),
): SharedLinkOuterValue => ({
  type: 'reportDashboard',
  expireAt: null,
  page: createPage(),
  reportDashboard: {
    dateRange: {
      comparisonPeriod: true,
      timezone,
      dateOption: 'last30days',
      locked: false,
      comparisonDateOption: null,
    },
  },
  authzRequired: false,
});

export const SHARED_LINKS_PUBLISH_CALENDAR_INITIAL_VALUE: SharedLinkOuterValue = {
  type: 'publishCalendar',
  expireAt: null,
  page: createPage(),
  publishCalendar: createBlocks().publishCalendar,
  authzRequired: false,
};

export const SHARED_LINKS_PROJECT_INITIAL_VALUE: SharedLinkOuterValue = {
  type: 'project',
  expireAt: null,
  page: createPage(),
  project: { ...createBlocks().project, dateRange: { dateOption: 'next7days', locked: false } },
  authzRequired: false,
};

export const SHARED_LINKS_CHANNEL_MANAGE_INITIAL_VALUE: SharedLinkOuterValue = {
  type: 'channelManage',
  expireAt: null,
  page: createPage(),
  channelManage: createBlocks().channelManage,
  authzRequired: true,
};

const createPostLink = (type: 'publishPost' | 'postGroup'): SharedLinkOuterValue => ({
  type,
  expireAt: getPostSharedLinkInitialExpireAt(),
  page: createPage(),
  authzRequired: false,
});

export const getPostSharedLinkInitialValue = () => createPostLink('publishPost');
export const getPostGroupSharedLinkInitialValue = () => createPostLink('postGroup');

/** The fields that every link has, and the block of its type. */
const split = (link: SharedLinkOuterValue) => {
  const { reportDashboard, publishCalendar, project, channelManage, ...fields } = link;
  const blocks: Partial<Blocks> = createBlocks();
  const type = link.type as keyof Blocks;
  return { fields, block: type in blocks ? { [type]: link[type] ?? blocks[type] } : {} };
};

/** None for a type that this version does not know. */
export const sharedLinkFormOuterToInner = (link: SharedLinkOuterValue): SharedLinkInnerValue | undefined => {
  if (!isKnownType(link.type)) return undefined;
  const { fields, block } = split(link);
  return {
    ...fields,
    reportDashboard: null,
    publishCalendar: null,
    project: null,
    channelManage: null,
    ...block,
  };
};

/** None for a type that this version does not know. */
export const sharedLinkFormInnerToOuter = (
  link: SharedLinkOuterValue = SHARED_LINKS_INITIAL_INNER_VALUE,
): SharedLinkOuterValue | undefined => {
  if (!isKnownType(link.type)) return undefined;
  const { fields, block } = split(link);
  return { ...fields, ...block };
};
