import { getIntegrationObjectDisplayItems } from './contacts';

const options = [
  { value: 'b', label: 'Bronze' },
  { value: 'g', label: 'Gold' },
];

it.each([
  [
    'labels in the order of the choices',
    { dataType: 'enumeration', options },
    ['g', 'b'],
    ['Bronze', 'Gold'],
  ],
  ['a choice that is no longer offered', { dataType: 'enumeration', options }, 'x', ['--']],
  ['a single zero', {}, 0, ['0']],
  ['a list without content', {}, [0, '', null], ['--']],
  ['no value', {}, undefined, ['--']],
])('shows %s', (_why, field, value, shown) =>
  expect(
    getIntegrationObjectDisplayItems([{ id: 'tier', ...field }], { fields: { tier: value } })[0]!.value,
  ).toEqual(shown),
);
