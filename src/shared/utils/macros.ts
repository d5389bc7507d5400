import type { Macro } from '@/shared/records/macro';

export const isMacroAvailableForChannel = (
  { availableOn, availableOnChannelIds }: Pick<Macro, 'availableOn' | 'availableOnChannelIds'>,
  channelId?: string,
): boolean => !availableOn || (Boolean(channelId) && availableOnChannelIds?.includes(channelId!) === true);
