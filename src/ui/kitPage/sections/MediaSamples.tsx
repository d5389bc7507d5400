import { useCallback, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import type { MediaEntity } from '@/shared/records/media';
import { Button } from '@/ui/shared/buttons/Button';
import { MediaGridItem } from '@/ui/shared/media/MediaGridItem';
import { MediaPickerBottomSheet } from '@/ui/shared/mediaPicker/MediaPickerBottomSheet';
import { MediaUploadQueueBlock } from '@/ui/shared/mediaUpload/MediaUploadQueueBlock';
import type { MediaUploadQueueContainer } from '@/ui/shared/mediaUpload/useMediaUploadQueueContainer';
import { Sample, Samples } from '../Samples';

interface StripProps {
  /** Reaches the queue of the strip that is open. */
  picked: { current?: MediaUploadQueueContainer | null };
  medias: MediaEntity[];
  onMedia: (media: MediaEntity) => void;
}

const Strip = ({ picked, medias, onMedia }: StripProps) => {
  const queue = useRef<MediaUploadQueueContainer>(null);
  useEffect(() => {
    picked.current = queue.current;
    const listening = queue.current?.events.mediaSelected$.subscribe(onMedia);
    return () => listening?.unsubscribe();
  }, [picked, onMedia]);
  return (
    <View>
      <MediaUploadQueueBlock ref={queue} recordId="kit" />
      <View style={{ flexDirection: 'row', flexWrap: 'wrap' }}>
        {medias.map((media) => (
          <MediaGridItem key={media.id} media={media} width={80} />
        ))}
      </View>
    </View>
  );
};

export const MediaSamples = () => {
  const queue = useRef<MediaUploadQueueContainer>(null);
  const [isOpen, setOpen] = useState(true);
  const [medias, setMedias] = useState<MediaEntity[]>([]);
  const addMedia = useCallback((media: MediaEntity) => setMedias((known) => [media, ...known]), []);
  return (
    <Samples>
      <Sample title="Pick, upload; uploads go on while the strip is left" row>
        <MediaPickerBottomSheet
          spaceId="s1"
          recordId="sample"
          link="https://example.com"
          onSelected={(media) => queue.current?.addToUploadQueue(media)}
        />
        <Button onPress={() => setOpen(!isOpen)}>{isOpen ? 'Leave' : 'Return'}</Button>
      </Sample>
      {isOpen && <Strip picked={queue} medias={medias} onMedia={addMedia} />}
      <Sample title="Photos only">
        <MediaPickerBottomSheet
          spaceId="s1"
          recordId="sample"
          mediaTypes={['photo']}
          bottomSheetTitle="Photos"
          onSelected={(media) => queue.current?.addToUploadQueue(media)}
        />
      </Sample>
    </Samples>
  );
};
