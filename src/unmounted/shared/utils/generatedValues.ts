/** Some 13 hexadecimal digits, to tell keys apart. Guessable: not for secrets. */
export const generateRandomString = () => Math.random().toString(16).slice(2);

export const generateTaggedValue = <T>(value: T): T => value;
