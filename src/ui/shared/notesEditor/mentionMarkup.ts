import type { Member } from '@/shared/records/member';
import type { UserGroup } from '@/shared/records/userGroup';
import { getUserOrGroupProps, type UserOrGroup } from '@/shared/utils/usersAndGroups';

export const TRIGGER_MENTION = '@';

/** A mention as notes are stored and sent. */
export type NoteMention = `{${string}}`;
/** A mention as the text field takes it, with its name. */
export type InputMention = `{${typeof TRIGGER_MENTION}}[${string}](${string})`;

export const NOTES_MENTION_REGEX = /\{(?<id>[^{}]*)\}/g;

export const MENTION_INPUT_REGEX = /\{(?<trigger>[^{}]+)\}\[(?<name>.+?)\]\((?<id>.+?)\)/g;

export interface MentionCandidates {
  users?: readonly Member[];
  groups?: readonly UserGroup[];
}

const NO_WIDTH = '\u200b';

/** Only what would end the name too early in the markup is changed; who has no name goes by the id. */
export const toMentionName = ({ name, id }: { name?: string; id: string }) =>
  (name || id).replace(/[\r\n\u2028\u2029]+/g, ' ').replaceAll('](', `]${NO_WIDTH}(`);

export const userOrGroupToMentionPart = (item: UserOrGroup): InputMention => {
  const props = getUserOrGroupProps(item);
  return `{${TRIGGER_MENTION}}[${toMentionName(props)}](${props.id})`;
};

export const userOrGroupToNotePart = (item: UserOrGroup): NoteMention => `{${getUserOrGroupProps(item).id}}`;

/** Stored form to input form. Braces round anything but a known id stay as they are. */
export const notesToMention = (
  text: string | null | undefined,
  { users = [], groups = [] }: MentionCandidates,
) => {
  if (!text) return '';
  const wanted = new Set(text.match(NOTES_MENTION_REGEX));
  if (wanted.size === 0) return text;
  const known = new Map<string, UserOrGroup>();
  for (const item of [...users, ...groups]) {
    const part = userOrGroupToNotePart(item);
    if (wanted.has(part) && !known.has(part)) known.set(part, item);
  }
  return text.replace(NOTES_MENTION_REGEX, (part) => {
    const item = known.get(part);
    return item ? userOrGroupToMentionPart(item) : part;
  });
};

/** Input form to stored form. */
export const mentionToNote = (text: string | null | undefined) =>
  (text ?? '').replace(MENTION_INPUT_REGEX, (...found) => `{${found.at(-1).id}}`);
