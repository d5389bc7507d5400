/*
 * Checks which addresses a pressed link may open. A stub in place of the HTML renderer keeps the
 * props it gets, and the test calls the link handler found there.
 */
import type { RenderHTMLProps } from '@native-html/render';
import { render } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { RenderHtml } from './RenderHtml';
import { PaperProviderWrapper } from './theme/PaperProviderWrapper';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with `mock`.
 */
let mockRenderer: RenderHTMLProps;
jest.mock('@native-html/render', () => (props: RenderHTMLProps) => {
  mockRenderer = props;
  return null;
});

it('opens the web, mail and telephone from a text of others, and no other address', () => {
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  render(
    <PaperProviderWrapper dark={false}>
      <RenderHtml source={{ html: '' }} />
    </PaperProviderWrapper>,
  );
  const { onPress } = mockRenderer.renderersProps?.a ?? {};
  const good = ['https://example.com/a', 'mailto:ann@example.com', 'tel:+81312345678'];
  const bad = ['tallowmere://token_login?tokenId=t', 'intent:x', 'file:///a', 'javascript:alert(1)'];
  for (const address of [...good, ...bad]) onPress?.({} as never, address, {}, '_blank');
  // Compares order and number too; a missing handler would fail here, as nothing would have been
  // opened.
  expect(open.mock.calls.flat()).toEqual(good);
});
