// A browser reads the file from where it lies.

export const dropPickedFile = (_uri: string) => {};

export const dropEarlierPicks = async () => {};
