// Gives every view its size and place, by the very layout engine that phones use.
import type { Yoga } from 'yoga-layout/load';
import { looks, type Props, type View } from './views';

type Node = ReturnType<Yoga['Node']['create']>;
type Setter = (node: Node, value: any) => void;

const DIMENSIONS = [
  ...['Width', 'Height', 'MinWidth', 'MinHeight', 'MaxWidth', 'MaxHeight'],
  ...['FlexGrow', 'FlexShrink', 'FlexBasis', 'AspectRatio', 'Flex'],
];
const CHOICES = {
  flexDirection: ['FlexDirection', 'FLEX_DIRECTION'],
  justifyContent: ['JustifyContent', 'JUSTIFY'],
  alignItems: ['AlignItems', 'ALIGN'],
  alignSelf: ['AlignSelf', 'ALIGN'],
  alignContent: ['AlignContent', 'ALIGN'],
  flexWrap: ['FlexWrap', 'WRAP'],
  overflow: ['Overflow', 'OVERFLOW'],
  display: ['Display', 'DISPLAY'],
  position: ['PositionType', 'POSITION_TYPE'],
};
const EDGES = ['Left', 'Top', 'Right', 'Bottom', 'Start', 'End', 'Horizontal', 'Vertical', ''];
const FILL = { position: 'absolute', left: 0, right: 0, top: 0, bottom: 0 };
/** The system stretches these over what holds them. */
const FILLING = new Set(['RNSScreen', 'RNSScreenContentWrapper']);
/** A dialog has a window of its own, wherever it stands among the views. */
export const DIALOG = 'RCTModalHostView';
const WITHOUT_PLACE = new Set(['RNSScreenStackHeaderConfig']);

const lower = (name: string) => name.charAt(0).toLowerCase() + name.slice(1);

const createSetters = (yoga: Yoga) => {
  const codes = yoga as unknown as Record<string, number>;
  const setters: Record<string, Setter> = {};
  for (const name of DIMENSIONS) setters[lower(name)] = (node, value) => (node as any)[`set${name}`](value);
  for (const [name, [method, prefix]] of Object.entries(CHOICES)) {
    setters[name] = (node, value: string) => {
      const code = codes[`${prefix}_${value.replaceAll('-', '_').toUpperCase()}`];
      if (code !== undefined) (node as any)[`set${method}`](code);
    };
  }
  for (const edge of EDGES) {
    const code = codes[`EDGE_${edge.toUpperCase() || 'ALL'}`];
    setters[`margin${edge}`] = (node, value) => node.setMargin(code, value);
    setters[`padding${edge}`] = (node, value) => node.setPadding(code, value);
    setters[`border${edge}Width`] = (node, value) => node.setBorder(code, value);
    if (edge) setters[lower(edge)] = (node, value) => node.setPosition(code, value);
  }
  setters.inset = (node, value) => node.setPosition(codes.EDGE_ALL, value);
  setters.gap = (node, value) => node.setGap(codes.GUTTER_ALL, value);
  setters.rowGap = (node, value) => node.setGap(codes.GUTTER_ROW, value);
  setters.columnGap = (node, value) => node.setGap(codes.GUTTER_COLUMN, value);
  return setters;
};

/** Latin letters are half as wide as high, Japanese ones as wide as high. */
const measureText = (view: View, limit: number) => {
  let [line, widest, lines] = [0, 0, 1];
  const add = (part: View, size: number) => {
    for (const letter of part.type === 'RCTRawText' ? (part.props.text ?? '') : '') {
      const width = size * (letter > '\u2e80' ? 1 : 0.5);
      if (letter === '\n' || line + width > limit) [line, lines] = [0, lines + 1];
      line += width;
      widest = Math.max(widest, line);
    }
    for (const child of part.children) add(child, child.props.fontSize ?? size);
  };
  const size = view.props.fontSize ?? 14;
  add(view, size);
  const shown = Math.min(lines, view.props.numberOfLines || Number.POSITIVE_INFINITY);
  return { width: Math.min(widest, limit), height: shown * (view.props.lineHeight ?? size * 1.2) };
};

const shift = (transform: unknown): readonly [number, number] => {
  let [x, y] = [0, 0];
  for (const part of Array.isArray(transform) ? (transform as Props[]) : []) {
    x += Number(part?.translateX ?? part?.translate?.[0] ?? 0) || 0;
    y += Number(part?.translateY ?? part?.translate?.[1] ?? 0) || 0;
  }
  return [x, y];
};

/** Loads the engine. `measure` gives all views of a surface their frames; `place` puts one where it was moved and scrolled to. */
export const createLayout = async (size: { width: number; height: number }) => {
  const { loadYoga } = await import('yoga-layout/load');
  const yoga = await loadYoga();
  const setters = createSetters(yoga);
  const config = yoga.Config.create();
  config.setUseWebDefaults(false);
  config.setPointScaleFactor(3);

  const build = (view: View, built: [View, Node][]) => {
    const node = yoga.Node.create(config);
    built.push([view, node]);
    const given = view.type === DIALOG ? { position: 'absolute', ...size } : FILLING.has(view.type) && FILL;
    for (const [name, value] of Object.entries({ ...looks(view), ...given })) {
      if (value === null || value === undefined || !Object.hasOwn(setters, name)) continue;
      try {
        setters[name](node, value);
      } catch {
        // A value that this engine does not know, such as "max-content": without effect on phones, too.
      }
    }
    if (WITHOUT_PLACE.has(view.type)) node.setDisplay(yoga.DISPLAY_NONE);
    if (/ScrollView$/.test(view.type)) node.setOverflow(yoga.OVERFLOW_SCROLL);
    if (view.type === 'RCTText' || view.type === 'RCTParagraph') {
      node.setMeasureFunc((width, mode) =>
        measureText(view, mode === yoga.MEASURE_MODE_UNDEFINED ? Number.POSITIVE_INFINITY : width),
      );
    } else if (/TextInput/.test(view.type)) {
      node.setMeasureFunc(() => ({ width: 100, height: view.props.lineHeight ?? 20 }));
    } else {
      for (const [index, child] of view.children.entries()) node.insertChild(build(child, built), index);
    }
    return node;
  };

  const measure = (views: View[]) => {
    const built: [View, Node][] = [];
    const root = yoga.Node.create(config);
    root.setWidth(size.width);
    root.setHeight(size.height);
    for (const [index, view] of views.entries()) root.insertChild(build(view, built), index);
    root.calculateLayout(size.width, size.height, yoga.DIRECTION_LTR);
    for (const [{ family }, node] of built) {
      const { left, top, width, height } = node.getComputedLayout();
      family.frame = [left, top, width, height];
    }
    root.freeRecursive();
  };

  const place = (view: View) => {
    const { family } = view;
    const [left, top, width, height] = family.frame;
    const [x, y] = family.parent?.place ?? [0, 0];
    const scroll = family.parent?.scroll ?? { x: 0, y: 0 };
    const [right, down] = shift(looks(view).transform);
    family.place =
      view.type === DIALOG
        ? [0, 0, width, height]
        : [x + left + right - scroll.x, y + top + down - scroll.y, width, height];
    for (const child of view.children) place(child);
  };

  return { measure, place };
};

export type Layout = Awaited<ReturnType<typeof createLayout>>;
