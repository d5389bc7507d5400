// Phones draw a row of a list again only when it has changed.
export {};
