import { CommonConstants } from '@/shared/constants/CommonConstants';

// Browsers bring every formatting service and know the device's zone.

/**
 * At each start the text library asks whether the app's own language is supported, only to warn if it is not. A browser
 * goes through hundreds of languages for the answer, and the first page waits.
 */
const answerAtOnce = (service: Pick<typeof Intl.NumberFormat, 'supportedLocalesOf'>) => {
  const { supportedLocalesOf } = service;
  service.supportedLocalesOf = (locales, options) =>
    CommonConstants.LANGUAGES.some((language) => language === locales)
      ? [locales as string]
      : supportedLocalesOf.call(service, locales, options);
};

answerAtOnce(Intl.NumberFormat);
answerAtOnce(Intl.DateTimeFormat);
