// What a phone's text input does with its text, as the toolkit's native code has it on both systems.
import { type InputState, type Props, textOf, type View } from './views';

export const isTextInput = ({ type }: View) => /TextInput/.test(type) && !/Accessory/.test(type);

const LOOKS = [
  ...[
    'color',
    'fontSize',
    'fontFamily',
    'fontWeight',
    'fontStyle',
    'lineHeight',
    'letterSpacing',
    'textAlign',
  ],
  ...['textDecorationLine', 'allowFontScaling', 'maxFontSizeMultiplier', 'backgroundColor', 'opacity'],
];

const textOfApp = ({ props, children }: View) => (props.text ?? '') + children.map(textOf).join('');

/** The app's text together with its looks; an empty text has none. */
const contentOf = (view: View) => {
  const text = textOfApp(view);
  return text && JSON.stringify([text, ...LOOKS.map((name) => view.props[name])]);
};

export const inputOf = (view: View): InputState => {
  view.family.input ??= { text: textOfApp(view), events: 0, content: contentOf(view) };
  return view.family.input;
};

/**
 * After each commit: when the app's text or only its looks have changed, the app's text replaces what the member has
 * typed, unless the app has not heard of the latest change yet.
 */
export const refreshInput = (view: View) => {
  const input = inputOf(view);
  const content = contentOf(view);
  if (content === input.content) return;
  input.content = content;
  if ((view.props.mostRecentEventCount ?? 0) >= input.events) input.text = textOfApp(view);
};

/** Commands that the app sends to an input. Answers the events that follow. */
export const commandInput = (
  view: View,
  name: string,
  args: unknown[],
): [event: string, payload: Props][] => {
  const input = inputOf(view);
  if (name === 'focus') return [['topFocus', { text: input.text, eventCount: input.events }]];
  if (name === 'blur') {
    return [
      ['topEndEditing', { text: input.text, eventCount: input.events }],
      ['topBlur', { text: input.text, eventCount: input.events }],
    ];
  }
  if (name === 'setTextAndSelection') {
    const [events, text] = args as [number, string | null];
    if (events >= input.events && typeof text === 'string') input.text = text;
  }
  return [];
};
