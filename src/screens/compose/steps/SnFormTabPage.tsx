import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsFocused } from '@/core/hooks/page';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { Member } from '@/shared/records/member';
import type { SocialProfile } from '@/shared/records/profile';
import type { Tag } from '@/shared/records/tag';
import type { UrlShortnerDomain } from '@/shared/records/urlShortnerDomain';
import type { UserGroup } from '@/shared/records/userGroup';
import { ComposeForm } from '@/ui/publish/compose/form/ComposeForm';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SteadyScrollView } from '@/ui/shared/page/SteadyScrollView';
import { networkFormOf } from '../form/ComposePageForm';
import { type ComposePreviewMetadata, useComposePage, useComposePageForm } from '../form/ComposePageProvider';
import { useComposeField, useComposeValue } from '../form/useComposeField';
import { NETWORK_EXTRAS } from './NetworkExtras';
import { SharedExtras } from './SharedExtras';

interface Props {
  /** None: the tab for all networks. */
  socialNetwork?: SocialNetwork;
  /** The chosen channels that the tab is for. */
  profiles: readonly SocialProfile[];
  spaceId: string;
  metadata: readonly ComposePreviewMetadata[];
  tags: readonly Tag[];
  domains: readonly UrlShortnerDomain[];
  users: readonly Member[];
  groups: readonly UserGroup[];
}

const Content = ({ socialNetwork, domains, ...props }: Props & { disabled: boolean }) => {
  const { recordId } = useComposePage();
  const form = useComposePageForm();
  const isShown = useIsFocused();
  useEffect(() => {
    // A phone may not tell that a field is left together with its tab.
    if (!isShown) form.leaveField();
  }, [form, isShown]);
  return (
    <View onFocus={() => form.enterField()} onBlur={() => form.leaveField()}>
      <ComposeForm
        {...useComposeField(socialNetwork ? networkFormOf(socialNetwork) : 'composeFormGlobal')}
        {...props}
        recordId={recordId}
        keepsRemovedLinks
        socialNetwork={socialNetwork}
        shortenDomains={domains}
        facebookExtras={useComposeValue('facebookExtras')}
        twitterExtras={useComposeValue('twitterExtras')}
        instagramExtras={useComposeValue('instagramExtras')}
        linkedInExtras={useComposeValue('linkedInExtras')}
      />
    </View>
  );
};

/** The post as it is written for all networks, or for one of them. */
export const SnFormTabPage = deepMemo((props: Props) => {
  const { socialNetwork, profiles, spaceId } = props;
  const { submitting, isOpening } = useComposePage();
  const disabled = submitting || isOpening;
  const Extras = socialNetwork && NETWORK_EXTRAS[socialNetwork];
  const channels = profiles.filter(({ network }) => !socialNetwork || network === socialNetwork);
  const given = { profiles: channels, spaceId, disabled };
  return (
    <SteadyScrollView
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      automaticallyAdjustKeyboardInsets
      contentContainerStyle={styles.content}
    >
      <Content {...props} disabled={disabled} />
      <SharedExtras {...given} />
      {Extras && <Extras {...given} />}
    </SteadyScrollView>
  );
});

const styles = StyleSheet.create({ content: { paddingBottom: 32, gap: 12 } });
