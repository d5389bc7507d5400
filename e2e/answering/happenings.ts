import type { Response } from '@playwright/test';
import { expectSoon } from './Screen';
import type { Walk } from './Walk';
import { endUploads } from './writing';

const COLLEAGUE = 'kenji@hoshino.example';
/** Longer than the app waits for the answer to a text. */
const LONG_MS = 130_000;
/** The app asks at least so often for what is new. */
const POLL_MS = 11_000;
const PATIENCE_MS = 5_000;
/** Until news from others have come. */
const NEWS_MS = 3_000;
/** A browser has six connections to one service: as many requests without an answer would end all others. */
const MOST_HELD = 3;

/** By so many hours. Clocks of phones are off, and are put right. */
export const moveClock = async ({ page, screen }: Walk, hours: number) => {
  // A browser measures movements with this clock: one that runs would not end. Phones do not.
  await screen.readMessages();
  await page.clock.setSystemTime(await page.evaluate((span) => Date.now() + span, hours * 3_600_000));
  // The next answer of the service tells the app.
  const isAnswer = (response: Response) => response.request().method() === 'POST';
  const answer = page.waitForResponse(isAnswer, { timeout: PATIENCE_MS }).catch(() => {});
  await screen.pass(POLL_MS);
  await answer;
};

/** Who settles the conversation, or opens it again, while the member writes. */
export const hearOfColleague = async ({ place, places, screen, service }: Walk) => {
  const { id } = place ?? places[2];
  const isOpen = service.world.conversations.get(id)!.state === 'OPEN';
  await service.control.act(COLLEAGUE, `PATCH /v1/conversations/${id}`, {
    state: isOpen ? 'CLOSE' : 'OPEN',
    format: 'detailed',
  });
  await screen.pass(NEWS_MS);
};

export const hearOfCustomer = async ({ places, screen, service }: Walk) => {
  for (const { id } of places) service.control.write(id, { text: 'Are you there?' });
  await screen.pass(NEWS_MS);
};

const hearLateAnswers = async ({ screen, service: { control } }: Walk) => {
  control.release();
  await expectSoon(() => control.waiting).toBe(0);
  await screen.pass(NEWS_MS);
};

/** Longer than the app waits for an answer: from then on the member may send again. */
export const wait = async (walk: Walk) => {
  walk.giveUp('no answer');
  endUploads(walk);
  if (walk.service.control.waiting >= MOST_HELD) await hearLateAnswers(walk);
  // In this order: an answer in between must not tell the app of a time that is still to come.
  await walk.page.clock.fastForward(LONG_MS);
  walk.service.clock.advance(LONG_MS);
};
