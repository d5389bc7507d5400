import { type CustomTextualRenderer, HTMLContentModel, HTMLElementModel } from '@native-html/render';
import { createContext, useContext, useMemo } from 'react';
import { type GestureResponderEvent, View, type ViewProps } from 'react-native';
import type { TextTag } from '@/shared/records/textTag';
import { deepMemo } from '../deepMemo';
import { RenderHtml } from '../RenderHtml';
import { useTheme } from '../theme/useTheme';
import { notesToHtml, TEXT_TAG, TEXT_TAG_DATA } from './notesHtml';

type OnTagPress = (press: { data: TextTag; event: GestureResponderEvent }) => void;

interface Props extends ViewProps {
  /** Markdown. */
  text?: string | null;
  textTags?: readonly TextTag[];
  onTagPress?: OnTagPress;
}

const TagPressContext = createContext<OnTagPress | undefined>(undefined);

const Chip: CustomTextualRenderer = ({ TDefaultRenderer, ...props }) => {
  const onTagPress = useContext(TagPressContext);
  const data = props.tnode.attributes[TEXT_TAG_DATA];
  return (
    <TDefaultRenderer
      {...props}
      onPress={onTagPress && data ? (event) => onTagPress({ data: JSON.parse(data), event }) : undefined}
    />
  );
};

const models = {
  [TEXT_TAG]: HTMLElementModel.fromCustomModel({
    tagName: TEXT_TAG,
    contentModel: HTMLContentModel.textual,
  }),
};
const renderers = { [TEXT_TAG]: Chip };

/** A text written in Markdown, with tagged ranges as small chips. */
export const NotesText = deepMemo(({ text, textTags, onTagPress, ...rest }: Props) => {
  const { colors, fonts } = useTheme();
  const source = useMemo(() => ({ html: notesToHtml(text ?? '', textTags) }), [text, textTags]);
  const tagsStyles = useMemo(
    () => ({
      body: { lineHeight: fonts.bodyMedium.lineHeight },
      [TEXT_TAG]: {
        borderRadius: 4,
        fontSize: fonts.bodyMedium.fontSize * 0.8,
        color: colors.secondary,
        backgroundColor: colors.secondaryContainer,
      },
    }),
    [colors, fonts],
  );
  return (
    <View {...rest}>
      <TagPressContext.Provider value={onTagPress}>
        <RenderHtml
          source={source}
          tagsStyles={tagsStyles}
          customHTMLElementModels={models}
          renderers={renderers}
        />
      </TagPressContext.Provider>
    </View>
  );
});
