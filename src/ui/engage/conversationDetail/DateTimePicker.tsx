import { useEffect, useState } from 'react';
import { useIntl } from '@/i18n/useIntl';
import { dayjs } from '@/shared/utils/dayjs';
import { serviceNow } from '@/shared/utils/serviceClock';
import { DatePicker } from '@/ui/shared/datetime/DatePicker';
import { fromDateAndTime, type TimeOfDay } from '@/ui/shared/datetime/pointInTime';
import { TimePicker } from '@/ui/shared/datetime/TimePicker';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';

interface Props {
  /** Asks for a day, and then for a time. */
  visible: boolean;
  /** Receives a moment that lies ahead, as an ISO 8601 time. */
  onCustomSnooze: (snoozedUntil: string) => void;
  /** It has closed without one. */
  onDismiss: () => void;
}

type Step = 'day' | 'time';

/** Where the member names the end of a snooze themselves. */
export const DateTimePicker = deepMemo(({ visible, onCustomSnooze, onDismiss }: Props) => {
  const { formatMessage, locale } = useIntl();
  const [step, setStep] = useState<Step>();
  const [openedAt, setOpenedAt] = useState(() => new Date());
  const [day, setDay] = useState(openedAt);
  const [, showInvalidDate] = useSnackbar(
    formatMessage({ id: 'engage.conversationDetail.actions.snooze.invalidDate' }),
  );

  useEffect(() => {
    if (visible) setOpenedAt(new Date());
    setStep(visible ? 'day' : undefined);
  }, [visible]);

  const cancel = () => {
    setStep(undefined);
    onDismiss();
  };
  const chooseDay = ({ date }: { date?: Date }) => {
    if (!date) return;
    setDay(date);
    setStep('time');
  };
  const chooseTime = (time: TimeOfDay) => {
    setStep(undefined);
    const moment = fromDateAndTime({ date: day, time });
    if (dayjs(moment).isBefore(serviceNow())) {
      showInvalidDate();
      onDismiss();
    } else onCustomSnooze(moment);
  };

  return (
    <>
      <DatePicker
        mode="single"
        locale={locale}
        visible={step === 'day'}
        // Today can still be chosen, whatever the time is.
        validRange={{ startDate: dayjs(openedAt).startOf('day').toDate() }}
        date={dayjs(openedAt).add(1, 'day').startOf('day').toDate()}
        label={formatMessage({ id: 'engage.conversationDetail.actions.snooze.selectDate' })}
        saveLabel={formatMessage({ id: 'next' })}
        onConfirm={chooseDay}
        onDismiss={cancel}
      />
      <TimePicker visible={step === 'time'} locale={locale} onConfirm={chooseTime} onDismiss={cancel} />
    </>
  );
});
