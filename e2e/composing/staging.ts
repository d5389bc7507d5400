import type { Fault } from '../../service/faults';
import type { Fate, Network } from './steps';

/** What both ways of composing at random have before them: `Composing` in the browser, `FormComposing` without one. */

export const CHANNELS: Record<Network, { id: string; row: string; name: string }> = {
  facebook: { id: 'ch_facebook_bristol', row: 'Hoshino Tea Bristol', name: 'Facebook' },
  linkedin: { id: 'ch_linkedin', row: 'Hoshino Tea Co.', name: 'LinkedIn' },
  twitter: { id: 'ch_x_help', row: 'Hoshino Tea Help', name: 'X' },
  threads: { id: 'ch_threads', row: 'Threads', name: 'Threads' },
};
export const NETWORKS = Object.keys(CHANNELS) as Network[];

export const SPACE = 'space_world';
export const STORAGE = 'POST /storage';
export const CREATE = 'POST /v1/spaces/*/publish_posts';
export const HELD = 'POST /v1/spaces/*/publish_posts_query';
/** The only post that is there at the start. */
export const STORED_POST = 'post_first_flush';
/** Longer than the app waits for the answer to a post. */
export const LONG_MS = 130_000;

export const FAULTS: Record<Fate, Omit<Fault, 'request'> | undefined> = {
  arrives: undefined,
  isOffline: { drop: true, isUnheard: true },
  isRefused: { status: 422, body: { title: 'Not today' } },
  isLost: { drop: true },
  isCut: { status: 504, isCarriedOut: true },
  isLate: { wait: true, isCarriedOut: true },
  isUnknown: { status: 504, isCarriedOut: true },
  isBlank: { status: 200, body: {}, isCarriedOut: true },
};

/** The questions before a post goes out, and the button that says yes. */
export const AGREEMENTS: Record<string, string> = {
  'Already sent': 'Send as well',
  'Media are missing': 'Go on without them',
  'Publish post': 'Send now',
};
