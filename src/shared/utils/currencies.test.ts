import { getPrice } from './currencies';

it.each([
  ['USD', 12.5],
  ['usd', 12.5],
  ['JPY', 1250],
  ['BHD', 1.25],
  ['???', Number.NaN],
])('1250 minor units of %s', (currency, price) => expect(getPrice(1250, currency)).toBe(price));
