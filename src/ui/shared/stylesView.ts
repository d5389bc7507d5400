/*
 * Holds the hero block's look: a dark, rounded surface with even padding.
 */
import { StyleSheet } from 'react-native';

export const stylesView = StyleSheet.create({
  hero: { backgroundColor: '#001a42', borderRadius: 16, padding: 16 },
});
