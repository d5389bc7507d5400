// @ts-expect-error: the package has no types
import CellRenderer from 'react-native-web/dist/vendor/react-native/VirtualizedList/VirtualizedListCellRenderer';
import { pressWhatWasTouched } from './firstTouched';

type Fields = Record<string, unknown>;

interface Cell {
  props: Fields;
  state: { separatorProps: Fields };
}

/** One handler is made anew each time, for the same row. */
const isSame = (a: Fields, b: Fields) =>
  Object.keys({ ...a, ...b }).every((key) => key === 'onCellFocusCapture' || Object.is(a[key], b[key]));

/**
 * The toolkit's list for browsers is older than the one for phones: each time when rows come near the screen, it draws all
 * the others again as well.
 */
CellRenderer.prototype.shouldComponentUpdate = function (this: Cell, props: Fields, state: Cell['state']) {
  return !isSame(this.props, props) || !isSame(this.state.separatorProps, state.separatorProps);
};

pressWhatWasTouched();
