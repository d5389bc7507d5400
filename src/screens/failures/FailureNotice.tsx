import { type NavigationContainerRef, StackActions } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import type { Failure } from '@/core/drafts/Errands';
import { useErrands, useFailures } from '@/core/drafts/useDraft';
import { useIntl } from '@/i18n/useIntl';
import { useAppSelector } from '@/store/core/hooks';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { FailureCard } from '@/ui/shared/feedback/FailureCard';
import { useSnackbars } from '@/ui/shared/feedback/SnackbarHost';
import type { RootStackParamList } from '../routes';
import { useInterruptedErrands } from './useInterruptedErrands';
import { useUnkeptDrafts } from './useUnkeptDrafts';

interface Props {
  navigation: Pick<NavigationContainerRef<RootStackParamList>, 'dispatch' | 'resetRoot'>;
}

/**
 * Tells what failed on a page that the member has left, one after another, until each was opened or closed. Another space
 * has messages of its own; those of the old one are there again when the member comes back to it. Nobody comes back to a
 * space that is gone: its messages go along.
 */
export const FailureNotice = ({ navigation }: Props) => {
  const { formatMessage } = useIntl();
  const { pin } = useSnackbars();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const spaceIds = useAppSelector(spacesSelectors.ids);
  const areSpacesKnown = useAppSelector(spacesSelectors.stateLoaded);
  const errands = useErrands();
  const all = useFailures();
  useInterruptedErrands();
  useUnkeptDrafts();

  const toldIn = useRef(new WeakMap<Failure, string | undefined>()).current;
  for (const failure of all) if (!toldIn.has(failure)) toldIn.set(failure, spaceId);
  const hasLostSpace = ({ spaceId: home }: Failure) => !!home && areSpacesKnown && !spaceIds.includes(home);
  const [first, ...others] = all.filter(
    (failure) => failure.spaceId === spaceId || toldIn.get(failure) === spaceId || hasLostSpace(failure),
  );

  const open = useCallback(
    ({ id, page, spaceId: home, what }: Failure) => {
      // A page tells its own failures once more. The composer shows the post.
      if (what === 'post') errands.end(id);
      if (home === spaceId) {
        // Whatever is open stays below it, such as a post that is being written.
        navigation.dispatch(StackActions.push(page.name, page.params));
        return;
      }
      const state = { routes: [{ name: 'Dashboard' }, page] };
      navigation.resetRoot({ routes: [{ name: 'SpaceHome', params: { spaceId: home }, state }] });
    },
    [errands, navigation, spaceId],
  );

  const isReachable = !!first?.spaceId && spaceIds.includes(first.spaceId);
  useEffect(() => {
    if (!first) return;
    const { name, what, why } = first;
    pin(
      <FailureCard
        // The next one comes under a finger that means this one.
        key={first.id}
        title={formatMessage({ id: 'failure.title' }, { what, name })}
        why={why}
        moreCount={others.length}
        onOpen={isReachable ? () => open(first) : undefined}
        onClose={() => errands.end(first.id)}
      />,
    );
    return () => pin(null);
  }, [errands, first, formatMessage, isReachable, open, others.length, pin]);

  return null;
};
