import { useCallback, useEffect, useMemo, useRef, useState, useSyncExternalStore } from 'react';
import { useCanDeactivatePage } from '@/core/hooks/useCanDeactivatePage';
import { useLogger } from '@/core/logger/logger';
import { useIntl } from '@/i18n/useIntl';
import type { ComposeInitializerValue as ResolvedValue } from '@/shared/compose/initialForm';
import { isDraft } from '@/shared/compose/startValue';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { useAppSelector } from '@/store/core/hooks';
import { profilesSelectors } from '@/store/workspace/profiles/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { SnackbarDuration, useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { useRunningUploads } from '@/ui/shared/mediaUpload/useRunningUploads';
import { ComposePageForm } from './form/ComposePageForm';
import { useFormValue } from './form/useComposeField';
import { useLostChannels } from './form/useLostChannels';
import { toChosenChannels } from './form/usePostBodies';
import { usePostPreviews } from './form/usePostPreviews';
import { usePostUploads } from './form/usePostUploads';
import { useStoredDraft } from './form/useStoredDraft';
import { useTextsBeingSaved } from './form/useTextsBeingSaved';
import { useGoOnAsCopy, useLeaveWhenSent } from './sending/useLeaveWhenSent';
import { useSubmission } from './sending/useSubmission';
import { type ComposeInitializerValue, useComposeRoute } from './start/useComposeInitializerResolver';
import { useComposeLists } from './start/useComposeLists';
import { type StartInSpace, useOpenedValue } from './start/useOpenedValue';

/** Beside the space in which the post was begun. Another host may make the value anew each time the page is drawn. */
const useInSpace = (given: ComposeInitializerValue | ResolvedValue | undefined): StartInSpace | undefined => {
  const currentSpaceId = useAppSelector(spacesSelectors.currentItemId);
  const [spaceId, setSpaceId] = useState(currentSpaceId);
  if (!spaceId && currentSpaceId) setSpaceId(currentSpaceId);
  const latest = useRef<StartInSpace>(undefined);
  const resolved: StartInSpace | undefined =
    given && spaceId ? { type: 'post', spaceId, ...given } : undefined;
  if (!isDeepEqual(latest.current, resolved)) latest.current = resolved;
  return latest.current;
};

/** The chosen channels that can publish, by network. */
const useChosenChannels = (form: ComposePageForm) => {
  const channels = useAppSelector(profilesSelectors.publishProfiles);
  const chosen = useFormValue(form, 'socialProfiles');
  return useMemo(() => toChosenChannels(channels, chosen), [channels, chosen]);
};

/** Whether the member has changed anything, as far as somebody needs to know. */
const useIsChanged = (form: ComposePageForm, isAsked: boolean) => {
  const watch = useCallback(
    (onChange: () => void) => {
      const watching = form.changed$.subscribe(onChange);
      return () => watching.unsubscribe();
    },
    [form],
  );
  return useSyncExternalStore(watch, () => isAsked && form.isChanged);
};

/** Says so when the post that was to be edited or copied could not be read: what opens instead is a new one. */
const useFallbackNotice = (opened: ComposeInitializerValue | undefined) => {
  const { mode } = useComposeRoute();
  const { formatMessage } = useIntl();
  const [, showError] = useSnackbar(formatMessage({ id: 'error.default' }), {
    duration: SnackbarDuration.LONG,
  });
  const isFallback = !!opened && isDraft(opened.mode) && /^(postId|duplicatePost)$/.test(mode);
  useEffect(() => {
    if (isFallback) showError();
  }, [isFallback, showError]);
};

/** The engine of the composer: its one form, and everything that happens to it. */
export const useComposePageHelper = (given: ComposeInitializerValue | ResolvedValue | undefined) => {
  const resolveValue = useInSpace(given);
  const [form] = useState(() => new ComposePageForm());
  useLogger().debug('formState', form.value);
  useComposeLists({ isEditing: useComposeRoute().mode === 'postId' });
  const opened = useOpenedValue(form, resolveValue);
  useFallbackNotice(opened);

  const channels = useChosenChannels(form);
  const edited = opened?.mode === 'postId' ? opened.value : undefined;
  const postId = edited?.id ?? null;
  const isChannelKnown = Object.values(channels).some((ofNetwork) => ofNetwork.length > 0);
  // An edited post keeps its channel, which may not have been read yet.
  const isOpening = !opened || (!!postId && !isChannelKnown);

  const draft = useStoredDraft(form, opened);
  const previews = usePostPreviews(form, channels, opened?.spaceId);
  const { submitting, onSubmit, isSent, isGoingOn } = useSubmission({
    form,
    channels,
    spaceId: opened?.spaceId,
    edited,
    begun: opened?.unsaved?.post,
    draft,
    isReady: !isOpening,
  });
  usePostUploads(form, draft);
  const uploadCount = useRunningUploads(draft.recordId);
  const textCount = useTextsBeingSaved(form);
  // It waits on the device until it is saved.
  const isOnItsWay = !!draft.read && submitting;
  const endsHere = !!resolveValue && !!opened && !draft.isKept && !isSent && !isGoingOn && !isOnItsWay;
  const isChanged = useIsChanged(form, endsHere);
  useCanDeactivatePage(endsHere && (isChanged || uploadCount > 0), () => draft.clear(draft.read?.()));
  useLeaveWhenSent(isSent);
  useGoOnAsCopy(isGoingOn, draft.route);

  return {
    form,
    ...previews,
    submitting,
    onSubmit,
    postId,
    recordId: draft.recordId,
    isOpening,
    uploadCount: uploadCount + textCount,
    lostChannels: useLostChannels(form),
  };
};
