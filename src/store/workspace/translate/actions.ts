import type { ApiError } from '@/api/http/ApiError';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

export type Translation = {
  /** The source text, exactly as it was sent. */
  id: string;
  response: { translatedText?: string };
};

const translateNames = createApiActionNames('@translate/translate');

export const translateActions = {
  ...entityActionsBuilder('@translate')<Translation>(),
  translate: createActionFactory(translateNames.init)<string>(),
  translateSuccess: createActionFactory(translateNames.success)<Translation, StoreAction<string>>(),
  translateFail: createActionFactory(translateNames.fail)<ApiError, StoreAction<string>>(),
};
