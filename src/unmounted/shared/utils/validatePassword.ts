/** Tells for each rule of a new password whether the text meets it. */
export const validatePassword = (password: string) => ({
  uppercase: /[A-Z]/.test(password),
  lowercase: /[a-z]/.test(password),
  /** True when there is a number, despite the name. */
  noNumber: /[0-9]/.test(password),
  /** True when there is a symbol, despite the name. */
  noSymbol: /[^A-Za-z0-9]/.test(password),
  minLength: password.length >= 12,
});
