import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { MessageActions } from '@/ui/engage/messageActions/MessageActions';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';

jest.mock('@/ui/shared/sheet/BottomSheet');

it('a tag that is added before the thread has come takes none away', () => {
  const props = {
    message: { id: 'm', taggings: [{ id: 't', tagId: 'a' }] },
    tags: ['a', 'b'].map((id) => ({ id, path: `Tag ${id}` })),
    macros: [],
  } as unknown as ComponentProps<typeof MessageActions>;
  render(<MessageActions {...props} />, { wrapper: createScreenWorkspace().wrapper });
  fireEvent.press(screen.getByText('Tags'));
  // All that is checked goes out with Done.
  expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(1);
});
