// Gives every view its size and place, by the very layout engine that phones use.
import type { Yoga } from 'yoga-layout/load';
import { DIALOG, type Family, looks, type View } from './views';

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

/** The text around them is measured with them. */
const PARTS_OF_TEXT = new Set(['RCTRawText', 'RCTVirtualText']);
const isText = ({ type }: View) => type === 'RCTText' || type === 'RCTParagraph';
const isMeasured = (view: View) => isText(view) || /TextInput/.test(view.type);

const startEngine = async () => {
  const { loadYoga } = await import('yoga-layout/load');
  const yoga = await loadYoga();
  const config = yoga.Config.create();
  config.setUseWebDefaults(false);
  config.setPointScaleFactor(3);
  const [plain, pattern] = [yoga.Node.create(config), yoga.Node.create(config)];
  return { yoga, config, setters: createSetters(yoga), plain, pattern };
};
let engine: ReturnType<typeof startEngine> | undefined;

/** Keeps what it has laid out: only what changes is laid out anew. */
export const createLayout = async (size: { width: number; height: number }) => {
  engine ??= startEngine();
  const { yoga, config, setters, plain, pattern } = await engine;
  const nodes = new Map<Family, Node>();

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
  const arrange = (node: Node, last: View[], children: View[]) => {
    let same = 0;
    while (same < children.length && children[same].family === last[same]?.family) same += 1;
    for (const { family } of last.slice(same)) node.removeChild(nodes.get(family)!);
    for (let index = same; index < children.length; index++)
      node.insertChild(nodes.get(children[index].family)!, index);
  };
  /** Takes over the frames that the engine has made. */
  const read = (view: View, fresh: View[]) => {
    const { family } = view;
    const node = nodes.get(family);
    if (!node?.hasNewLayout()) return;
    node.markLayoutSeen();
    const { left, top, width, height } = node.getComputedLayout();
    family.frame = [left, top, width, height];
    fresh.push(view);
    for (const child of view.children) read(child, fresh);
  };

  return {
    /** Takes note of a view that is new or has changed, after those that it holds. */
    update: (view: View, last: View | undefined) => {
      if (PARTS_OF_TEXT.has(view.type)) return;
      const node = nodes.get(view.family) ?? create(view);
      nodes.set(view.family, node);
      if (last?.props !== view.props) style(node, view);
      if (!isMeasured(view)) arrange(node, last?.children ?? [], view.children);
      else if (last) node.markDirty();
    },
    remove: ({ family }: View) => {
      nodes.get(family)?.free();
      nodes.delete(family);
    },
    /** An animation has given a view other attributes than the app. */
    restyle: (view: View) => {
      const node = nodes.get(view.family);
      if (node) style(node, view);
    },
    /** Lays out a surface. Answers the views that were laid out anew, parents first. */
    measure: (root: View) => {
      nodes.get(root.family)!.calculateLayout(size.width, size.height, yoga.DIRECTION_LTR);
      const fresh: View[] = [];
      read(root, fresh);
      return fresh;
    },
    end: () => {
      for (const node of nodes.values()) node.free();
      nodes.clear();
    },
  };
};
