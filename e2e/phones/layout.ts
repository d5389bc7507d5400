// Gives every view its size and place, by the very layout engine that phones use.
import type { Yoga } from 'yoga-layout/load';
import { type Family, looks, type Props, type View } from './views';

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

const isText = ({ type }: View) => type === 'RCTText' || type === 'RCTParagraph';
const isMeasured = (view: View) => isText(view) || /TextInput/.test(view.type);

let engine: Promise<Yoga> | undefined;

/**
 * Loads the engine. `measure` gives the views of a surface their frames; `place` puts one where it was moved and
 * scrolled to. Between commits the engine keeps what it knows: only what has changed is laid out anew.
 */
export const createLayout = async (size: { width: number; height: number }) => {
  engine ??= import('yoga-layout/load').then(({ loadYoga }) => loadYoga());
  const yoga = await engine;
  const setters = createSetters(yoga);
  const config = yoga.Config.create();
  config.setUseWebDefaults(false);
  config.setPointScaleFactor(3);
  const plain = yoga.Node.create(config);
  const pattern = yoga.Node.create(config);

  const surfaces = new Map<number, { node: Node; views: View[] }>();
  /** Each view as it was laid out last. */
  const known = new Map<Family, { node: Node; view: View }>();

  const style = (node: Node, view: View) => {
    const given = view.type === DIALOG ? { position: 'absolute', ...size } : FILLING.has(view.type) && FILL;
    pattern.copyStyle(plain);
    for (const [name, value] of Object.entries({ ...looks(view), ...given })) {
      if (value === null || value === undefined || !Object.hasOwn(setters, name)) continue;
      try {
        setters[name](pattern, value);
      } catch {
        // A value that this engine does not know, such as "max-content": without effect on phones, too.
      }
    }
    if (WITHOUT_PLACE.has(view.type)) pattern.setDisplay(yoga.DISPLAY_NONE);
    if (/ScrollView$/.test(view.type)) pattern.setOverflow(yoga.OVERFLOW_SCROLL);
    // Without a difference, the node stays as it is laid out.
    node.copyStyle(pattern);
  };

  const create = (view: View) => {
    const node = yoga.Node.create(config);
    const { family } = view;
    if (isText(view)) {
      node.setMeasureFunc((width, mode) =>
        measureText(family.latest, mode === yoga.MEASURE_MODE_UNDEFINED ? Number.POSITIVE_INFINITY : width),
      );
    } else if (isMeasured(view)) {
      node.setMeasureFunc(() => ({ width: 100, height: family.latest.props.lineHeight ?? 20 }));
    }
    return node;
  };
  const forget = ({ family }: View) => {
    const { node, view } = known.get(family)!;
    known.delete(family);
    node.free();
    if (!isMeasured(view)) for (const child of view.children) forget(child);
  };
  const update = (view: View): Node => {
    const last = known.get(view.family);
    if (last?.view === view) return last.node;
    const node = last?.node ?? create(view);
    if (last?.view.props !== view.props) style(node, view);
    if (!isMeasured(view)) updateChildren(node, last?.view.children ?? [], view.children);
    else if (last) node.markDirty();
    known.set(view.family, { node, view });
    return node;
  };
  const updateChildren = (node: Node, last: View[], children: View[]) => {
    let same = 0;
    while (same < children.length && children[same].family === last[same]?.family) update(children[same++]);
    const rest = new Set(children.slice(same).map(({ family }) => family));
    for (const child of last.slice(same)) {
      node.removeChild(known.get(child.family)!.node);
      if (!rest.has(child.family)) forget(child);
    }
    for (let index = same; index < children.length; index++) node.insertChild(update(children[index]), index);
  };
  /** Takes over the frames that the engine has changed. */
  const read = (view: View) => {
    const { family } = view;
    const node = known.get(family)?.node;
    if (!node?.hasNewLayout()) return;
    node.markLayoutSeen();
    const { left, top, width, height } = node.getComputedLayout();
    family.frame = [left, top, width, height];
    for (const child of view.children) read(child);
  };

  const measure = (surface: number, views: View[]) => {
    const { node, views: last } = surfaces.get(surface) ?? { node: yoga.Node.create(config), views: [] };
    surfaces.set(surface, { node, views });
    updateChildren(node, last, views);
    node.calculateLayout(size.width, size.height, yoga.DIRECTION_LTR);
    for (const view of views) read(view);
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

  return {
    measure,
    place,
    /** An animation has given a view other attributes than the app. */
    restyle: (view: View) => {
      const node = known.get(view.family)?.node;
      if (node) style(node, view);
    },
    end: () => {
      for (const [surface, { node }] of surfaces) {
        measure(surface, []);
        node.free();
      }
      for (const node of [plain, pattern]) node.free();
      config.free();
    },
  };
};

export type Layout = Awaited<ReturnType<typeof createLayout>>;
