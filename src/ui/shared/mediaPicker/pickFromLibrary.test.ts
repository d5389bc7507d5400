import { firstValueFrom, of } from 'rxjs';
import { AsyncStorage } from '@/core/storage/asyncStorage';
import { pickFromLibrary } from './pickFromLibrary';

const mockAnswer = jest.fn();
jest.mock('@/platform/mediaPicker', () => ({ launchImageLibrary: () => mockAnswer() }));

const pick = () => {
  const on = { onSelected: jest.fn(), onFail: jest.fn(), dismiss: jest.fn() };
  pickFromLibrary({ recordId: 'c1', mediaType: 'photo', logger: { error: jest.fn() } as never, ...on });
  return on;
};

it('a library that does not open is told, and nothing is expected of it later', async () => {
  mockAnswer.mockReturnValue(of({ errorCode: 'others', errorMessage: 'Unregistered' }));
  const { onSelected, onFail, dismiss } = pick();
  expect(onFail).toHaveBeenCalledTimes(1);
  expect(dismiss).toHaveBeenCalledTimes(1);
  expect(onSelected).not.toHaveBeenCalled();
  expect(await firstValueFrom(AsyncStorage.getItem('member/openLibrary'))).toBeNull();
});
