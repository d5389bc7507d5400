import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import {
  type ComposeV2FormValue,
  type ComposeV2MobileReminder,
  findChannel,
  withComposeV2Changes,
} from './value';

type Reminding = {
  isDeliveryTypeNotification?: boolean | null;
  mobileNotifyUsers?: readonly string[] | null;
};

/** Nobody is named while there is no reminder. */
export const toComposeV2MobileReminder = ({
  isDeliveryTypeNotification,
  mobileNotifyUsers,
}: Reminding): ComposeV2MobileReminder => ({
  isDeliveryTypeNotification: !!isDeliveryTypeNotification,
  mobileNotifyUsers: isDeliveryTypeNotification ? [...(mobileNotifyUsers ?? [])] : [],
});

export const getComposeV2MobileReminder = (value: ComposeV2FormValue, profileId: string) =>
  toComposeV2MobileReminder(findChannel(value, profileId)?.mobileReminder ?? {});

/** What several channels show together: a reminder only when each of them has one. */
export const getComposeV2SharedMobileReminder = (
  value: ComposeV2FormValue,
  profileIds: readonly string[],
) => {
  const reminders = profileIds.map((id) => getComposeV2MobileReminder(value, id));
  const [first] = reminders;
  return first && reminders.every(({ isDeliveryTypeNotification }) => isDeliveryTypeNotification)
    ? first
    : toComposeV2MobileReminder({});
};

export const writeComposeV2MobileReminder = (
  value: ComposeV2FormValue,
  profileIds: readonly string[],
  reminder: Reminding,
  previous: Reminding,
): ComposeV2FormValue => {
  const mobileReminder = toComposeV2MobileReminder(reminder);
  if (isDeepEqual(mobileReminder, toComposeV2MobileReminder(previous))) return value;
  const channels = value.channels.map((channel) =>
    profileIds.includes(channel.profileId) ? { ...channel, mobileReminder } : channel,
  );
  return withComposeV2Changes(value, { channels });
};
