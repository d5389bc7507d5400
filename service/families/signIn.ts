import { randomBytes } from 'node:crypto';
import { z } from 'zod';
import type { Clock } from '../clock';
import { found, on, Refusal } from '../contract';
import type { World } from '../world/world';

const userWith = (world: World, mail: string) =>
  world.users.find(({ email }) => email === mail.trim().toLowerCase());

/** Signs a member in without the way through the sign-in page. */
export const openSession = (world: World, mail: string, owesCode = false) => {
  const { id } = found(userWith(world, mail), 'member');
  const session = { token: randomBytes(24).toString('base64url'), userId: id, owesCode };
  world.sessions.push(session);
  world.tokens.push(session.token);
  return session;
};

const LINK_LIFETIME = 600_000;

/** The values of the sign-in link that the member is sent by e-mail. */
export const signInLink = (world: World, clock: Clock, mail: string) => {
  const { id } = found(userWith(world, mail), 'member');
  const expires = String(clock.now() + LINK_LIFETIME);
  return { user: id, expires, hash: `hash-of-${id}`, isMobile: 'true' };
};

const ssoOrganization = (world: World, mail: string) =>
  world.organizations.find(({ ssoDomain }) => ssoDomain && mail.toLowerCase().endsWith(`@${ssoDomain}`));

const signedIn = (token: string) => ({ tokenId: token, login: true, tfaComplete: true });

export const signIn = [
  on(
    'POST /login',
    { access: 'anyone', body: z.strictObject({ mail: z.string(), pass: z.string() }) },
    ({ world, body }) => {
      const user = userWith(world, body.mail);
      if (ssoOrganization(world, body.mail)) {
        throw new Refusal(403, 'Your organization signs in with single sign-on.');
      }
      if (!user || user.password !== body.pass) {
        throw new Refusal(403, 'The e-mail address or the password is not right.');
      }
      const { token } = openSession(world, user.email, user.code !== undefined);
      if (user.code === undefined) return signedIn(token);
      throw new Refusal(403, 'Enter the code of your authenticator app.', {
        type: 'TFARequired',
        login: false,
        tokenId: token,
      });
    },
  ),
  on(
    'POST /user_tfa_verify',
    { access: 'pending', body: z.strictObject({ code: z.string() }) },
    ({ world, session, body }) => {
      const user = world.users.find(({ id }) => id === session.userId);
      if (user?.code !== body.code) throw new Refusal(403, 'This code is not right.');
      session.owesCode = false;
      return signedIn(session.token);
    },
  ),
  on(
    'POST /magic_link_login',
    {
      access: 'anyone',
      body: z.strictObject({
        expires: z.string(),
        hash: z.string(),
        isMobile: z.string().optional(),
        user: z.string(),
      }),
    },
    ({ world, clock, body }) => {
      const user = world.users.find(({ id }) => id === body.user);
      if (!user || body.hash !== `hash-of-${user.id}` || Number(body.expires) < clock.now()) {
        throw new Refusal(403, 'This sign-in link is no longer valid.');
      }
      return signedIn(openSession(world, user.email).token);
    },
  ),
  on(
    'POST /sso_url',
    { access: 'anyone', body: z.strictObject({ mail: z.string() }) },
    ({ world, body, origin, appAddress }) => {
      const organization = ssoOrganization(world, body.mail);
      if (!organization) throw new Refusal(404, 'Your organization has no single sign-on.');
      const query = new URLSearchParams({ mail: body.mail, back: appAddress });
      return { ssoUrl: `${origin}/identity-provider?${query}` };
    },
  ),
  on(
    'POST /user_request_magic_link',
    { access: 'anyone', body: z.strictObject({ email: z.string() }) },
    () => ({}),
  ),
  on('POST /password_reset', { access: 'anyone', body: z.strictObject({ mail: z.string() }) }, () => ({})),
  on('POST /logout', { access: 'pending' }, ({ world, session }) => {
    world.sessions = world.sessions.filter(({ token }) => token !== session.token);
    return {};
  }),
];
