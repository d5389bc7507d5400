import { TextEcho } from './TextEcho';

const type = (echo: TextEcho, ...texts: string[]) => {
  for (const text of texts) echo.report(text, 0);
};

describe('text handed to an input by its owner', () => {
  it.each([10, 4_000])('is an echo even when it comes some keystrokes late, after %s ms', (late) => {
    const echo = new TextEcho('');
    type(echo, 'h', 'he', 'hel');
    expect(['h', 'he', 'hel'].map((text) => echo.isNew(text, late))).toEqual([false, false, false]);
  });

  it('is an echo when a letter was typed and deleted in between', () => {
    const echo = new TextEcho('');
    type(echo, 'a', 'ab', 'a');
    expect(['a', 'ab', 'a'].map((text) => echo.isNew(text, 10))).toEqual([false, false, false]);
  });

  it('is new when the owner empties the input after sending', () => {
    const echo = new TextEcho('');
    type(echo, 'hello');
    echo.isNew('hello', 10);
    expect(echo.isNew('', 20)).toBe(true);
  });

  it('is new when the owner goes back to a text of long ago', () => {
    const echo = new TextEcho('');
    type(echo, 'draft', 'draft two');
    expect(echo.isNew('draft', 60_000)).toBe(true);
  });
});
