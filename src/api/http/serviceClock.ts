// On the way for longer, as when the phone slept, an answer says nothing about the present.
const LONGEST_WAY_MS = 20_000;

let aheadMs = 0;

/** Takes the time from an answer to what was asked then. Clocks of phones are wrong by minutes, some by days. */
export const hearServiceTime = (date: unknown, askedAt: number) => {
  const time = typeof date === 'string' ? Date.parse(date) : Number.NaN;
  const wayMs = Date.now() - askedAt;
  if (!Number.isNaN(time) && wayMs >= 0 && wayMs <= LONGEST_WAY_MS) aheadMs = time - Date.now();
};

/** The time by the clock of the service, late by as much as its last answer was on the way. */
export const serviceNow = () => new Date(Date.now() + aheadMs);
