export { MEMBER_STATUS_COLORS } from '@/shared/constants/MemberConstants';
export * from '@/shared/utils/authorizationLinks';
export * from '@/shared/utils/channelLists';
export * from '@/shared/utils/channelSelectRows';
export { getPrice } from '@/shared/utils/currencies';
export * from '@/shared/utils/spaceSelectList';
export * from '@/shared/utils/userStatus';
export * from '@/shared/utils/usersAndGroups';
export * from '@/shared/utils/visibility';
