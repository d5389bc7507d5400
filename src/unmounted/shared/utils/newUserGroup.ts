import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { UserGroup } from '@/shared/records/userGroup';
import { pageIconRandom } from '@/shared/utils/pageIcon';

export const [DEFAULT_ASSIGNMENT_METHOD] = CommonConstants.ASSIGNMENT_METHODS;

export const USER_GROUP_INITAL_VALUE: Omit<UserGroup, 'id'> = {
  users: [],
  description: undefined,
  assignmentMethod: DEFAULT_ASSIGNMENT_METHOD,
  spaceMemberships: [],
  name: '',
  icon: pageIconRandom(),
};
