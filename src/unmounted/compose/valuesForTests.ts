import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import type { ComposeV2Channel, ComposeV2Content, ComposeV2FormValue } from './value';

/** Whoever changes it throws. */
export const frozen = <T>(value: T): T => {
  if (Array.isArray(value) || isPlainRecord(value)) {
    for (const inner of Object.values(value)) frozen(inner);
    Object.freeze(value);
  }
  return value;
};

export const NOW = '2027-03-01T12:00:00.000Z';
export const SOON = '2027-03-02T12:00:00.000Z';
export const LATER = '2027-03-03T12:00:00.000Z';
export const PAST = '2027-02-01T12:00:00.000Z';

export const content = (more: Partial<ComposeV2Content> = {}): ComposeV2Content => ({
  text: 'Hello',
  mediaIds: [],
  ...more,
});

export const channel = (profileId: string, more: Partial<ComposeV2Channel> = {}): ComposeV2Channel => ({
  profileId,
  content: null,
  scheduler: { type: 'NOW', publishingDates: [], category: null },
  ...more,
});

export const value = (
  channels: (string | ComposeV2Channel)[] = [],
  more: Partial<ComposeV2FormValue> = {},
): ComposeV2FormValue =>
  frozen({
    globalContent: content(),
    channels: channels.map((one) => (typeof one === 'string' ? channel(one) : one)),
    metadata: {},
    ...more,
  });

export const planned = (...publishingDates: string[]) => ({
  scheduler: { type: 'SCHEDULED' as const, publishingDates, category: null },
});
