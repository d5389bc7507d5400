import type { PageIcon } from './pageIcon';

/** How an organization wants to sound. Further fields are kept as the server sends them. */
export type BrandVoice = {
  id: string;
  organizationId: string;
  spaceId?: string;
  name?: string;
  icon?: PageIcon;
  attributes?: BrandVoiceAttributes;
};

export type BrandVoiceAttributes = {
  audience?: string;
  purpose?: string;
  tone?: string[];
  emotions?: string[];
  syntax?: string[];
  character?: string[];
  language?: string[];
};
