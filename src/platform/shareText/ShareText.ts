/** Offers a text to the other apps of the device. Answers whether it was copied, since nothing here can share it. */
export type ShareText = (text: string) => Promise<boolean>;
