/*
 * Draws HTML in one of two ways. `RenderHtml` first asks `toLinkedText` for plain pieces and draws
 * those with `LinkedText`; if there are none, `FullHtml` gives the source to the renderer library
 * with the theme's styles. Links go to `openLink` on both ways unless the caller brings a handler.
 */
import RenderHtmlView, { type RenderHTMLProps } from '@native-html/render';
import { useMemo } from 'react';
import { type TextStyle, useWindowDimensions } from 'react-native';
import { openExternalUrl } from '@/platform/links';
import { deepMemo } from './deepMemo';
import { LinkedText } from './LinkedText';
import { MAX_FONT_SIZE_MULTIPLIER } from './theme/textScale';
import { useTheme } from './theme/useTheme';
import { toLinkedText } from './toLinkedText';

/** Texts come from outside: nothing in them may load a picture, a page or a medium by being read. */
const IGNORED_TAGS = [
  'img',
  'picture',
  'svg',
  'video',
  'audio',
  'iframe',
  'object',
  'embed',
  'form',
  'input',
];

const TEXT_PROPS = { maxFontSizeMultiplier: MAX_FONT_SIZE_MULTIPLIER };

const openLink = (_event: unknown, href: string) => {
  void openExternalUrl(href);
};

/** Any HTML that the renderer knows. */
const FullHtml = ({ tagsStyles, renderersProps, ignoredDomTags, contentWidth, ...rest }: RenderHTMLProps) => {
  const { colors, fonts } = useTheme();
  const { width } = useWindowDimensions();
  // The order of the spreads decides who wins. A caller can replace the colours of `body` and `a`,
  // but neither the `pre` white space of `body` nor the zero margin of `p`, which come last.
  const styles = useMemo(
    () => ({
      ...tagsStyles,
      body: { color: colors.onSurface, ...tagsStyles?.body, whiteSpace: 'pre' as const },
      a: { color: colors.primary, textDecorationColor: colors.primary, ...tagsStyles?.a },
      p: { ...tagsStyles?.p, margin: 0 },
    }),
    [tagsStyles, colors],
  );
  const baseStyle = useMemo(() => ({ fontSize: fonts.bodyMedium.fontSize }), [fonts]);
  // Spread last, so a caller's `onPress` for `a` takes the place of `openLink`.
  const renderers = useMemo(
    () => ({ ...renderersProps, a: { onPress: openLink, ...renderersProps?.a } }),
    [renderersProps],
  );
  // A caller can add tags to the ignored ones, but not take one away.
  const ignored = useMemo(() => [...IGNORED_TAGS, ...(ignoredDomTags ?? [])], [ignoredDomTags]);
  return (
    <RenderHtmlView
      baseStyle={baseStyle}
      defaultTextProps={TEXT_PROPS}
      {...rest}
      contentWidth={contentWidth ?? width}
      tagsStyles={styles}
      renderersProps={renderers}
      ignoredDomTags={ignored}
    />
  );
};

/** An HTML fragment in the colours of the theme. */
export const RenderHtml = deepMemo((props: RenderHTMLProps) => {
  const html = 'html' in props.source ? props.source.html : undefined;
  const pieces = useMemo(() => (html ? toLinkedText(html) : undefined), [html]);
  if (!pieces) return <FullHtml {...props} />;
  // Of the props besides the source, only the styles of `body` and `a` and the link handler count
  // here.
  const { tagsStyles, renderersProps } = props;
  return (
    <LinkedText
      pieces={pieces}
      onLinkPress={{ onPress: openLink, ...renderersProps?.a }.onPress}
      style={tagsStyles?.body as TextStyle}
      linkStyle={tagsStyles?.a as TextStyle}
    />
  );
});
