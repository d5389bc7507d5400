/** Services take no more than 8 KB for one header. */
const LONGEST_TOKEN = 8_000;

/** Whether a request can carry the token in its header, which holds single bytes and no control characters. */
export const isSendableToken = (token: string) =>
  token.length <= LONGEST_TOKEN && /^[\x20-\x7e\x80-\xff]+$/.test(token);
