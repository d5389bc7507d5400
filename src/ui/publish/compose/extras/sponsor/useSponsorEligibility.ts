import { useEffect, useRef, useState } from 'react';
import { catchError, concatMap, defer, map, merge, of, Subject, tap } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { FacebookApiService } from '@/api/socialNetworkServices';

type Answers = Readonly<Record<string, boolean>>;

/** Whether each page may publish what others pay for; one without an answer has not been asked about yet. */
export const useSponsorEligibility = (profiles: readonly { id: string }[]): Answers => {
  const facebookApi = useApiService(FacebookApiService);
  const [answers, setAnswers] = useState<Answers>({});
  const known = useRef<Answers>({});
  const [batches] = useState(() => new Subject<readonly { id: string }[]>());

  useEffect(() => {
    const keep = (id: string, isEligible: boolean) => {
      known.current = { ...known.current, [id]: isEligible };
      setAnswers(known.current);
    };
    const ask = (id: string) =>
      facebookApi.getProfilePermission(id).pipe(
        map(Boolean),
        catchError(() => of(false)),
        tap((isEligible) => keep(id, isEligible)),
      );
    const checking = batches
      .pipe(
        concatMap((batch) =>
          defer(() => merge(...batch.filter(({ id }) => !(id in known.current)).map(({ id }) => ask(id)))),
        ),
      )
      .subscribe();
    return () => checking.unsubscribe();
  }, [batches, facebookApi]);
  useEffect(() => batches.next(profiles), [batches, profiles]);
  return answers;
};
