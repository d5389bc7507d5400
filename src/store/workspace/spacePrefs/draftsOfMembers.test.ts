import { NEVER, of } from 'rxjs';
import { UserApiService } from '@/api/userServices';
import type { EpicDependencies } from '@/store/core/epicMiddleware';
import { createMobileStore } from '@/store/root/createMobileStore';
import { startPersistence } from '@/store/root/persistence';
import { spacesActions } from '../spaces/actions';
import { userActions } from '../user/actions';
import { userSelectors } from '../user/slice';
import { spacePrefsActions } from './actions';
import { spacePrefsSelectors } from './slice';

const logger = { error: jest.fn() } as unknown as EpicDependencies['logger'];
const silent = new Proxy({}, { get: () => () => NEVER });

/** The app as it stands once this member has signed in. */
const signIn = async (userId: string) => {
  const ApiContainer = {
    get: (service: unknown) => (service === UserApiService ? { getMe: () => of({ id: userId }) } : silent),
  } as EpicDependencies['ApiContainer'];
  const { store, stopEpics } = createMobileStore({ ApiContainer, logger, build: true });
  const persistence = startPersistence(store, logger);
  await persistence.restored;
  const signedIn = new Promise<void>((resolve) =>
    store.subscribe(() => userSelectors.isSignedIn(store.getState()) && resolve()),
  );
  store.dispatch(userActions.refresh());
  await signedIn;
  return {
    store,
    draft: () => spacePrefsSelectors.currentItem(store.getState())?.composeValueV2,
    signOut: () => {
      stopEpics();
      persistence.stop();
    },
  };
};

it('gives a draft back to the member who wrote it, and to nobody else', async () => {
  const mio = await signIn('mio');
  mio.store.dispatch(spacesActions.setCurrentItemId('a'));
  mio.store.dispatch(
    spacePrefsActions.updateComposeValue({ spaceId: 'a', data: { composeValueV2: '"下書き"' } }),
  );
  mio.signOut();

  const mioAgain = await signIn('mio');
  expect(mioAgain.draft()).toBe('"下書き"');
  mioAgain.signOut();

  const ken = await signIn('ken');
  ken.store.dispatch(spacesActions.setCurrentItemId('a'));
  expect(ken.draft()).toBeUndefined();
  ken.signOut();

  const mioLater = await signIn('mio');
  mioLater.store.dispatch(spacesActions.setCurrentItemId('a'));
  expect(mioLater.draft()).toBeUndefined();
  mioLater.signOut();
});
