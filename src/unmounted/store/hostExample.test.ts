import { readFileSync } from 'node:fs';
import { transformSync } from 'esbuild';
import { applyMiddleware, createStore } from 'redux';
import { of } from 'rxjs';
import { BrandVoicesApiService } from '@/api/brandVoiceServices';
import { ApiConfig } from '@/api/http/ApiConfig';
import { getApiContainer } from '@/api/http/ApiContainer';
import type { HttpRequest } from '@/api/http/httpClient';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { combineEpics, createEpicMiddleware } from '@/store/core/epicMiddleware';
import { currentOrganizationId$ } from '@/store/core/operators';
import { epicBindings } from '@/store/root/rootEpic';
import { combineSlices } from '@/store/root/rootReducer';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { brandVoicesEpics } from './brandVoices/epics';
import { createBrandVoicesReducer } from './brandVoices/reducer';
import { BrandVoicesSelectors } from './brandVoices/selectors';

// What the container's own services ask a phone for.
jest.mock('@/platform/deviceFacts', () => ({
  deviceFacts: { versionName: '', buildNumber: '', modelId: '', systemName: '' },
}));
jest.mock('@/platform/uploadFile', () => ({}));

/** What the example imports, beside types. */
const NAMES = {
  applyMiddleware,
  bindEpic,
  BrandVoicesApiService,
  brandVoicesEpics,
  BrandVoicesSelectors,
  combineEpics,
  combineSlices,
  createBrandVoicesReducer,
  createEntityAdapter,
  createEpicMiddleware,
  createStore,
  currentOrganizationId$,
  epicBindings,
  getApiContainer,
  service,
  spacesSelectors,
  watch,
};

it('a host that mounts a slice as the documentation shows it sees its records', () => {
  const [, example = ''] = /```ts\n(.*?)```/s.exec(readFileSync('docs/slices.md', 'utf8')) ?? [];
  const { code } = transformSync(example, { loader: 'ts', format: 'cjs' });
  const module = { exports: {} as any };
  new Function('module', ...Object.keys(NAMES), code)(module, ...Object.values(NAMES));
  const { brandVoicesSelectors, createHostStore } = module.exports;

  const voice = { id: 'v', organizationId: 'o', spaceId: 's' };
  const request = ({ url = '' }: HttpRequest) =>
    of({ data: { data: url.endsWith('/brand_voices') ? [voice] : [] } });
  const { store, stop } = createHostStore(new ApiConfig('tallowmere.example', 'api'), { request });
  store.dispatch(spacesActions.setAll([{ id: 's', name: 'S', organizationId: 'o' }]));
  store.dispatch(spacesActions.setCurrentItemId('s'));
  expect(brandVoicesSelectors.all(store.getState())).toEqual([voice]);
  stop();
});
