// The toolkit's own native animations: a graph of values, ending in attributes of views. They end at once.
import type { Props, View } from './views';

type Node = { readonly tag: number; config: Props; value: number; offset: number; view?: number };
type Mapping = { nativeEventPath: string[]; animatedValueTag: number };

const interpolate = (
  { inputRange, outputRange, extrapolateLeft, extrapolateRight }: Props,
  value: number,
) => {
  if (typeof outputRange[0] !== 'number')
    return outputRange[value >= inputRange.at(-1) ? outputRange.length - 1 : 0];
  const [first, last] = [inputRange[0], inputRange.at(-1)];
  if (value < first && extrapolateLeft !== 'extend')
    return extrapolateLeft === 'clamp' ? outputRange[0] : value;
  if (value > last && extrapolateRight !== 'extend')
    return extrapolateRight === 'clamp' ? outputRange.at(-1) : value;
  const after = inputRange.findIndex((edge: number) => edge >= value);
  const to = after < 0 ? inputRange.length - 1 : Math.max(1, after);
  const [low, high] = [inputRange[to - 1], inputRange[to]];
  const share = high === low ? 1 : (value - low) / (high - low);
  return outputRange[to - 1] + share * (outputRange[to] - outputRange[to - 1]);
};

type Hooks = {
  findView(tag: number): View | undefined;
  /** Runs later, in the app's own time. */
  soon(work: () => void): void;
  tell(event: string, data: Props): void;
  animate(view: View, props: Props): void;
};

export const createAnimations = ({ findView, soon, tell, animate }: Hooks) => {
  const nodes = new Map<number, Node>();
  const heard = new Set<number>();
  const events: { view: number; name: string; mapping: Mapping }[] = [];

  const readValue = (tag: number): any => {
    const node = nodes.get(tag);
    if (!node) return 0;
    const { config } = node;
    const inputs = () => config.input.map(readValue) as number[];
    switch (config.type) {
      case 'value':
        return node.value + node.offset;
      case 'interpolation':
        return interpolate(config, readValue(config.input));
      case 'addition':
        return inputs().reduce((sum, one) => sum + one);
      case 'subtraction':
        return inputs().reduce((rest, one) => rest - one);
      case 'multiplication':
        return inputs().reduce((product, one) => product * one);
      case 'division':
        return inputs().reduce((rest, one) => rest / one);
      case 'modulus':
        return ((readValue(config.input) % config.modulus) + config.modulus) % config.modulus;
      case 'diffclamp':
        return Math.min(config.max, Math.max(config.min, readValue(config.input)));
      case 'transform':
        return config.transforms.map(({ property, nodeTag, value }: Props) => ({
          [property]: nodeTag === undefined ? value : readValue(nodeTag),
        }));
      case 'style':
        return valuesOf(config.style);
      default:
        return undefined;
    }
  };
  const valuesOf = (tags: Record<string, number>): Props =>
    Object.fromEntries(Object.entries(tags).map(([name, tag]) => [name, readValue(tag)]));

  const draw = (node: Node) => {
    const view = node.view === undefined ? undefined : findView(node.view);
    if (!view) return;
    const { style, ...rest } = valuesOf(node.config.props);
    const known = Object.entries({ ...rest, ...style }).filter(([, value]) => value !== undefined);
    animate(view, Object.fromEntries(known));
  };
  const drawAll = () => {
    for (const node of nodes.values()) if (node.config.type === 'props') draw(node);
  };
  const set = (tag: number, value: number) => {
    const node = nodes.get(tag);
    if (!node) return;
    node.value = value;
    drawAll();
    if (heard.has(tag)) tell('onAnimatedValueUpdate', { tag, value: node.value, offset: node.offset });
  };
  const change = (tag: number, work: (node: Node) => void) => {
    const node = nodes.get(tag);
    if (node) work(node);
  };

  const module = {
    startOperationBatch: () => {},
    finishOperationBatch: () => {},
    // The toolkit calls the others one by one when this is missing.
    queueAndExecuteBatchedOperations: undefined,
    createAnimatedNode: (tag: number, config: Props) =>
      void nodes.set(tag, { tag, config, value: config.value ?? 0, offset: config.offset ?? 0 }),
    updateAnimatedNodeConfig: (tag: number, config: Props) =>
      change(tag, (node) => Object.assign(node, { config })),
    getValue: (tag: number, answer: (value: number) => void) => answer(readValue(tag)),
    startListeningToAnimatedNodeValue: (tag: number) => void heard.add(tag),
    stopListeningToAnimatedNodeValue: (tag: number) => void heard.delete(tag),
    connectAnimatedNodes: (parent: number, child: number) =>
      change(child, ({ config }) => {
        if (config.type === 'interpolation') config.input = parent;
      }),
    disconnectAnimatedNodes: () => {},
    startAnimatingNode: (_id: number, tag: number, config: Props, end?: (result: Props) => void) => {
      if (config.iterations === -1) return; // turns until it is stopped
      soon(() => {
        const value = config.toValue ?? readValue(tag);
        set(tag, value - (nodes.get(tag)?.offset ?? 0));
        end?.({ finished: true, value });
      });
    },
    stopAnimation: () => {},
    setAnimatedNodeValue: set,
    setAnimatedNodeOffset: (tag: number, offset: number) =>
      change(tag, (node) => Object.assign(node, { offset })),
    flattenAnimatedNodeOffset: (tag: number) =>
      change(tag, (node) => Object.assign(node, { value: node.value + node.offset, offset: 0 })),
    extractAnimatedNodeOffset: (tag: number) =>
      change(tag, (node) => Object.assign(node, { value: 0, offset: node.value + node.offset })),
    connectAnimatedNodeToView: (tag: number, view: number) =>
      change(tag, (node) => {
        node.view = view;
        soon(() => draw(node));
      }),
    connectAnimatedNodeToShadowNodeFamily: () => {},
    disconnectAnimatedNodeFromView: (tag: number) =>
      change(tag, (node) => Object.assign(node, { view: undefined })),
    restoreDefaultValues: () => {},
    dropAnimatedNode: (tag: number) => void nodes.delete(tag),
    addAnimatedEventToView: (view: number, name: string, mapping: Mapping) =>
      void events.push({ view, name, mapping }),
    removeAnimatedEventFromView: (view: number, name: string, tag: number) => {
      const index = events.findIndex(
        (one) => one.view === view && one.name === name && one.mapping.animatedValueTag === tag,
      );
      if (index >= 0) events.splice(index, 1);
    },
  };

  return {
    module,
    /** An event of a view can move a value without asking the app. */
    hear: (view: View, event: string, payload: Props) => {
      const name = event.replace(/^top/, 'on');
      for (const { view: tag, name: wanted, mapping } of events) {
        if (tag !== view.tag || wanted.replace(/^top/, 'on') !== name) continue;
        const value = mapping.nativeEventPath.reduce<any>((inner, key) => inner?.[key], payload);
        if (typeof value === 'number') set(mapping.animatedValueTag, value);
      }
    },
  };
};
