import type { Page } from '@playwright/test';

interface Fiber {
  flags: number;
  memoizedProps?: Record<string, unknown> & { store?: { dispatch?: (action: object) => void } };
  child?: Fiber;
  sibling?: Fiber;
  alternate?: Fiber;
}

type Props = NonNullable<Fiber['memoizedProps']>;

export interface PageTools {
  /** What the first component that fits was given. */
  findProps: (fits: (props: Props) => unknown) => Props;
  findDispatch: () => (action: object) => void;
  /** Asked about the properties of each component that is drawn. */
  onDraw?: (props: Record<string, unknown>) => void;
}

const install = () => {
  const tools = globalThis as unknown as PageTools & { __REACT_DEVTOOLS_GLOBAL_HOOK__: object };
  tools.findProps = (fits) => {
    const container = document.getElementById('root') as unknown as Record<string, Fiber>;
    const waiting = [container[Object.keys(container).find((key) => key.startsWith('__reactContainer'))!]];
    while (waiting.length > 0) {
      const { memoizedProps, sibling, child } = waiting.pop()!;
      if (memoizedProps && fits(memoizedProps)) return memoizedProps;
      for (const next of [sibling, child]) if (next) waiting.push(next);
    }
    throw new Error('The page draws no such component.');
  };
  tools.findDispatch = () => tools.findProps(({ store }) => store?.dispatch).store!.dispatch!;

  const PERFORMED_WORK = 1;
  const visit = (fiber: Fiber) => {
    if (fiber.flags & PERFORMED_WORK && fiber.memoizedProps) tools.onDraw?.(fiber.memoizedProps);
    // The same children as before: nothing below was drawn.
    if (fiber.child === fiber.alternate?.child) return;
    for (let child = fiber.child; child; child = child.sibling) visit(child);
  };
  tools.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: (_renderer: number, { current }: { current: Fiber }) => tools.onDraw && visit(current),
    onCommitFiberUnmount: () => {},
    onPostCommitFiberRoot: () => {},
  };
};

/** Before the page loads: lets a measurement dispatch to its store and see what is drawn. */
export const installPageTools = (page: Page) => page.addInitScript(install);
