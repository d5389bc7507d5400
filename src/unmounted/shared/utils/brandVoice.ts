import type { PageIcon } from '@/shared/records/pageIcon';
import { pageIconRandom } from '@/shared/utils/pageIcon';

export type BrandVoiceValue = {
  name: string;
  icon: PageIcon;
  attributes: {
    audience: string;
    purpose: string;
    tone: string[];
    emotions: string[];
    syntax: string[];
    character: string[];
    language: string[];
  };
};

export const getBrandVoiceInitialValue = (): BrandVoiceValue => ({
  name: '',
  icon: pageIconRandom(),
  attributes: { audience: '', purpose: '', tone: [], emotions: [], syntax: [], character: [], language: [] },
});

export const manageBrandVoiceValidators = ({
  name,
  attributes: { purpose, audience },
}: Pick<BrandVoiceValue, 'name' | 'attributes'>) =>
  name && purpose && audience ? undefined : { required: true };
