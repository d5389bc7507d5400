import { StyleSheet, View } from 'react-native';
import { filter, takeUntil } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { MediaApiService } from '@/api/mediaServices';
import { useOneAtATime } from '@/core/hooks/useOneAtATime';
import { useIntl } from '@/i18n/useIntl';
import type { MediaEntity } from '@/shared/records/media';
import { useMediaSession } from '@/store/publish/medias/useMediaSession';
import { Button } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';

interface Props {
  media: MediaEntity;
  onGenerated: (text: string) => void;
}

/** Lets the service describe a picture. */
export const AIAltTextGenerator = deepMemo(({ media, onGenerated }: Props) => {
  const { formatMessage } = useIntl();
  const mediaApi = useApiService(MediaApiService);
  const takeSession = useMediaSession();
  const { isBusy, start } = useOneAtATime();
  const [, showError] = useSnackbar(
    formatMessage({ id: 'compose.media.item.actions.generateAlt.errorMessage' }),
  );
  const onGenerateAltText = () => {
    const session = takeSession(media.id);
    start(mediaApi.generateAltText(media.id).pipe(takeUntil(session.ended$), filter(session.isCurrent)), {
      next: (answer) => (answer?.normal ? onGenerated(answer.normal) : showError()),
      error: () => session.isCurrent() && showError(),
    });
  };
  return (
    <View style={styles.row}>
      <Button
        mode="outlined"
        accessibilityLabel={formatMessage({
          id: 'compose.media.item.actions.generateAlt.accessibilityLabel',
        })}
        loading={isBusy}
        disabled={isBusy}
        onPress={onGenerateAltText}
      >
        {formatMessage({ id: 'compose.media.item.actions.generateAlt.title' })}
      </Button>
    </View>
  );
});

const styles = StyleSheet.create({ row: { flexDirection: 'row', justifyContent: 'flex-end' } });
