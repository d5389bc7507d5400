import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { type VideoComponentProps, VideoComponentProvider } from '@/core/bridges/videoComponent';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { noteTouch } from '@/platform/touches';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { FlatList } from '@/ui/shared/list/FlatList';
import { ListItem } from '@/ui/shared/list/ListItem';
import { Image } from '@/ui/shared/media/Image';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { QuietDecoration } from '@/ui/shared/QuietDecoration';
import { BottomSheetHost } from '@/ui/shared/sheet/BottomSheet';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { type KitLook, readLook, writeLook } from './kitLook';
import { SampleWorkspace } from './sampleWorkspace';
import { sections } from './sections';

const StillPicture = ({ poster, source: _film, onError: _fails, ...rest }: VideoComponentProps) => (
  <Image {...(rest as object)} source={{ uri: poster }} />
);

const Page = ({ look, onLookChange }: { look: KitLook; onLookChange: (look: KitLook) => void }) => {
  const { colors } = useTheme();
  const [title, setTitle] = useState(look.section);
  const Section: ComponentType | undefined = sections.find((section) => section.title === title)?.component;
  const open = (next: string | undefined) => {
    setTitle(next);
    onLookChange({ ...look, section: next });
  };
  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      <PageAppbar title={Section ? title : 'Kit'} onBackPress={() => open(undefined)}>
        <IconButton
          icon={look.dark ? 'light-mode' : 'dark-mode'}
          accessibilityLabel="Theme"
          onPress={() => onLookChange({ ...look, dark: !look.dark })}
        />
        <IconButton
          icon="translate"
          accessibilityLabel="Language"
          onPress={() => onLookChange({ ...look, locale: look.locale === 'en' ? 'ja' : 'en' })}
        />
        <IconButton
          icon="text-input"
          accessibilityLabel="Text size"
          onPress={() => onLookChange({ ...look, fontScale: look.fontScale === 1 ? 1.5 : 1 })}
        />
      </PageAppbar>
      {Section ? (
        <Section />
      ) : (
        <ScreenWrapper withScrollView={false}>
          <FlatList
            data={sections}
            keyExtractor={(section) => section.title}
            renderItem={({ item }) => (
              <ListItem
                title={item.title}
                onPress={() => open(item.title)}
                right={(props) => <TlWebIcon {...props} name="navigate-next" />}
              />
            )}
          />
        </ScreenWrapper>
      )}
    </View>
  );
};

/** Shows what screens are made of, in every state, theme, language and text size. */
export const App = () => {
  const [look, setLook] = useState(readLook);
  const change = (next: KitLook) => {
    writeLook(next);
    setLook(next);
  };
  return (
    <GestureHandlerRootView style={styles.page} onStartShouldSetResponderCapture={noteTouch}>
      <SafeAreaProvider>
        <TranslateMessageProvider locale={look.locale}>
          <VideoComponentProvider VideoComponent={StillPicture}>
            <QuietDecoration>
              {/* A text size is read once: another one starts the page anew. */}
              <PaperProviderWrapper key={look.fontScale} dark={look.dark}>
                <SampleWorkspace>
                  <BottomSheetHost>
                    <Page look={look} onLookChange={change} />
                  </BottomSheetHost>
                </SampleWorkspace>
              </PaperProviderWrapper>
            </QuietDecoration>
          </VideoComponentProvider>
        </TranslateMessageProvider>
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
