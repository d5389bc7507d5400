// Chinese, Japanese and Korean, arrows, symbols and emoji. Inside of an address they are written in percent signs.
const NEIGHBOURS =
  /[\ufe0f\u2190-\u2bff\u3000-\u30ff\u3400-\u9fff\uac00-\ud7af\uf900-\ufaff\uff00-\uffef\u{1f000}-\u{1faff}\u{20000}-\u{3ffff}]/gu;

/** Blanks in place of what people write right beside a web address, so that it is found. Every position stays. */
export const letAddressesStandApart = (text: string): string =>
  text.replace(NEIGHBOURS, (character) => ' '.repeat(character.length));
