/*
 * Draws the same contents as previews on whichever network is picked, so that the networks can be
 * compared one after another. A button sets the network in state, and the next render builds all
 * the posts anew from it. Contents that belong to that network alone follow, and a last sample
 * passes an array of posts with hardly any content.
 */
import { useState } from 'react';
import type { PublishPost } from '@/shared/records/publishPost';
import { PostPreview } from '@/ui/publish/post/previews/PostPreview';
import { Button } from '@/ui/shared/buttons/Button';
import { Sample, Samples } from '../Samples';
import { CONTENTS, channelOf, NETWORKS, OWN_CONTENTS, postOn } from './samplePosts';

/** The same posts on the network that is chosen, and what only this one knows. */
export const PostPreviewSamples = () => {
  // The first network is the start, so NETWORKS must not be empty.
  const [network, setNetwork] = useState(NETWORKS[0]!);
  // Keys are the titles, so a common sample stays mounted when the network changes and merely gets
  // a new value. A network without contents of its own falls back to an empty object and adds no
  // samples. The last array covers a null content, a fixed bluesky post, and null text and
  // attachments, which need the cast to pass the type check.
  return (
    <Samples>
      <Sample title="Network" row>
        {NETWORKS.map((name) => (
          <Button
            key={name}
            compact
            mode={name === network ? 'contained' : 'text'}
            onPress={() => setNetwork(name)}
          >
            {name}
          </Button>
        ))}
      </Sample>
      {Object.entries(CONTENTS).map(([title, content]) => (
        <Sample key={title} title={title}>
          <PostPreview value={postOn(network, content)} />
        </Sample>
      ))}
      {Object.entries(OWN_CONTENTS[network] ?? {}).map(([title, post]) => (
        <Sample key={title} title={title}>
          <PostPreview value={postOn(network, null, post)} />
        </Sample>
      ))}
      <Sample title="Nothing but the channel, and several at once">
        <PostPreview
          value={[
            { channel: { network }, content: null },
            { channel: channelOf('bluesky'), content: { text: 'No preview' } },
            {
              channel: { network },
              content: { text: null, attachments: null } as unknown as PublishPost['content'],
            },
          ]}
        />
      </Sample>
    </Samples>
  );
};
