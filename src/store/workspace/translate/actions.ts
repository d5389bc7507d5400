import { entityActionsBuilder, requestActions } from '@/store/core/actions';

export type Translation = {
  /** The source text, exactly as it was sent. */
  id: string;
  response: { translatedText?: string };
};

export const translateActions = {
  ...entityActionsBuilder('@translate')<Translation>(),
  ...requestActions('@translate/translate')<string, Translation>(),
};
