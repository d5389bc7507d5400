export type UserStatus = {
  statusEmoji: string;
  statusText: string;
  /** Absent or null: until it is changed. */
  statusExpireAt?: string | null;
};

export const USER_STATUS_INITIAL_VALUE: UserStatus = {
  statusEmoji: '',
  statusText: '',
  statusExpireAt: undefined,
};

export const isStatusValid = (statusExpireAt?: string | null) =>
  !statusExpireAt || Date.now() < Date.parse(statusExpireAt);
