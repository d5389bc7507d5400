import { renderHook } from '@testing-library/react-native';
import { DOUBLE_TAP, expectSecondTap } from '@/ui/shared/secondTap';
import { touch } from '@/ui/shared/testing/touch';
import { useOpenGallery } from './useOpenGallery';

const mockNavigate = jest.fn();
jest.mock('@react-navigation/native', () => ({ useNavigation: () => ({ navigate: mockNavigate }) }));

it('opens no picture for the second half of a double tap on what led to its page', () => {
  jest.useFakeTimers();
  const { result } = renderHook(() => useOpenGallery());
  touch();
  expectSecondTap();
  result.current([]);
  expect(mockNavigate).not.toHaveBeenCalled();
  jest.advanceTimersByTime(DOUBLE_TAP);
  result.current([]);
  expect(mockNavigate).toHaveBeenCalledWith('Gallery', { media: [] });
  jest.useRealTimers();
});
