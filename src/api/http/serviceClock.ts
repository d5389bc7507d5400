let aheadMs = 0;

/** Takes the time from an answer. Clocks of phones are wrong by minutes, some by days. */
export const hearServiceTime = (date: unknown) => {
  const time = typeof date === 'string' ? Date.parse(date) : Number.NaN;
  if (!Number.isNaN(time)) aheadMs = time - Date.now();
};

/** The time by the clock of the service, late by as much as its last answer was on the way. */
export const serviceNow = () => new Date(Date.now() + aheadMs);
