/** Where an address belongs that a sign-in page leads to: into the web view, to the app itself, or nowhere. */
export const getSsoDestination = (url: string, returnUrl: string) => {
  if (url.toLowerCase().startsWith(returnUrl.toLowerCase())) return 'app';
  return /^(https?:\/\/|about:)/i.test(url) ? 'webView' : 'nowhere';
};
