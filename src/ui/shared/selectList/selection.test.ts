import { canPress, isSelected, pressItem } from './selection';

describe('a press on a row of a select list', () => {
  it.each([
    ['adds at the end', 'c', { multiple: true, value: ['a', 'b'] }, ['a', 'b', 'c']],
    ['starts a list where there was none', 'a', { multiple: true }, ['a']],
    ['takes a single value for a list of one', 'b', { multiple: true, value: 'a' }, ['a', 'b']],
    ['removes a value that stands twice', 'a', { multiple: true, value: ['a', 'b', 'a'] }, ['b']],
    ['replaces a single choice', 'b', { value: 'a' }, 'b'],
    ['clears a nullable choice', 'a', { value: 'a', nullable: true }, undefined],
  ])('%s', (_why, pressed, rules, selection) => expect(pressItem(pressed, rules)).toEqual(selection));

  it('does nothing on the checked row of a plain single list', () => {
    expect(canPress('a', { value: 'a' })).toBe(false);
    expect(canPress('b', { value: 'a' })).toBe(true);
  });

  it('compares records by identity', () => {
    const record = { id: 'a' };
    expect(isSelected(record, { value: record })).toBe(true);
    expect(isSelected({ id: 'a' }, { value: record })).toBe(false);
  });
});
