import { deepMemo } from '../deepMemo';
import { Text } from '../Text';

/** Holds the place of a bar that is still to come. */
export const NavigationBar = deepMemo(() => <Text>The navigation bar goes here</Text>);
