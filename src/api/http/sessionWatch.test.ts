import { AxiosError, AxiosHeaders } from 'axios';
import { createSessionWatch } from './sessionWatch';

const END = {
  answered: { isAnswered: true },
  lost: {},
  'refused (401)': { type: 'Unauthorized' },
  'refused for want of a code': { type: 'TFARequired' },
};
type Step = ['me' | 'spaces', 'sent' | keyof typeof END];

const refuse = (path: string, data: { type: string }) => {
  const config = {
    url: `https://api.d.example/v1/${path}`,
    headers: new AxiosHeaders({ Authorization: 'Bearer a' }),
  };
  const response = { status: 401, data, config, headers: {}, statusText: '' };
  return { refusal: new AxiosError('No', '', config, {}, response) };
};

/** After which steps the session was ended. */
const walk = (steps: Step[]) => {
  const ends: number[] = [];
  let now = 0;
  const watch = createSessionWatch('a', () => ends.push(now));
  const running: Record<string, ReturnType<typeof watch>> = {};
  for (const [path, what] of steps) {
    now++;
    if (what === 'sent') running[path] = watch(`https://api.d.example/v1/${path}`);
    else {
      const end = END[what];
      running[path].onEnded('type' in end ? refuse(path, end) : end);
    }
  }
  return ends;
};

const START: Step[] = [
  ['me', 'sent'],
  ['spaces', 'sent'],
];

it.each<[string, Step[], number[]]>([
  [
    'a refusal alone',
    [
      ['spaces', 'sent'],
      ['spaces', 'refused (401)'],
    ],
    [2],
  ],
  ['the member cannot be read', [...START, ['spaces', 'refused (401)'], ['me', 'lost']], [4]],
  ['the member is refused as well', [...START, ['spaces', 'refused (401)'], ['me', 'refused (401)']], [4]],
  ['a code is due', [...START, ['spaces', 'refused (401)'], ['me', 'refused for want of a code']], []],
  ['a code was due', [...START, ['me', 'refused for want of a code'], ['spaces', 'refused (401)']], []],
  [
    'the session ends after the code',
    [
      ...START,
      ['me', 'refused for want of a code'],
      ['me', 'sent'],
      ['me', 'answered'],
      ['spaces', 'sent'],
      ['spaces', 'refused (401)'],
    ],
    [7],
  ],
  [
    'the session ends while the code is due',
    [...START, ['me', 'refused for want of a code'], ['me', 'sent'], ['me', 'refused (401)']],
    [5],
  ],
])('ends the session once, and never for want of a code: %s', (_why, steps, expected) => {
  expect(walk(steps)).toEqual(expected);
});
