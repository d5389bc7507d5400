import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { MediaHelper } from '@/shared/utils/media/MediaHelper';
import { Button } from '../buttons/Button';
import { deepMemo } from '../deepMemo';
import { Menu } from '../Menu';

export type FreeMediaKind = 'photo' | 'gif';

export const getSources = (mediaType: FreeMediaKind): readonly string[] =>
  mediaType === 'gif' ? MediaHelper.ALLOWED_GIF_MEDIA_SOURCES : MediaHelper.ALLOWED_IMAGE_MEDIA_SOURCES;

interface Props {
  value?: string;
  onChange: (source: string) => void;
  disabled?: boolean;
  mediaType?: FreeMediaKind;
}

/** Where free pictures are looked for. */
export const SourceSelect = deepMemo(
  ({ value = 'unsplash', onChange, disabled, mediaType = 'photo' }: Props) => {
    const { formatMessage } = useIntl();
    const sources = getSources(mediaType);
    const isKnown = sources.includes(value);
    useEffect(() => {
      if (!isKnown) onChange(sources[0]);
    }, [isKnown, onChange, sources]);
    const toLabel = (source: string) =>
      formatMessage({ id: 'media.pickers.freeImages.source.label' }, { source });
    return (
      <Menu
        anchor={(openMenu) => (
          <Button
            mode="contained-tonal"
            icon="chevron-down"
            contentStyle={styles.iconLast}
            disabled={disabled}
            onPress={openMenu}
          >
            {toLabel(value)}
          </Button>
        )}
      >
        {(closeMenu) =>
          sources.map((source) => (
            <Menu.Item
              key={source}
              title={toLabel(source)}
              onPress={() => {
                onChange(source);
                closeMenu();
              }}
            />
          ))
        }
      </Menu>
    );
  },
);

const styles = StyleSheet.create({ iconLast: { flexDirection: 'row-reverse' } });
