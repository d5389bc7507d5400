const POLL_DURATION_OPTIONS = [
  { value: 1, label: '1d' },
  { value: 3, label: '3d' },
  { value: 7, label: '1w' },
  { value: 14, label: '2w' },
] as const;

/** `name` is what the service's search for an audience asks for, `control` where a post keeps the choice. */
const TARGETING_FIELDS = [
  { name: 'industries', control: 'industries' },
  { name: 'seniorities', control: 'seniorities' },
  { name: 'job_functions', control: 'jobFunctions' },
  { name: 'languages', control: 'interfaceLocales' },
  { name: 'geo_locations', control: 'geoLocations' },
] as const;

export const LinkedInConstants = {
  TITLE_MAX_CHARACTERS_COUNT: 100,
  /** Sizes of the companies that a post is meant for. */
  STAFF_COUNT_RANGES: [
    'SIZE_1',
    'SIZE_2_TO_10',
    'SIZE_11_TO_50',
    'SIZE_51_TO_200',
    'SIZE_201_TO_500',
    'SIZE_501_TO_1000',
    'SIZE_1001_TO_5000',
    'SIZE_5001_TO_10000',
    'SIZE_10001_OR_MORE',
  ],
  POLL_QUESTION_MAX_LENGTH: 140,
  /** In days. */
  POLL_DURATION_OPTIONS,
  POLL_DEFAULT_DURATION: POLL_DURATION_OPTIONS[2],
  TARGETING_FIELDS,
  /** In the order in which a post's audience is shown. */
  TARGETING_KEYS: [
    'staffCountRanges',
    'industries',
    'seniorities',
    'jobFunctions',
    'interfaceLocales',
    'geoLocations',
  ],
  SEARCH_FIELDS: TARGETING_FIELDS.map(({ name }) => name),
} as const;
