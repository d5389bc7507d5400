import { of, throwError } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { type MediaRead, readMedias } from './readMedias';

const refuse = (status: number) =>
  throwError(() => Object.assign(new ApiError(new Error('No')), { httpStatusCode: status }));

it('tells at once which media are gone, and later those that could not be read at first', () => {
  jest.useFakeTimers();
  const answers: Record<string, ReturnType<typeof refuse>[]> = {
    held: [of({ id: 'held' }) as never],
    gone: [refuse(404)],
    late: [refuse(500), refuse(503), of({ id: 'late' }) as never],
  };
  const told: MediaRead[][] = [];
  const mediaApi = { getById: (id: string) => answers[id]!.shift() as never };
  readMedias(mediaApi, Object.keys(answers), { error: () => {} } as never).subscribe((reads) =>
    told.push(reads),
  );
  expect(told).toMatchObject([[{ media: { id: 'held' } }, { id: 'gone', isGone: true }, { isGone: false }]]);
  jest.advanceTimersByTime(60_000);
  expect(told.slice(1)).toEqual([[{ id: 'late', media: { id: 'late' } }]]);
});
