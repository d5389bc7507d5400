import { useEffect, useState } from 'react';
import { catchError, of } from 'rxjs';
import { isUnavailableApiError } from '@/api/http/ApiError';
import { untilAnswered } from '@/api/http/untilAnswered';
import { type NavigationGuardState, NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { useIntl } from '@/i18n/useIntl';
import { useAppSelector, useStoreRequest } from '@/store/core/hooks';
import { organizationSelectors } from '@/store/workspace/organizations/slice';
import { profilesActions } from '@/store/workspace/profiles/actions';
import { profilesSelectors } from '@/store/workspace/profiles/slice';
import type { ComposeInitializerValue } from './useComposeInitializerResolver';

const { failed, pending, success } = NavigationGuardStateType;

/**
 * A post is edited for its own channel. The list of channels may be older than that one, and is read anew then; without
 * it nothing could be changed, and nobody would know why.
 */
export const useEditedChannel = (resolved: ComposeInitializerValue | undefined): NavigationGuardState => {
  const request = useStoreRequest();
  const { formatMessage } = useIntl();
  const organizationId = useAppSelector(organizationSelectors.currentItemId);
  const channels = useAppSelector(profilesSelectors.publishProfiles);
  const areRead = useAppSelector(profilesSelectors.stateLoaded);
  const [areReadAnew, setReadAnew] = useState(false);
  const post = resolved?.mode === 'postId' ? resolved.value : undefined;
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

  if (isMissing && areReadAnew) {
    return { type: failed, message: formatMessage({ id: 'compose.channelGone' }) };
  }
  return { type: isMissing ? pending : success };
};
