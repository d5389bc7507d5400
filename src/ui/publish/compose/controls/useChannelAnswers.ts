import { useCallback, useEffect, useRef, useState } from 'react';
import { type Observable, Subscription } from 'rxjs';
import { untilAnswered } from '@/api/http/untilAnswered';

type Answers<Answer> = Readonly<Record<string, Answer>>;

/**
 * What a network tells of each channel, and a function that asks about further ones: each once, until there is an answer.
 * `read` has to stay the same.
 */
export const useChannelAnswers = <Answer>(
  read: (id: string) => Observable<Answer>,
): [Answers<Answer>, (channels: readonly { id: string }[]) => void] => {
  const [answers, setAnswers] = useState<Answers<Answer>>({});
  const asked = useRef(new Set<string>()).current;
  const reading = useRef(new Subscription());

  useEffect(() => {
    reading.current = new Subscription();
    return () => {
      reading.current.unsubscribe();
      asked.clear();
    };
  }, [asked]);

  const ask = useCallback(
    (channels: readonly { id: string }[]) => {
      for (const { id } of channels) {
        if (asked.has(id)) continue;
        asked.add(id);
        reading.current.add(
          read(id)
            .pipe(untilAnswered())
            .subscribe((answer) => setAnswers((others) => ({ ...others, [id]: answer }))),
        );
      }
    },
    [asked, read],
  );
  return [answers, ask];
};
