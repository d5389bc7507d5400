import { createContext, type PropsWithChildren, useContext } from 'react';
import type { ComposeViolation, PostPreviewsResponse } from '@/api/publishServices';
import type { ComposePageValueV1 } from '@/shared/records/composeValue';
import type { SocialProfile } from '@/shared/records/profile';
import type { ComposePageForm } from './ComposePageForm';

export type PostPreviews = NonNullable<PostPreviewsResponse['publishPosts']>;

export interface ComposePreviewMetadata {
  profile?: SocialProfile;
  textLength?: number;
}

/** A chosen channel on which nothing can be published now. */
export interface LostChannel {
  id: string;
  /** Unknown of one that was gone before the page was opened. */
  name?: string;
}

interface ComposePageContextValue {
  /** What stands in the way of publishing, as the last preview told. */
  violations: ComposeViolation[] | null;
  postPreviews: PostPreviews;
  /** One for each preview, in the same order. */
  postPreviewsMetadata: ComposePreviewMetadata[];
  /** What they show, by network: the member may have written on since. */
  previewedForms?: ComposePageValueV1['composeFormSn'];
  submitting: boolean;
  /** Leads to a form by its name when the member has to look at it first. */
  onSubmit: (showForm?: (name: string) => void) => void;
  /** The post that is edited; null for a new one. */
  postId: string | null;
  /** Whose uploads end up in this post. */
  recordId?: string;
  /** True until it is known what the member is to see here: nothing can be changed or sent before. */
  isOpening: boolean;
  /** Pictures, films and texts about them that are still on their way. The post must not leave without them. */
  uploadCount: number;
  lostChannels: LostChannel[];
}

/** What another host need not tell. */
const CALM_PAGE = { isOpening: false, uploadCount: 0, lostChannels: [] as LostChannel[] };

type ProvidedPage = Omit<ComposePageContextValue, keyof typeof CALM_PAGE> & Partial<typeof CALM_PAGE>;

const ComposePageContext = createContext<ComposePageContextValue | null>(null);
const ComposePageFormContext = createContext<ComposePageForm | null>(null);

/** Hands the one form of the composer, and what the page knows of it, to every step. */
export const ComposePageProvider = ({
  form,
  children,
  // The page is drawn anew only when one of these has changed.
  ...page
}: PropsWithChildren<ProvidedPage & { form: ComposePageForm }>) => (
  <ComposePageFormContext.Provider value={form}>
    <ComposePageContext.Provider value={{ ...CALM_PAGE, ...page }}>{children}</ComposePageContext.Provider>
  </ComposePageFormContext.Provider>
);

const provided = <Value,>(value: Value | null): Value => {
  if (!value) throw new Error('useComposePage must be used inside ComposePageProvider');
  return value;
};

export const useComposePage = () => provided(useContext(ComposePageContext));
export const useComposePageForm = () => provided(useContext(ComposePageFormContext));
export const useComposePagePostPreviews = () => useComposePage().postPreviews;
export const useComposePagePostPreviewsMetadata = () => useComposePage().postPreviewsMetadata;
export const useComposePageViolations = () => useComposePage().violations;
