import { useEffect, useMemo, useState } from 'react';
import { catchError, of } from 'rxjs';
import { isUnavailableApiError } from '@/api/http/ApiError';
import { untilAnswered } from '@/api/http/untilAnswered';
import { type NavigationGuardState, NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { useIntl } from '@/i18n/useIntl';
import { useAppSelector, useStoreRequest } from '@/store/core/hooks';
import { organizationSelectors } from '@/store/workspace/organizations/slice';
import { profilesActions } from '@/store/workspace/profiles/actions';
import { profilesSelectors } from '@/store/workspace/profiles/slice';
import { toCopyPlace } from '../sending/unsentDrafts';
import type { ComposeInitializerValue } from './useComposeInitializerResolver';

const { failed, pending, success } = NavigationGuardStateType;

interface EditedChannel extends NavigationGuardState {
  /** What the composer opens; none until the channel of an edited post is known. */
  startValue?: ComposeInitializerValue;
}

/**
 * A post is edited for its own channel. The list of channels may be older than that one, and is read anew then; without
 * it nothing could be changed, and nobody would know why. What the member had changed before the channel went is theirs all
 * the same: it goes on as a copy of the post.
 */
export const useEditedChannel = (resolved: ComposeInitializerValue | undefined): EditedChannel => {
  const request = useStoreRequest();
  const { formatMessage } = useIntl();
  const organizationId = useAppSelector(organizationSelectors.currentItemId);
  const channels = useAppSelector(profilesSelectors.publishProfiles);
  const areRead = useAppSelector(profilesSelectors.stateLoaded);
  const [areReadAnew, setReadAnew] = useState(false);
  const edited = resolved?.mode === 'postId' ? resolved : undefined;
  const post = edited?.value;
  const isListed = !!post && channels.some(({ id }) => id === post.channel?.id);
  // The channel can go while the post is edited: that takes no text away from the member.
  const [wasListed, setListed] = useState(false);
  if (isListed && !wasListed) setListed(true);
  const isMissing = !!post && areRead && !isListed && !wasListed;

  useEffect(() => {
    if (!isMissing || !organizationId) return;
    const reading = request(profilesActions.fetchItems, { organizationId, refetch: true })
      .pipe(
        catchError((error) => {
          if (isUnavailableApiError(error)) return of(undefined);
          throw error;
        }),
        // Without a network nobody knows whether it is gone.
        untilAnswered(),
      )
      .subscribe(() => setReadAnew(true));
    return () => reading.unsubscribe();
  }, [isMissing, organizationId, request]);

  const isGone = isMissing && areReadAnew;
  const copy = useMemo(() => (isGone && edited ? toCopyPlace(edited) : undefined), [edited, isGone]);

  if (copy) return { type: success, startValue: copy };
  if (isGone) return { type: failed, message: formatMessage({ id: 'compose.channelGone' }) };
  const isKnown = !post || isListed || wasListed;
  return { type: isMissing ? pending : success, startValue: isKnown ? resolved : undefined };
};
