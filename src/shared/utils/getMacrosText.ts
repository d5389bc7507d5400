import type { Macro } from '@/shared/records/macro';

/** A macro's text for the person it is meant for. A name that is not known leaves nothing behind. */
export const getMacrosText = (
  { body }: Pick<Macro, 'body'>,
  participant?: { name?: string | null } | null,
): string => {
  const name = participant?.name ?? '';
  const [firstName = '', lastName = ''] = name.split(' ');
  const values: Record<string, string> = { name, first_name: firstName, last_name: lastName };
  // In one pass: a name may itself look like a placeholder.
  return (body ?? '').replace(/\{\{(name|first_name|last_name)\}\}/g, (_found, key: string) => values[key]!);
};
