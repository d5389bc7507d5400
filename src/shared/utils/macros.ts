import type { Macro } from '@/shared/records/macro';

type Lookup<Item> = Readonly<Record<string, Item | undefined>>;

export const isMacroAvailableForChannel = (
  { availableOn, availableOnChannelIds }: Pick<Macro, 'availableOn' | 'availableOnChannelIds'>,
  channelId?: string,
): boolean => !availableOn || (Boolean(channelId) && availableOnChannelIds?.includes(channelId!) === true);

/** The channels and groups to which a macro is limited; the second lookup is asked first. */
export const resolveMacroAvailableOn = <First, Second>(
  { availableOn }: Pick<Macro, 'availableOn'>,
  first: Lookup<First>,
  second: Lookup<Second>,
): (First | Second)[] | null =>
  availableOn
    ? availableOn.flatMap((id) => {
        const found = second[id] ?? first[id];
        return found === undefined ? [] : [found];
      })
    : null;

/** What is missing before a macro can be saved. */
export const manageMacroFormValidator = ({
  name,
  body,
  actions,
}: Pick<Macro, 'name' | 'body' | 'actions'>) => {
  if (!name) return { nameRequired: true };
  return body || actions?.length ? null : { bodyOrActionsRequired: true };
};
