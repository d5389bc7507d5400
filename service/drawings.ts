import { Chance } from './world/chance';

/** Always the same one for a name. */
export const pickPicture = <Picture>(name: string, pictures: Picture[]) => Chance.of(name).pick(pictures);

const svg = (size: string, inside: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="640" viewBox="0 0 ${size}">${inside}</svg>`;

const BACKS = ['#cfe3d4', '#f3d9c9', '#d6dff0', '#f4e5b8', '#e2d6ee', '#cde7ea'];
const SKINS = ['#f6d5bd', '#e8b995', '#c98f67', '#8d5a3b', '#f2c9a8'];
const HAIRS = ['#2e2320', '#5a3a26', '#8a5a34', '#c9a15f', '#3b3b46', '#9a9a9a'];
const CLOTHES = ['#5e8c6a', '#b0616b', '#4f6d9b', '#c98a3a', '#7b6a9c', '#3f7f86'];

/** A portrait that differs by the name. */
export const drawFace = (name: string) => {
  const chance = Chance.of(name);
  const [back, skin, hair, clothes] = [BACKS, SKINS, HAIRS, CLOTHES].map((colors) => chance.pick(colors));
  const fringe = `<path d="M9.8 14.5c-.6-9 13-9 12.4 0-1.4-3.2-3-4.2-6.2-4.2s-4.8 1-6.2 4.2z" fill="${hair}"/>`;
  const behind = chance.pick([
    '',
    `<path d="M8.4 23c-1.8-19 17-19 15.2 0z" fill="${hair}"/>`,
    `<circle cx="16" cy="6.4" r="2.6" fill="${hair}"/>`,
  ]);
  return svg(
    '32 32',
    `<rect width="32" height="32" fill="${back}"/>${behind}<path d="M4 33c0-13 24-13 24 0z" fill="${clothes}"/>
    <rect x="13.8" y="18" width="4.4" height="6" rx="2" fill="${skin}"/><ellipse cx="16" cy="15" rx="5.6" ry="6.6" fill="${skin}"/>
    ${fringe}<circle cx="13.9" cy="15.3" r=".6" fill="#333"/><circle cx="18.1" cy="15.3" r=".6" fill="#333"/>
    <path d="M14 18.200c1 1 3 1 4 0" stroke="#333" stroke-width=".5" fill="none" stroke-linecap="round"/>`,
  );
};

const TABLES = ['#c9a27a', '#8f6b4e', '#e6d8c3', '#5d6b5a', '#d9c7b0', '#40505a'];
const TEAS = ['#9db668', '#7d9a45', '#b98a4a', '#c9c26a', '#8a4f2d'];
const BOWLS = ['#f5f1e8', '#37474f', '#6f8f8a', '#b5533c', '#d7cbb7'];

const SCENES: ((chance: Chance) => string)[] = [
  // A bowl of tea, seen from above.
  (chance) => {
    const [x, y] = [13 + chance.below(7), 14 + chance.below(5)];
    const bowl = chance.pick(BOWLS);
    return `<rect width="32" height="32" fill="${chance.pick(TABLES)}"/>
      <circle cx="${x + 0.6}" cy="${y + 0.8}" r="9.4" fill="#0003"/><circle cx="${x}" cy="${y}" r="9" fill="${bowl}"/>
      <circle cx="${x}" cy="${y}" r="7.4" fill="${chance.pick(TEAS)}"/>
      <path d="M${x - 5} ${y - 2}a6 6 0 0 1 5-3.6" stroke="#fff9" stroke-width=".8" fill="none" stroke-linecap="round"/>`;
  },
  // Rows of tea on hills in the morning.
  (chance) => {
    const sky = chance.pick(['#fbe3c8', '#cfe6ef', '#f6d1c1', '#e4ecd6']);
    const hill = (y: number, color: string) =>
      `<path d="M0 ${y}q8-${3 + chance.below(4)} 16 0t16 0V32H0z" fill="${color}"/>`;
    return `<rect width="32" height="32" fill="${sky}"/><circle cx="${6 + chance.below(20)}" cy="7" r="3" fill="#fff8e0"/>
      ${hill(13, '#9fbf8f')}${hill(17, '#7ea66c')}${hill(21, '#5f8a50')}${hill(25, '#47703e')}${hill(29, '#35582f')}`;
  },
  // A teapot beside a cup.
  (chance) => {
    const pot = chance.pick(['#37474f', '#a65a3a', '#5b7f78', '#2f3e46']);
    return `<rect width="32" height="32" fill="${chance.pick(['#efe3d3', '#dfe7e3', '#f2dfd6'])}"/><rect y="23" width="32" height="9" fill="${chance.pick(TABLES)}"/>
      <path d="M21 14q5 1 5 4.500t-4 4" stroke="${pot}" stroke-width="1.6" fill="none"/><path d="M7 14l-3.5-3 5 7z" fill="${pot}"/>
      <ellipse cx="14.5" cy="18.5" rx="8" ry="6" fill="${pot}"/><ellipse cx="14.5" cy="12.8" rx="4" ry="1.2" fill="${pot}"/><circle cx="14.5" cy="11.2" r="1" fill="${pot}"/>
      <path d="M24 21h6l-.8 5h-4.400z" fill="#f5f1e8"/><path d="M26 19q1-1.5 0-3m2 3q1-1.5 0-3" stroke="#fff" stroke-width=".5" fill="none"/>`;
  },
  // Leaves on paper.
  (chance) => {
    const leaves = Array.from({ length: 9 }, () => {
      const [x, y, turn] = [4 + chance.below(24), 4 + chance.below(24), chance.below(360)];
      return `<g transform="translate(${x} ${y}) rotate(${turn})"><path d="M0-4.500Q3 0 0 4.500Q-3 0 0-4.500z" fill="${chance.pick(['#5f8a50', '#7ea66c', '#3f6b3a', '#a3b86c'])}"/><path d="M0-4V5.5" stroke="#fff6" stroke-width=".3"/></g>`;
    });
    return `<rect width="32" height="32" fill="${chance.pick(['#f7f3ea', '#efe6d8', '#e9efe6'])}"/>${leaves.join('')}`;
  },
];

/** A picture as a tea house would post it, that differs by the name. */
export const drawScene = (name: string) => {
  const chance = Chance.of(name);
  return svg('32 32', chance.pick(SCENES)(chance));
};
