import { deepMemo } from '../deepMemo';
import { Text } from '../Text';

export const Timeline = deepMemo(({ value }: { value?: string }) => (
  <Text>{value || 'timeline works!'}</Text>
));
