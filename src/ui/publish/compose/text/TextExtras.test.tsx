import { screen } from '@testing-library/react-native';
import type { ComposeFormInnerValue } from '@/shared/compose/formConverters';
import { renderField } from '../testing/renderField';
import { TextExtras } from './TextExtras';

jest.useFakeTimers();

const TEXT = '新しいお茶です';

it('counts what is being written, until the service has counted that', async () => {
  const profile = { network: 'twitter' as const };
  // With the tracked address that the service adds, for instance.
  const metadata = [{ profile, textLength: 38, counted: { text: TEXT, link: null } }];
  const field = await renderField<ComposeFormInnerValue['postText']>(
    (props) => <TextExtras {...props} socialNetwork="twitter" link="" metadata={metadata} />,
    { text: TEXT, textEntities: [] },
  );
  expect(screen.getByText('242')).toBeTruthy();
  await field.replace({ text: `${TEXT}。`, textEntities: [] });
  expect(screen.getByText('264')).toBeTruthy();
  await field.replace({ text: TEXT, textEntities: [] });
  expect(screen.getByText('242')).toBeTruthy();
});
