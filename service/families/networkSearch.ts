import { z } from 'zod';
import { found, on, type Visit } from '../contract';
import { canHaveSponsor } from '../publish/optionRules';
import { CITIES, FIRST_NAMES, LAST_NAMES } from '../world/talk';
import { openSpace } from './spaces';

/** What the networks themselves find: places, people, pages, boards, playlists. */

const q = z.strictObject({ q: z.string() });
const fits = (text: string, query: string) => text.toLowerCase().includes(query.toLowerCase());

const places = (query: string) =>
  [...CITIES.en, ...CITIES.ja]
    .filter((city) => fits(city, query))
    .map((name) => ({ id: `place_${name}`, name, singleLineLocation: `${name}, Hoshino Tea` }));

const PEOPLE = FIRST_NAMES.en.map((first, index) => {
  const last = LAST_NAMES.en[index % LAST_NAMES.en.length];
  return { id: `person_${index}`, name: `${first} ${last}`, username: `${first}.${last}`.toLowerCase() };
});

const people = (query: string) => PEOPLE.filter(({ name, username }) => fits(`${name} ${username}`, query));

const openChannel = ({ world, params }: Pick<Visit, 'world' | 'params'>, network: string) =>
  found(
    world.channels.find((channel) => channel.id === params.channelId && channel.network === network),
    'channel',
  );

const locationSearch = (network: string, shape: z.ZodType<{ q: string }> = q) =>
  on(
    `GET /v1/spaces/:spaceId/${network}_location_search`,
    { query: shape },
    ({ world, me, params, query }) => {
      openSpace(world, me, params.spaceId);
      return { data: places(query.q) };
    },
  );

const named = (names: string[]) => names.map((name, index) => ({ id: String(index + 1), name }));

export const networkSearch = [
  locationSearch('facebook'),
  locationSearch('threads'),
  locationSearch('tiktok', z.looseObject({ q: z.string() })),
  on('GET /v1/spaces/:spaceId/twitter_geo_search', { query: q }, ({ world, me, params, query }) => {
    openSpace(world, me, params.spaceId);
    return places(query.q);
  }),
  on('GET /v1/spaces/:spaceId/twitter_user_search', { query: q }, ({ world, me, params, query }) => {
    openSpace(world, me, params.spaceId);
    return { data: people(query.q) };
  }),
  on(
    'GET /v1/spaces/:spaceId/facebook_page_search',
    { query: q.extend({ hasLocation: z.enum(['true', 'false']) }) },
    ({ world, me, params, query, origin }) => {
      openSpace(world, me, params.spaceId);
      return {
        data: CITIES.en
          .map((city) => `Tea friends ${city}`)
          .filter((name) => fits(name, query.q))
          .map((name) => ({ id: name, name, picture: `${origin}/pictures/${encodeURIComponent(name)}.svg` })),
      };
    },
  ),
  on('GET /v1/facebook/:channelId/profile', {}, (visit) => {
    const channel = openChannel(visit, 'facebook');
    return { name: channel.name, is_eligible_for_branded_content: canHaveSponsor(channel) };
  }),
  on('GET /v1/channels/:channelId/instagram_branded_content_sponsors_search', { query: q }, (visit) => {
    openChannel(visit, 'instagram');
    return {
      data: people(visit.query.q).map(({ id, username }) => ({
        id,
        username,
        profilePicture: `${visit.origin}/faces/${id}.svg`,
      })),
    };
  }),
  on('GET /v1/youtube/:channelId/video_categories', {}, (visit) => {
    openChannel(visit, 'youtube');
    return { data: named(['Food & drink', 'How-to & style', 'People & blogs', 'Travel']) };
  }),
  on('GET /v1/youtube/:channelId/playlists', {}, (visit) => {
    openChannel(visit, 'youtube');
    return { data: named(['How to brew', 'In the fields', 'Ceramics']) };
  }),
  on('GET /v1/pinterest/:channelId/boards', {}, (visit) => {
    openChannel(visit, 'pinterest');
    return {
      data: ['Tea tables', 'Recipes', 'Ceramics'].map((name, index) => ({
        id: `${visit.params.channelId}_board_${index}`,
        name,
        description: '',
      })),
    };
  }),
];
