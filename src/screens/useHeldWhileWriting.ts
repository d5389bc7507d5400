import { useEffect, useRef } from 'react';
import { useIsWriting } from '@/core/drafts/useDraft';
import { type NavigationGuardState, NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { useGuardText } from './useGuardText';

/**
 * Nobody is taken away from a text. When its record goes meanwhile, the member reads why, and has the page as it was until
 * they leave it: what they wrote can be copied, or sent after all if the record comes back. So does whoever waits there for
 * something else (`isInUse`).
 */
export const useHeldWhileWriting = <Item extends object>(
  id: string,
  record: Item | undefined,
  guard: NavigationGuardState,
  isInUse = false,
) => {
  const isWriting = useIsWriting(id);
  const last = useRef(record);
  if (record) last.current = record;
  const held = record ?? (isWriting || isInUse ? last.current : undefined);
  const isGone = !record && !!held && guard.type === NavigationGuardStateType.failed;

  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });
  const text = useGuardText(guard);
  const message = isGone ? text : undefined;
  useEffect(() => {
    if (message) showError(message);
  }, [message, showError]);

  return { held, guard: isGone ? { type: NavigationGuardStateType.success } : guard };
};
