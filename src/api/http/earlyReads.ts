import type { AxiosHeaders, AxiosResponse } from 'axios';

interface EarlyRead {
  answer: Promise<AxiosResponse>;
  leaving: AbortController;
}

/** An answer that nobody asked for in time is old. */
const LONGEST_KEPT_MS = 10_000;

const reads = new Map<string, EarlyRead>();

// The same address answers each member differently.
const toKey = (url: string | undefined, headers: AxiosHeaders) => `${url} ${headers.get('Authorization')}`;

/** Keeps a read that went out before anybody asked for it. */
export const keepEarlyRead = (url: string, headers: AxiosHeaders, read: EarlyRead) => {
  const key = toKey(url, headers);
  reads.set(key, read);
  setTimeout(() => reads.get(key) === read && reads.delete(key), LONGEST_KEPT_MS);
  // Who takes it hears of its failure; nobody else has to.
  read.answer.catch(() => {});
};

/** Hands such a read to the first who asks for the same. Later ones want a fresh answer. */
export const takeEarlyRead = (url: string | undefined, headers: AxiosHeaders) => {
  if (reads.size === 0) return undefined;
  const key = toKey(url, headers);
  const read = reads.get(key);
  reads.delete(key);
  return read;
};
