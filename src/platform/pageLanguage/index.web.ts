/** Decides how a screen reader speaks, how lines break and which shapes Japanese characters take. */
export const setPageLanguage = (language: string) => {
  document.documentElement.lang = language;
  // Japanese has no blanks: a browser breaks it anywhere unless it looks for words.
  document.documentElement.style.setProperty('word-break', 'auto-phrase');
};
