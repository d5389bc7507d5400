import type { z } from 'zod';
import type { Clock } from './clock';
import type { Realtime } from './realtime';
import type { Session, User, World } from './world/world';

export { found, Mistake, Refusal } from './refusals';

export type Verb = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

export type Visit<Body = unknown, Query = unknown> = {
  world: World;
  clock: Clock;
  realtime: Realtime;
  /** The address under which the service was asked, for links in answers. */
  origin: string;
  /** What a link back to the app begins with. */
  appAddress: string;
  session: Session;
  me: User;
  params: Record<string, string>;
  query: Query;
  body: Body;
};

export type Endpoint = {
  verb: Verb;
  path: string;
  body?: z.ZodType;
  query?: z.ZodType;
  /**
   * Whom it answers: a member who is signed in wholly (by default), one who still owes a code, or anyone. A `storage`
   * is another company's: it takes forms, and must not be sent a member's token.
   */
  access: 'member' | 'pending' | 'anyone' | 'storage';
  answer: (visit: Visit<never, never>) => unknown;
};

type Shape<Body, Query> = {
  body?: z.ZodType<Body>;
  query?: z.ZodType<Query>;
  access?: Endpoint['access'];
};

/** One request that the service knows. A body or query that the shape does not name is refused. */
export const on = <Body = undefined, Query = undefined>(
  request: `${Verb} /${string}`,
  shape: Shape<Body, Query>,
  answer: (visit: Visit<Body, Query>) => unknown,
): Endpoint => {
  const [verb, path] = request.split(' ') as [Verb, string];
  return { verb, path, body: shape.body, query: shape.query, access: shape.access ?? 'member', answer };
};
