import { StyleSheet } from 'react-native';

/** The layout that the networks' previews share. */
export const previewStyles = StyleSheet.create({
  profile: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1 },
  actions: { flexDirection: 'row', alignItems: 'center', paddingVertical: 4 },
  action: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  start: { justifyContent: 'flex-start' },
  center: { justifyContent: 'center' },
  end: { justifyContent: 'flex-end' },
  comment: { flexDirection: 'row', gap: 8 },
  bubble: { flexShrink: 1, paddingVertical: 8, paddingHorizontal: 12, borderRadius: 16 },
  plainComment: { flexShrink: 1 },
});
