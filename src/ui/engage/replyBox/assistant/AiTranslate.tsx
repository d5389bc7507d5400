import { ScrollView } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { AiConstants, type LanguageCode } from '@/shared/constants/AiConstants';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { SelectListItem } from '@/ui/shared/selectList/SelectListItem';
import { BottomSheetV2 } from '@/ui/shared/sheet/BottomSheetV2';
import { AiPreview, type AiPreviewProps } from './AiPreview';

interface Props extends Omit<AiPreviewProps, 'promptKey' | 'onSelected'> {
  onLanguageSelected: (code: LanguageCode) => void;
}

/** Translates the text into a language that the member picks first. */
export const AiTranslate = ({ onLanguageSelected, ...preview }: Props) => {
  const { bottom } = useSafeAreaInsets();
  const title = useIntl().formatMessage({ id: 'engage.conversationDetail.aiAssistant.' });
  return (
    <BottomSheetV2
      title={title}
      contentHeight={false}
      snapPoints={['90%']}
      anchor={(present) => (
        <SelectListItem
          title={title}
          right={(slot) => <TlWebIcon {...slot} name="navigate-next" />}
          onPress={present}
        />
      )}
    >
      <ScrollView contentContainerStyle={{ paddingHorizontal: 8, paddingBottom: bottom + 8 }}>
        {AiConstants.LANG_OPTIONS.map(({ id }) => (
          <AiPreview key={id} {...preview} promptKey={id} onSelected={() => onLanguageSelected(id)} />
        ))}
      </ScrollView>
    </BottomSheetV2>
  );
};
