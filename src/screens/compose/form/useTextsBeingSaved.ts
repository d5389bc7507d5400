import { useCallback, useSyncExternalStore } from 'react';
import { distinctUntilChanged, map, merge, startWith, switchMap } from 'rxjs';
import { drafts } from '@/core/drafts/drafts';
import { getComposeMediaIds } from '@/shared/compose/startValue';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import type { ComposePageForm } from './ComposePageForm';

/** How many media of the post have a text on its way to the service: published before, they would lack it. */
export const useTextsBeingSaved = (form: ComposePageForm) => {
  const watch = useCallback(
    (onChange: () => void) => {
      const watching = form.changed$
        .pipe(
          startWith(undefined),
          map(() => getComposeMediaIds(form.value)),
          distinctUntilChanged<string[]>(isDeepEqual),
          switchMap((ids) => merge(...ids.map((id) => drafts.textsOf(id).changed$))),
        )
        .subscribe(onChange);
      return () => watching.unsubscribe();
    },
    [form],
  );
  return useSyncExternalStore(
    watch,
    () => getComposeMediaIds(form.value).filter((id) => drafts.textsOf(id).isSaving).length,
  );
};
