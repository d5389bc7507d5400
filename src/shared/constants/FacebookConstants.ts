const ALLOWED_AGES = [0, 13, 15, 18, 21, 25] as const;

/** `name` is what the service's search for an audience asks for, `control` where a post keeps the choice. */
const TARGETING_FIELDS = [
  { name: 'interest', control: 'interests' },
  { name: 'country', control: 'countries' },
  { name: 'region', control: 'regions' },
  { name: 'city', control: 'cities' },
  { name: 'zip', control: 'zips' },
] as const;

export const FacebookConstants = {
  VIDEO_CATEGORIES: [
    'BEAUTY_FASHION',
    'BUSINESS',
    'CARS_TRUCKS',
    'COMEDY',
    'CUTE_ANIMALS',
    'ENTERTAINMENT',
    'FAMILY',
    'FOOD_HEALTH',
    'HOME',
    'LIFESTYLE',
    'MUSIC',
    'NEWS',
    'POLITICS',
    'SCIENCE',
    'SPORTS',
    'TECHNOLOGY',
    'VIDEO_GAMING',
    'OTHER',
  ],
  ALLOWED_AGES,
  ALLOWED_MIN_AGE: ALLOWED_AGES[0],
  TARGETING_FIELDS,
  /** In the order in which a post's audience is shown. */
  TARGETING_KEYS: ['ageMin', 'interests', 'countries', 'regions', 'cities', 'zips'],
  SEARCH_FIELDS: TARGETING_FIELDS.map(({ name }) => name),
  ALLOWED_COLLABORATORS: 10,
} as const;
