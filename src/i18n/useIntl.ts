import { type IntlShape, useIntl as useLibraryIntl } from 'react-intl';
import type { KnownBranches, MessageId, MessageValues, PlainMessageId } from './messageTypes';

interface FormatMessage {
  (message: { id: PlainMessageId }): string;
  <const Id extends MessageId, const Given extends MessageValues<Id>>(
    message: { id: Id },
    values: Given & KnownBranches<Id, Given>,
  ): string;
}

/** Texts, lists, numbers, dates and times in the member's language. */
export type AppIntl = Omit<IntlShape, 'formatMessage' | '$t' | 'messages'> & { formatMessage: FormatMessage };

/** `formatMessage` knows every message id, its arguments and the branches of its selects. */
export const useIntl = useLibraryIntl as () => AppIntl;
