/*
 * Turns one side of a story's change into a single line of text, with the list of members needed
 * just for the `approvers` field.
 */
import type { Member } from '@/shared/records/member';
import type { StoryChange } from '@/shared/records/story';
import { mapApproversDiffValue } from '@/shared/utils/posts/postStories';

const toText = (value: unknown): string => {
  // Inside a list an absent entry keeps its place: `[1, null, 'a']` reads "1, , a".
  if (value === null || value === undefined) return '';
  return typeof value === 'object' ? JSON.stringify(value) : String(value);
};

/** A value before or after a change, as a member reads it. */
export const getChangeText = (
  value: unknown,
  { fieldName }: Pick<StoryChange, 'fieldName'>,
  users: readonly Member[],
) => {
  if (!Array.isArray(value)) return toText(value);
  return (fieldName === 'approvers' ? mapApproversDiffValue(users, value) : value.map(toText)).join(', ');
};
