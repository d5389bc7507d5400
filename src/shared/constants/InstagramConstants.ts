const GRID_ASPECT_RATIOS = ['portrait', 'square'] as const;
const GRADUATION_STRATEGIES = ['SS_PERFORMANCE', 'MANUAL'] as const;

/** Search with `matchAll`: a global pattern keeps its position between calls of `test` and `exec`. */
export const InstagramConstants = {
  ALLOWED_HASHTAGS: 30,
  ALLOWED_MENTIONS: 10,
  ALLOWED_COLLABORATORS: 5,
  ALLOWED_BRANDED_CONTENT_SPONSORS: 2,
  GRID_ASPECT_RATIOS,
  DEFAULT_ASPECT_RATIO: GRID_ASPECT_RATIOS[0],
  /** How a trial reel becomes a regular one. */
  GRADUATION_STRATEGIES,
  DEFAULT_GRADUATION_STRATEGY: GRADUATION_STRATEGIES[0],
  /** Ends at punctuation, spaces and most symbols; letters of every script and most emoji belong to it. */
  HASHTAG_REGEX: /#[^\p{P}\p{Sm}\p{Sc}\p{Sk}\p{Z}]+/gu,
  USERNAME_REGEX: /([\w](?!.*[.]{2})[\w.]{0,28}[\w])+/g,
  /** A mention anywhere; `USERNAME_REGEX` finds the name in it. */
  USERNAME_WITH_DELIMITER_REGEX: /@([\w](?!.*[.]{2})[\w.]{0,28}[\w])+/g,
} as const;
