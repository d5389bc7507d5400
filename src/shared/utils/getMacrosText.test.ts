import { getMacrosText } from './getMacrosText';

it.each([
  [
    'Hi {{first_name}}, {{name}} {{last_name}}{{first_name}}',
    'Ann Marie Lee',
    'Hi Ann, Ann Marie Lee MarieAnn',
  ],
  ['Hi {{first_name}} {{last_name}}!', 'Ann', 'Hi Ann !'],
  ['Hi {{name}}!', undefined, 'Hi !'],
  ['{{name}} {{last_name}}', '{{last_name}} $&', '{{last_name}} $& $&'],
  [undefined, 'Ann', ''],
])('%s for %s', (body, name, text) => expect(getMacrosText({ body }, { name })).toBe(text));
