import { Fragment, useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { COMPOSE_SCHEDULER_EXTRAS_INNER } from '@/shared/compose/initialValues';
import { composeSchedulerInnerToOuter, composeSchedulerOuterToInner } from '@/shared/compose/scheduler';
import type { ComposeSchedulerInner, SchedulerExtras } from '@/shared/records/composeValue';
import type { PublishCategory } from '@/shared/records/publishCategory';
import { dayjs } from '@/shared/utils/dayjs';
import { serviceNow } from '@/shared/utils/serviceClock';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { Divider } from '@/ui/shared/Divider';
import { Datetime } from '@/ui/shared/datetime/Datetime';
import { deepMemo } from '@/ui/shared/deepMemo';
import { RadioButtonGroup, RadioButtonItem } from '@/ui/shared/RadioButton';
import { useBlockForm } from '../../controls/useBlockForm';
import { CategorySelect } from './CategorySelect';

interface Props {
  value?: SchedulerExtras | null;
  onChange: (value: SchedulerExtras) => void;
  disabled?: boolean;
  categories: readonly PublishCategory[];
}

const TYPES = ['SCHEDULED', 'CATEGORY', 'NOW'] as const;
type Type = (typeof TYPES)[number];

/** Decides when the post goes out. */
export const Scheduler = deepMemo(({ value, onChange, disabled, categories }: Props) => {
  const { formatMessage } = useIntl();
  const toOuter = (inner: ComposeSchedulerInner): SchedulerExtras | undefined => {
    const outer = composeSchedulerInnerToOuter(inner);
    const { networkSchedules, scheduledByNetwork } = value?.scheduler ?? {};
    if (outer?.scheduler.type !== 'SCHEDULED' || !networkSchedules?.length) return outer;
    // Times of single networks cannot be edited here, and stay as they are.
    return { scheduler: { ...outer.scheduler, networkSchedules, scheduledByNetwork } };
  };
  const { form, values, field } = useBlockForm<SchedulerExtras | null | undefined, ComposeSchedulerInner>({
    value,
    onChange: (outer) => outer && onChange(outer),
    disabled,
    defaultValues: COMPOSE_SCHEDULER_EXTRAS_INNER,
    outerToInner: composeSchedulerOuterToInner,
    innerToOuter: toOuter,
  });

  const writeBack = useEffectEvent(() => {
    const outer = toOuter(form.getValues());
    if (outer) onChange(outer);
  });
  useEffect(() => writeBack(), []);

  const changeType = (type: Type) => {
    // Its own time stays, also one that has passed: a draft may keep it.
    if (type === values.type) return;
    // The time that is offered may have passed while the page was open, and the post would go out at once.
    if (type === 'SCHEDULED' && !dayjs(values.scheduled).isAfter(serviceNow())) {
      field('scheduled').onChange(COMPOSE_SCHEDULER_EXTRAS_INNER.scheduled);
    }
    field('type').onChange(type);
  };
  const now = serviceNow();
  const days = { validRange: { startDate: now, endDate: dayjs(now).add(6, 'month').toDate() } };
  return (
    <View>
      <BlockTitle left="notifications" title={formatMessage({ id: 'compose.scheduler.title' })} />
      <RadioButtonGroup value={values.type} onValueChange={(type) => changeType(type as Type)}>
        {TYPES.map((type, index) => (
          <Fragment key={type}>
            {index > 0 && <Divider />}
            <RadioButtonItem
              value={type}
              label={formatMessage({ id: 'compose.scheduler.type.label' }, { type })}
            />
            {type === 'SCHEDULED' && values.type === type && (
              <Datetime {...field('scheduled')} datePickerOptions={days} style={styles.answer} />
            )}
            {type === 'CATEGORY' && values.type === type && (
              <View style={styles.answer}>
                <CategorySelect {...field('category')} data={categories} />
              </View>
            )}
          </Fragment>
        ))}
      </RadioButtonGroup>
    </View>
  );
});

const styles = StyleSheet.create({ answer: { paddingHorizontal: 16, paddingBottom: 12 } });
