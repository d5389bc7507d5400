import { useEffect, useState } from 'react';
import { defer, map, merge, Observable, of, retry, switchMap, tap, timer } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { type ApiError, apiErrorStatus, getApiErrorTitle, isRefusal } from '@/api/http/ApiError';
import {
  ComposePostApiService,
  type ComposeViolation,
  type PostPreviewsResponse,
} from '@/api/publishServices';
import { comeback$ } from '@/platform/absence/comeback';
import { getComposeSnLinkSettingsMap } from '@/shared/compose/linkSettings';
import { EntityConstants } from '@/shared/constants/EntityConstants';
import type { ComposeFormValue, ComposePageValueV1 } from '@/shared/records/composeValue';
import type { SocialProfile } from '@/shared/records/profile';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { pauseAfter } from '@/shared/utils/pauseAfter';
import type { ComposePageForm } from './ComposePageForm';
import type { ComposePreviewMetadata, PostPreviews } from './ComposePageProvider';
import { type ChannelsByNetwork, usePostBodies } from './usePostBodies';

const REST_MS = 3_000;

/** What previews show. The rest is read when they are asked for. */
const SHOWN: readonly (keyof ComposePageValueV1)[] = [
  'socialProfiles',
  'twitterThreads',
  'composeFormSn',
  'schedulerExtras',
  'locationExtras',
  'sponsorExtras',
  'boostingExtras',
  'targetingExtras',
  'facebookExtras',
  'gmbExtras',
  'instagramExtras',
  'linkedInExtras',
  'pinterestExtras',
  'twitterExtras',
  'tikTokExtras',
  'youTubeExtras',
];

interface Shown {
  postPreviews: PostPreviews;
  postPreviewsMetadata: ComposePreviewMetadata[];
  previewedForms?: ComposePageValueV1['composeFormSn'];
  violations: ComposeViolation[] | null;
}

const NOTHING: Shown = { postPreviews: [], postPreviewsMetadata: [], violations: null };

const toShown = (
  { publishPosts, error }: PostPreviewsResponse,
  previewedForms: ComposePageValueV1['composeFormSn'],
): Shown => {
  const postPreviews = publishPosts ?? [];
  return {
    postPreviews,
    postPreviewsMetadata: postPreviews.map(({ channel, metadata }) => ({
      profile: channel as SocialProfile | undefined,
      textLength: metadata?.textLength,
    })),
    previewedForms,
    violations: error?.violations ?? null,
  };
};

/** What a member can mend shows like a broken rule. Any other failure is over at the next attempt. */
const toRefusal = (failure: ApiError): Shown => {
  const title = getApiErrorTitle(failure);
  const status = apiErrorStatus(failure);
  const isMine = status && status !== 429 && isRefusal(failure);
  return isMine && title ? { ...NOTHING, violations: [{ title }] } : NOTHING;
};

const isSameForm = (a: ComposeFormValue = {}, b: ComposeFormValue = {}) =>
  a === b || isDeepEqual({ ...a, linkSettingsExtras: undefined }, { ...b, linkSettingsExtras: undefined });

/** The cards of links are what a preview told. They can differ each time, by no more than the signature of a picture. */
const isSameShown = (field: keyof ComposePageValueV1, a: ComposePageValueV1, b: ComposePageValueV1) =>
  a[field] === b[field] ||
  (field === 'composeFormSn' &&
    EntityConstants.SOCIAL_NETWORKS.every((network) =>
      isSameForm(a.composeFormSn[network], b.composeFormSn[network]),
    ));

/** Each time what a preview shows has become another, and once at the start. */
const changesOfShown = (form: ComposePageForm): Observable<void> => {
  let seen = form.value;
  return new Observable((subscriber) => {
    subscriber.next();
    return form.drawn$.subscribe(() => {
      const before = seen;
      seen = form.value;
      if (!SHOWN.every((field) => isSameShown(field, before, seen))) subscriber.next();
    });
  });
};

/** Shows how each channel will publish the post, and what is wrong with it, once the member rests. */
export const usePostPreviews = (
  form: ComposePageForm,
  channels: ChannelsByNetwork,
  spaceId: string | undefined,
): Shown => {
  const composePostApi = useApiService(ComposePostApiService);
  const toBodies = usePostBodies(form);
  const [shown, setShown] = useState(NOTHING);

  useEffect(() => {
    const ask$ = defer(() => {
      const bodies = toBodies();
      const forms = form.value.composeFormSn;
      if (!spaceId || bodies.length === 0) return of(NOTHING);
      return composePostApi.getPostPreviews(spaceId, bodies).pipe(
        map((answer) => {
          if (answer?.publishPosts?.length || answer?.error?.violations?.length)
            return toShown(answer, forms);
          throw new Error('An answer without previews');
        }),
      );
    });
    const previews = changesOfShown(form)
      .pipe(
        switchMap(() =>
          timer(REST_MS).pipe(
            switchMap(() => ask$),
            tap({ error: (failure) => setShown(toRefusal(failure)) }),
            // Without previews nothing can be sent, and nobody would know why.
            retry({
              delay: (_error, count) => merge(timer(pauseAfter(count, REST_MS)), comeback$),
            }),
          ),
        ),
      )
      .subscribe((next) => {
        setShown(next);
        if (next.postPreviews.length === 0) return;
        const current = Object.fromEntries(
          EntityConstants.SOCIAL_NETWORKS.map((network) => [
            network,
            form.value.composeFormSn[network]?.linkSettingsExtras ?? [],
          ]),
        );
        const cards = getComposeSnLinkSettingsMap(channels, next.postPreviews, current);
        form.setLinkCards(Object.fromEntries(Object.entries(cards).filter(([, items]) => items.length > 0)));
      });
    return () => previews.unsubscribe();
  }, [channels, composePostApi, form, spaceId, toBodies]);

  return shown;
};
