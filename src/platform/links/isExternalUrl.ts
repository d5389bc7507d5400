/** The web, mail and telephone. Any other scheme could start apps, or sign-in links of our own. */
export const isExternalUrl = (url: string | undefined | null): url is string =>
  !!url && /^(https?:\/\/|mailto:|tel:)/i.test(url);
