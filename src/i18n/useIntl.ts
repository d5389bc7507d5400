import { useContext } from 'react';
import { createIntl, IntlContext, type IntlShape } from 'react-intl';
import { loadCatalog } from './catalogs/loadCatalog';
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

let english: IntlShape | undefined;

/** For what stands below no provider of texts. */
const getEnglish = () => {
  english ??= createIntl({ locale: 'en', messages: loadCatalog('en') as never });
  return english;
};

/** `formatMessage` knows every message id, its arguments and the branches of its selects. */
export const useIntl = () => (useContext(IntlContext) ?? getEnglish()) as unknown as AppIntl;
