/** Search with `matchAll`: a global pattern keeps its position between calls of `test` and `exec`. */
export const BlueskyConstants = {
  /** A handle that ends the text. */
  USERNAME_REGEX: /[a-zA-Z0-9]([a-zA-Z0-9-]{0,16}[a-zA-Z0-9])?\.[a-zA-Z0-9]{0,63}(\.[a-zA-Z]{2,63})?$/g,
  /** A mention anywhere; its first group is the handle. */
  USERNAME_WITH_DELIMITER_REGEX:
    /@([a-zA-Z0-9]([a-zA-Z0-9-]{0,16}[a-zA-Z0-9])?\.[a-zA-Z0-9]{0,63}(\.[a-zA-Z]{2,63})?)/g,
} as const;
