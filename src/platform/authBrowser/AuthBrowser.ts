export interface AuthBrowser {
  /** Where it is false, the sign-in page belongs into the app's own web view. */
  isAvailable: () => Promise<boolean>;
  /** Shows a sign-in page and waits until it leads to an address that begins with `returnUrl`. */
  open: (url: string, returnUrl: string) => Promise<{ type: string; url?: string }>;
}
