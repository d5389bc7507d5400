import { type StyleProp, View, type ViewStyle } from 'react-native';
import { deepMemo } from './deepMemo';

interface Props {
  size: number;
  color: string;
  style?: StyleProp<ViewStyle>;
}

/** The style of a filled circle, for callers that draw it inside another component. */
export const useDotStyle = ({ size, color, style }: Props): StyleProp<ViewStyle> => [
  { width: size, height: size, borderRadius: size / 2, backgroundColor: color },
  style,
];

export const Dot = deepMemo((props: Props) => <View style={useDotStyle(props)} />);
