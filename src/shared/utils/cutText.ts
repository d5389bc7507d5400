/** The first `length` units of a text. Cuts between characters: half an emoji would be shown as a question mark. */
export const cutText = (text: string, length: number) =>
  text.slice(0, length).replace(/[\ud800-\udbff]$/, '');
