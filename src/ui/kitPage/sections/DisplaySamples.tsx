import { StyleSheet } from 'react-native';
import type { PageIcon as PageIconRecord } from '@/shared/records/pageIcon';
import { Avatar } from '@/ui/shared/Avatar';
import { Attachments } from '@/ui/shared/attachments/Attachments';
import { Badge } from '@/ui/shared/Badge';
import { Card } from '@/ui/shared/Card';
import { Dot } from '@/ui/shared/Dot';
import { ActivityIndicator } from '@/ui/shared/feedback/ActivityIndicator';
import { EmptyState } from '@/ui/shared/feedback/EmptyState';
import { ProgressBar } from '@/ui/shared/feedback/ProgressBar';
import { Logo } from '@/ui/shared/icon/Logo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { CountItemsMore } from '@/ui/shared/list/CountItemsMore';
import { RenderHtml } from '@/ui/shared/RenderHtml';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { Sample, Samples } from '../Samples';

const picture = (color: string) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="300" height="200"><rect width="300" height="200" fill="${color}"/></svg>`)}`;

const ICONS: PageIconRecord[] = [
  { type: 'emoji', emoji: '🎉' },
  { type: 'external', external: { url: picture('#4989f5') } },
  { type: 'color', color: 'lightgray' },
  { type: 'color', color: 'red' },
  { type: 'avatar', avatar: { initials: 'Ann Smith', url: null } },
  { type: 'avatar', avatar: { initials: 'Bob', url: null, color: '#ffc83d' } },
  { type: 'webIcon', webIcon: { webIcon: 'tag', color: 'red' } },
];

const HTML =
  '<p>Hello <b>Ann</b>, see <a href="https://example.com">our page</a>.</p><img src="https://example.com/pixel.png"><script>alert(1)</script>';

const photo = (color: string) => ({ type: 'photo', media: { imageSrc: picture(color) } });

export const DisplaySamples = () => {
  const { colors } = useTheme();
  return (
    <Samples>
      <Sample row title="Logo">
        <Logo style={styles.mark} />
        <Logo type="flat" style={styles.wordmark} />
      </Sample>
      <Sample row title="Avatars">
        <Avatar text="Alpha Beta" />
        <Avatar text="alpha" size={32} />
        <Avatar text="" size={28} />
        <Avatar />
        <Avatar text="Broken picture" imgSrc="data:image/png;base64,AAAA" />
        <Avatar text="With a picture" imgSrc={picture('#107836')} />
      </Sample>
      <Sample row title="Page icons">
        {ICONS.map((icon) => (
          <PageIcon key={JSON.stringify(icon)} icon={icon} size={32} />
        ))}
      </Sample>
      <Sample row title="Small pieces">
        <Badge value={3} />
        <Badge value={120} size="md" />
        <Dot size={16} color={colors.success} />
        <CountItemsMore value={4} />
        <ActivityIndicator />
      </Sample>
      <ProgressBar />
      <Card style={styles.card}>
        <Text>A raised card</Text>
      </Card>
      <Sample title="HTML from outside: text and links, nothing else">
        <RenderHtml source={{ html: HTML }} />
      </Sample>
      <Sample title="Media">
        <Attachments
          attachments={[photo('#5c8a6a'), photo('#8b6d8d'), photo('#4989f5')]}
          onMediaPreviewOpen={() => {}}
        />
        <Attachments
          attachments={[{ type: 'video', media: { source: 'film.mp4', imageSrc: picture('#325ca8') } }]}
        />
      </Sample>
      <Sample title="Location, link and file">
        <Attachments
          attachments={[
            {
              type: 'file',
              title: 'Price list',
              media: { contentType: 'application/pdf', source: 'https://example.com/a.pdf' },
            },
            {
              type: 'link',
              title: 'Our new opening hours',
              url: 'https://example.com',
              media: { imageSrc: picture('#d8e2ff') },
            },
            {
              type: 'location',
              title: 'Lake House',
              url: 'https://example.com/map',
              location: { address: '1 Lake Road' },
            },
          ]}
          callToAction={{ type: 'book now' }}
        />
      </Sample>
      <Sample title="Story">
        <Attachments isStory attachments={[photo('#5c8a6a'), photo('#8b6d8d')]} />
      </Sample>
      <Sample title="Empty list">
        <EmptyState
          title="No tags yet"
          actionTitle="Add a tag"
          hcArticleTitle="About tags"
          hcArticleLink="https://example.com"
        />
      </Sample>
    </Samples>
  );
};

const styles = StyleSheet.create({
  mark: { width: 64, height: 64 },
  wordmark: { width: 225, height: 48 },
  card: { padding: 16 },
});
