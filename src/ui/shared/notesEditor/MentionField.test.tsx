import { render, screen } from '@testing-library/react-native';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { MentionField } from './MentionField';

/** An iPhone gives no touch to a fainter view, nor to what it holds. */
const FAINTEST = 0.01;

it('can be tapped into while a copy with coloured mentions stands before it', () => {
  const text = '@Aiko please call';
  const content = { text, mentions: [{ start: 0, end: 5, id: 'aiko', name: 'Aiko' }] };
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <MentionField content={content} value={text} accessibilityLabel="Note" />
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
  expect(screen.getByText('@Aiko', { includeHiddenElements: true })).toBeTruthy();
  const opacities: number[] = [];
  for (let view = screen.getByLabelText('Note').parent; view; view = view.parent) {
    const { opacity = 1 } = StyleSheet.flatten(view.props.style as StyleProp<ViewStyle>) ?? {};
    opacities.push(Number(opacity));
  }
  expect(Math.min(...opacities)).toBeGreaterThanOrEqual(FAINTEST);
});
