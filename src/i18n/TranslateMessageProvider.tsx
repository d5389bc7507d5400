import { type ReactNode, useLayoutEffect, useState } from 'react';
import { IntlProvider } from 'react-intl';
import { setPageLanguage } from '@/platform/pageLanguage';
import { CommonConstants, type Language } from '@/shared/constants/CommonConstants';
import { loadCatalog } from './catalogs/loadCatalog';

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
  return (
    <IntlProvider locale={locale} defaultLocale={CommonConstants.LANGUAGE_DEFAULT} messages={messages}>
      {messages === NO_MESSAGES ? null : children}
    </IntlProvider>
  );
};
