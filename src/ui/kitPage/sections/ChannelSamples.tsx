import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EntityConstants } from '@/shared/constants/EntityConstants';
import { Button } from '@/ui/shared/buttons/Button';
import { ChannelOrGroupBottomSheet } from '@/ui/shared/channels/ChannelOrGroupBottomSheet';
import { ChannelOrGroupItem } from '@/ui/shared/channels/ChannelOrGroupItem';
import { ChannelOrGroupSelect } from '@/ui/shared/channels/ChannelOrGroupSelect';
import { SnAvatar } from '@/ui/shared/channels/SnAvatar';
import { SnIcon } from '@/ui/shared/channels/SnIcon';
import { SocialNetwork } from '@/ui/shared/channels/SocialNetwork';
import { Sample, Samples } from '../Samples';
import { CHANNEL_GROUPS, CHANNELS } from '../sampleWorkspace';

export const ChannelSamples = () => {
  const [chosen, setChosen] = useState<string[]>(['c1']);
  return (
    <Samples>
      <Sample title="Every network: bare, round and square">
        {EntityConstants.CHANNELS.map((network) => (
          <View key={network} style={styles.network}>
            <SnIcon socialNetwork={network} />
            <SnIcon socialNetwork={network} background="round" />
            <SnIcon socialNetwork={network} background="square" />
            <SocialNetwork socialNetwork={network} />
          </View>
        ))}
      </Sample>
      <Sample row title="Avatars">
        {CHANNELS.map((channel) => (
          <SnAvatar key={channel.id} {...channel} />
        ))}
        <SnAvatar {...CHANNELS[0]!} size={24} />
      </Sample>
      <Sample title="Items">
        {[...CHANNELS, ...CHANNEL_GROUPS].map((item) => (
          <ChannelOrGroupItem key={item.id} profile={item} showLabel />
        ))}
      </Sample>
      <Sample title="Picker with Done">
        <ChannelOrGroupBottomSheet
          multiple
          delayedOnChange
          profiles={CHANNELS}
          groups={CHANNEL_GROUPS}
          value={chosen}
          onChange={setChosen}
        >
          {(open) => <Button mode="outlined" onPress={open}>{`Channels: ${chosen.join(', ')}`}</Button>}
        </ChannelOrGroupBottomSheet>
        <ChannelOrGroupBottomSheet profiles={CHANNELS} groups={CHANNEL_GROUPS} disabled />
      </Sample>
      <Sample title="Search over a flat list">
        <View style={styles.list}>
          <ChannelOrGroupSelect
            hasGroups
            profiles={CHANNELS}
            profileGroups={CHANNEL_GROUPS}
            value={chosen}
            onChange={(id) => setChosen([String(id)])}
          />
        </View>
      </Sample>
    </Samples>
  );
};

const styles = StyleSheet.create({
  network: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  list: { height: 360 },
});
