import { useIntl } from '@/i18n/useIntl';
import { TRIAL_REEL_INITIAL_VALUE } from '@/shared/compose/networks/instagram';
import { InstagramConstants } from '@/shared/constants/InstagramConstants';
import { deepMemo } from '@/ui/shared/deepMemo';
import { CheckboxBlock } from '../../controls/CheckboxBlock';
import { ChoiceSelect } from '../../controls/ChoiceSelect';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

type TrialParams = { graduationStrategy: string };

const { graduationStrategy: DEFAULT_STRATEGY } = TRIAL_REEL_INITIAL_VALUE;

/** Whether the reel is shown to strangers first, and how it reaches the followers then. */
export const TrialReel = deepMemo(
  ({ value, onChange, disabled }: ComposeFieldProps<TrialParams, TrialParams | null>) => {
    const { formatMessage } = useIntl();
    const label = formatMessage({ id: 'compose.instagram.trialReel.graduationStrategy.label' });
    return (
      <CheckboxBlock
        value={!!value}
        onChange={(isTrial) => onChange(isTrial ? { graduationStrategy: DEFAULT_STRATEGY } : null)}
        disabled={disabled}
        icon="instagram-reels"
        title={formatMessage({ id: 'compose.instagram.trialReel.title' })}
        label={formatMessage({ id: 'compose.instagram.trialReel.checkbox' })}
        description={formatMessage({ id: 'compose.instagram.trialReel.description' })}
      >
        {value && (
          <ChoiceSelect<string>
            title={label}
            label={label}
            choices={InstagramConstants.GRADUATION_STRATEGIES}
            value={value.graduationStrategy || DEFAULT_STRATEGY}
            onChange={(graduationStrategy) => onChange({ graduationStrategy })}
            toLabel={(type) =>
              formatMessage({ id: 'compose.instagram.trialReel.graduationStrategy.options' }, { value: type })
            }
            toDescription={(type) =>
              formatMessage(
                { id: 'compose.instagram.trialReel.graduationStrategy.description' },
                { value: type },
              )
            }
            disabled={disabled}
          />
        )}
      </CheckboxBlock>
    );
  },
);
