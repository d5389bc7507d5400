/** Phones read the language of an app from the device. */
export const setPageLanguage = (_language: string) => {};
