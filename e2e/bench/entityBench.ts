import { createEntityAdapter as createToolkitAdapter } from '@reduxjs/toolkit';
import { createEntityAdapter } from '../../src/store/core/entityAdapter';
import { median } from './median';
import type { Row } from './row';

type Entity = { id: string; name: string; count: number };

const SIZES = [
  ['members', 10_000],
  ['tags', 2_000],
  ['channels', 500],
] as const;
const RUNS = 100;

/** Milliseconds for one changed record, beside the same change by the toolkit's own adapter. */
export const measureEntities = (row: Row) => {
  const own = createEntityAdapter<Entity>();
  const toolkit = createToolkitAdapter<Entity>();
  for (const [what, size] of SIZES) {
    const entities = Array.from({ length: size }, (_, i) => ({ id: `id_${i}`, name: `Name ${i}`, count: 0 }));
    let ownState = own.addMany(entities, own.getInitialState());
    let toolkitState = toolkit.addMany(toolkit.getInitialState(), entities);
    const times = { own: [] as number[], toolkit: [] as number[] };
    for (let count = 1; count <= RUNS; count++) {
      const update = { id: `id_${count}`, changes: { count } };
      const start = performance.now();
      ownState = own.updateOne(update, ownState);
      const between = performance.now();
      toolkitState = toolkit.updateOne(toolkitState, update);
      times.own.push(between - start);
      times.toolkit.push(performance.now() - between);
    }
    const ratio = median(times.own) / median(times.toolkit);
    row(
      `one change among ${size} ${what}`,
      `${median(times.own).toFixed(3)} ms`,
      `${ratio.toPrecision(2)} × the toolkit's`,
    );
  }
};
