import type { AssociatedMessage } from '@/shared/records/message';

/** Messages behind a shared link say only whether they came in, and not always who posted them. */
export const sharedLinkThreadMessage = (message: AssociatedMessage): AssociatedMessage => {
  const { isBrandPost, isInbound, parentMessage, postMessage } = message;
  return {
    ...message,
    isBrandPost: isBrandPost ?? (isInbound == null ? undefined : !isInbound),
    ...(parentMessage && { parentMessage: sharedLinkThreadMessage(parentMessage) }),
    ...(postMessage && { postMessage: sharedLinkThreadMessage(postMessage) }),
  };
};

/** The first argument has no meaning; callers pass the conversation there. */
export const sharedLinkParticipantProfiles = <Profile extends object>(
  _ignored: unknown,
  profiles: readonly Profile[],
): Profile[] => profiles.map((profile) => ({ ...profile }));

export const dictionaryToItems = <Item>(dictionary: Readonly<Record<string, Item>>) =>
  Object.values(dictionary).filter(Boolean) as NonNullable<Item>[];
