import { watchAbsence } from '@/platform/absence';
import type { Pusher } from './Pusher';

/**
 * Keeps a connection only while somebody looks. Each return begins with a new one, since the old one may have died without
 * a word: every channel is joined anew, and whoever shows something of it catches up. Gives the function that ends this.
 */
export const connectWhileSeen = (client: Pusher) => {
  const absence = watchAbsence({
    onLeave: () => client.disconnect(),
    onReturn: () => {
      client.disconnect();
      client.connect();
    },
  });
  // Also where no timer tells that the member has left.
  client.connection.bind('message', () => {
    if (absence.isAway()) client.disconnect();
  });
  return absence.end;
};
