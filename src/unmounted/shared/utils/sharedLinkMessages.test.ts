import { sharedLinkThreadMessage } from './sharedLinkMessages';

it('tells for shared threads which messages are the brand’s, those above them included', () =>
  expect(
    sharedLinkThreadMessage({ id: 'a', isInbound: true, parentMessage: { id: 'b', isInbound: false } }),
  ).toMatchObject({ isBrandPost: false, parentMessage: { isBrandPost: true } }));
