// Signs and quotes beyond the keyboard's, Chinese, Japanese and Korean, arrows, symbols and emoji. Inside of an address they
// are written in percent signs.
const NEIGHBOURS =
  /[0-9#*]\ufe0f?\u20e3|[\ufe00-\ufe6f\u00a1-\u00b6\u00b8-\u00bf\u00d7\u00f7\u2000-\u2bff\u2e00-\u9fff\uac00-\ud7af\uf900-\ufaff\ufeff\uff00-\uffef\u{1f000}-\u{1faff}\u{20000}-\u{3ffff}\u{e0000}-\u{e01ef}]/gu;

/** Blanks in place of what people write right beside a web address, so that it is found. Every position stays. */
export const letAddressesStandApart = (text: string): string =>
  text.replace(NEIGHBOURS, (character) => ' '.repeat(character.length));
