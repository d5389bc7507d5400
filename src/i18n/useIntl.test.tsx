import { render, renderHook, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { FormattedMessage } from './FormattedMessage';
import { useIntl } from './useIntl';

it('whoever stands below no provider of texts reads English', () => {
  const { result, rerender } = renderHook(() => useIntl());
  const first = result.current;
  expect(first.formatMessage({ id: 'select' })).toBe('Select');
  rerender({});
  expect(result.current).toBe(first);

  const name = <Text>Ann</Text>;
  render(
    <Text>
      <FormattedMessage id="publish.postPreview.twitter.retweetdBy" values={{ name }} />
    </Text>,
  );
  screen.getByText('Ann Retweeted');
  screen.getByText('Ann');
});
