import type { AxiosHeaders, AxiosResponse } from 'axios';
import { livedTime } from '@/platform/steadyTime';

interface EarlyRead {
  answer: Promise<AxiosResponse>;
  leaving: AbortController;
}

interface KeptRead {
  read: EarlyRead;
  askedAt: number;
}

/** An answer that nobody asked for in time is old. */
const LONGEST_KEPT_MS = 10_000;

const reads = new Map<string, KeptRead>();

type Question = { url?: string; data?: unknown };

// The same question is answered to each member differently.
const toKey = ({ url, data }: Question, headers: AxiosHeaders) =>
  `${url} ${headers.get('Authorization')} ${JSON.stringify(data)}`;

/** Keeps a read that went out before anybody asked for it. */
export const keepEarlyRead = (question: Question, headers: AxiosHeaders, read: EarlyRead) => {
  const key = toKey(question, headers);
  const kept = { read, askedAt: livedTime() };
  reads.set(key, kept);
  setTimeout(() => reads.get(key) === kept && reads.delete(key), LONGEST_KEPT_MS);
  // Who takes it hears of its failure; nobody else has to.
  read.answer.catch(() => {});
};

/** Hands such a read to the first who asks for the same. Later ones want a fresh answer. */
export const takeEarlyRead = (question: Question, headers: AxiosHeaders) => {
  if (reads.size === 0) return undefined;
  const key = toKey(question, headers);
  const kept = reads.get(key);
  reads.delete(key);
  // The timer sleeps with an Android phone.
  return kept && livedTime() - kept.askedAt < LONGEST_KEPT_MS ? kept.read : undefined;
};

/** For the end of a write: an answer of before would undo the change. */
export const forgetEarlyReads = () => reads.clear();
