import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { BottomSheet } from './BottomSheet';

// The toolkit's own stand-in: it draws what is in a sheet whether that is open or not.
jest.mock('@gorhom/bottom-sheet', () => require('@gorhom/bottom-sheet/mock'));

it('a closed sheet hides nothing beside it', () => {
  render(
    <PaperProviderWrapper dark={false}>
      <Text>Approve</Text>
      <BottomSheet ref={null}>
        <Text>Why not?</Text>
      </BottomSheet>
    </PaperProviderWrapper>,
  );
  screen.getByText('Approve');
});
