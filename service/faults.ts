/** What befalls a request instead of its usual answer. */
export type Fault = {
  /** Verb and path as they are sent, "*" for any text: "GET /v1/spaces/*". */
  request: string;
  /** Refuse with this status, and this body. */
  status?: number;
  body?: unknown;
  /** Cut the connection without an answer. */
  drop?: boolean;
  /** Hold the answer back for so many milliseconds, or (true) until `release`. */
  wait?: number | true;
  /** The request takes effect all the same; only its answer is lost, late or wrong. */
  isCarriedOut?: boolean;
  /** Take in the body at so many bytes in a second, as a slow network would. */
  bytesPerSecond?: number;
  /** Cut the connection after so many bytes of the body. */
  cutAfter?: number;
  /** How often; without it until `release`. A read that fails is asked for once more, before the member hears of it. */
  times?: number;
  /** It is lost on its way: the service has never heard of it. */
  isUnheard?: boolean;
};
