/** Decides how a screen reader speaks, how lines break and which shapes Japanese characters take. */
export const setPageLanguage = (language: string) => {
  document.documentElement.lang = language;
};
