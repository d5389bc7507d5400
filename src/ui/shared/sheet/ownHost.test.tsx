import { act, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Text } from 'react-native';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { BottomSheet, type BottomSheetHandle } from './BottomSheet';
import { Dialog } from './Dialog';
import { Portal } from './Portal';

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

it('a dialog is drawn where it stands when no place above the page is there', () => {
  render(
    <Portal>
      <Dialog visible>
        <Text>Delete it?</Text>
      </Dialog>
    </Portal>,
  );
  screen.getByText('Delete it?');
});
