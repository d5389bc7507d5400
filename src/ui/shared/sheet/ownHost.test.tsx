import { act, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Text } from 'react-native';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { BottomSheet, type BottomSheetHandle } from './BottomSheet';

it('a sheet opens wherever it stands', async () => {
  const sheet = createRef<BottomSheetHandle>();
  render(
    <PaperProviderWrapper dark={false}>
      <BottomSheet ref={sheet}>
        <Text>Tags</Text>
      </BottomSheet>
    </PaperProviderWrapper>,
  );
  expect(screen.queryByText('Tags')).toBeNull();
  await act(async () => sheet.current?.present());
  await screen.findByText('Tags');
});
