/**
 * Where a sheet is between the member and the toolkit, which cannot close a sheet before it has begun to slide in, nor
 * open one while it slides out. What is wished meanwhile waits until it can be done.
 */
export interface SheetLife {
  phase: 'gone' | 'called' | 'open' | 'sentAway' | 'leaving';
  wish?: Order;
}

/** What the toolkit's sheet is told. */
type Order = 'present' | 'dismiss';

/** An order of the sheet's owner, or what the toolkit tells. */
export type SheetEvent = Order | 'slidesIn' | 'slidesOut' | 'isGone';

export const isShown = ({ phase }: SheetLife) => phase === 'open' || phase === 'sentAway';
export const isGoing = ({ phase }: SheetLife) => phase === 'sentAway' || phase === 'leaving';

export const nextLife = (life: SheetLife, event: SheetEvent): { life: SheetLife; tell?: Order } => {
  const { phase, wish } = life;
  switch (event) {
    case 'present':
      if (phase === 'sentAway' || phase === 'leaving') return { life: { phase, wish: 'present' } };
      return { life: { phase: phase === 'gone' ? 'called' : phase }, tell: 'present' };
    case 'dismiss':
      // Told to close while it is closed, it could not be opened again.
      if (phase === 'gone') return { life: { phase } };
      if (phase === 'called' || phase === 'leaving') return { life: { phase, wish: 'dismiss' } };
      return { life: { phase: 'sentAway' }, tell: 'dismiss' };
    case 'slidesIn':
      if (phase === 'open') return { life };
      // The toolkit loses an order to close that comes before the sheet has moved at all: it arrives nevertheless.
      if (phase === 'sentAway') return { life, tell: 'dismiss' };
      // Also when it was caught while it slid out.
      return wish === 'dismiss'
        ? { life: { phase: 'sentAway' }, tell: 'dismiss' }
        : { life: { phase: 'open' } };
    case 'slidesOut':
      return { life: isShown(life) ? { phase: 'leaving', wish } : life };
    case 'isGone':
      return { life: { phase: 'gone', wish } };
  }
};

/** The life of one sheet. What the toolkit draws of it hears of each step from here: what is drawn anew arrives there late. */
export const createSheetLife = () => {
  let latest: SheetLife = { phase: 'gone' };
  let visits = 0;
  const listeners = new Set<() => void>();
  return {
    get latest() {
      return latest;
    },
    /** How often it has come and gone. */
    get visits() {
      return visits;
    },
    /** Answers what the toolkit is to be told. */
    step: (event: SheetEvent) => {
      const { life, tell } = nextLife(latest, event);
      latest = life;
      if (event === 'isGone') visits += 1;
      for (const listener of listeners) listener();
      return tell;
    },
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
};
