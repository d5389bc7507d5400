import { useMemo, useState } from 'react';
import { useAppSelector } from '@/store/core/hooks';
import { profilesSelectors } from '@/store/workspace/profiles/slice';
import type { ComposePageForm } from './ComposePageForm';
import type { LostChannel } from './ComposePageProvider';
import { useFormValue } from './useComposeField';

/** The chosen channels on which nothing can be published: they need a new sign-in, or were disconnected. */
export const useLostChannels = (form: ComposePageForm): LostChannel[] => {
  const channels = useAppSelector(profilesSelectors.publishProfiles);
  const areRead = useAppSelector(profilesSelectors.stateLoaded);
  const chosen = useFormValue(form, 'socialProfiles');
  const [names] = useState(() => new Map<string, string>());
  return useMemo(() => {
    for (const { id, name } of channels) names.set(id, name);
    if (!areRead) return [];
    const working = new Set(channels.filter(({ isValid }) => isValid).map(({ id }) => id));
    return chosen.filter((id) => !working.has(id)).map((id) => ({ id, name: names.get(id) }));
  }, [areRead, channels, chosen, names]);
};
