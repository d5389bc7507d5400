import { type ReactNode, useLayoutEffect, useMemo, useState } from 'react';
import { createIntl, RawIntlProvider } from 'react-intl';
import { setPageLanguage } from '@/platform/pageLanguage';
import { CommonConstants, type Language } from '@/shared/constants/CommonConstants';
import { loadCatalog } from './catalogs/loadCatalog';
import { useChangedTimezone } from './useDeviceTimezone';

type Messages = Record<string, string>;
type Props = { locale: Language; children: ReactNode };

const NO_MESSAGES: Messages = {};

/** Gives every screen below its texts. A change of the language renders the tree anew and keeps its state. */
export const TranslateMessageProvider = ({ locale, children }: Props) => {
  const [messages, setMessages] = useState(NO_MESSAGES);
  // Before anything is painted, so that nobody sees message ids in place of texts.
  useLayoutEffect(() => {
    setMessages(loadCatalog(locale) as Messages);
    setPageLanguage(locale);
  }, [locale]);
  const timezone = useChangedTimezone();
  // biome-ignore lint/correctness/useExhaustiveDependencies: it keeps what writes times, each in the zone of its making
  const intl = useMemo(
    () => createIntl({ locale, defaultLocale: CommonConstants.LANGUAGE_DEFAULT, messages }),
    [locale, messages, timezone],
  );
  return messages === NO_MESSAGES ? null : <RawIntlProvider value={intl}>{children}</RawIntlProvider>;
};
