import { View } from 'react-native';

/** The gap between rows. */
export const ListItemSeparatorComponent = ({ gap }: { gap?: number }) =>
  gap ? <View style={{ width: gap, height: gap }} /> : null;
