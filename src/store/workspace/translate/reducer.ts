import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { appSettingsActions } from '@/unmounted/store/appSettings/actions';
import { type Translation, translateActions } from './actions';

export type TranslateState = EntityState<Translation>;

export const createTranslateReducer = (initialState: TranslateState, adapter: EntityAdapter<Translation>) =>
  createEntityReducer(initialState, adapter, translateActions)
    .handleAction(translateActions.translate.success, (state, { payload }) => adapter.addOne(payload, state))
    .handleAction(appSettingsActions.updateLanguage, () => initialState);
