import { useWindowDimensions } from 'react-native';

/** How much larger than usual the member has set all texts of the device. */
export const useFontScale = () => useWindowDimensions().fontScale;
