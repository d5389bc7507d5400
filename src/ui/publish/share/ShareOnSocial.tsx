import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Button, type ButtonProps } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicator } from '@/ui/shared/feedback/ActivityIndicator';
import { type SocialShareInput, useSocialShare } from './useSocialShare';

type Props = SocialShareInput & Omit<ButtonProps, 'onPress' | 'style'> & { style?: StyleProp<ViewStyle> };

/** The button that shares a post by hand. */
export const ShareOnSocial = deepMemo(
  ({ socialNetwork, shareType, text, attachments, uploadToDraft, style, ...button }: Props) => {
    const { isBusy, share } = useSocialShare({ socialNetwork, shareType, text, attachments, uploadToDraft });
    return (
      <View style={[styles.place, style]}>
        {isBusy ? <ActivityIndicator /> : <Button mode="contained" {...button} onPress={share} />}
      </View>
    );
  },
);

const styles = StyleSheet.create({ place: { minHeight: 44, justifyContent: 'center' } });
