// By characters: half an emoji is no letter.
const start = (text: string, length: number) => [...text].slice(0, length).join('');

/** The initials that stand for a picture. */
export const avatarLabel = (name: string | null | undefined): string => {
  const parts = (name || '?').split(' ');
  const initials = parts.length === 1 ? start(parts[0]!, 2) : start(parts[0]!, 1) + start(parts.at(-1)!, 1);
  return initials.toUpperCase();
};

/** The background behind the initials: the same text has the same colour on every device. */
export const avatarColorize = (text: string): string => {
  let hash = 0;
  for (let i = 0; i < text.length; i++) {
    // Only the shifted term wraps at 32 bits; cutting the sum as well would recolour long names.
    hash = text.charCodeAt(i) + (hash << 5) - hash;
  }
  const color = Math.floor(Math.abs(((Math.sin(hash) * 10000) % 1) * 16777216));
  return `#${color.toString(16).padStart(6, '0')}`;
};
