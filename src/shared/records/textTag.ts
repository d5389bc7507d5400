/** A tagged range of a text. `offset` and `length` count Unicode code points. */
export type TextTag = {
  offset?: number;
  length: number;
  text?: string;
  displayText?: string;
  link?: string;
};
