import { useRef, useState } from 'react';
import { Button } from '@/ui/shared/buttons/Button';
import { type DateRange, DaterangeSelect } from '@/ui/shared/datetime/DaterangeSelect';
import { Datetime } from '@/ui/shared/datetime/Datetime';
import { manipulateDate } from '@/ui/shared/datetime/pointInTime';
import { SelectBase } from '@/ui/shared/selectList/SelectBase';
import { Text } from '@/ui/shared/Text';
import { PaperHelperText } from '@/ui/shared/textInput/PaperHelperText';
import { PaperSearchbar } from '@/ui/shared/textInput/PaperSearchbar';
import { PaperTextInput } from '@/ui/shared/textInput/PaperTextInput';
import type { TextInputHandle } from '@/ui/shared/textInput/PlainTextInput';
import { TextInput } from '@/ui/shared/textInput/TextInput';
import { Sample, Samples } from '../Samples';

const LIMIT = 20;
const doNothing = () => {};

const HeldText = () => {
  const [text, setText] = useState('');
  return (
    <>
      <PaperTextInput label="Reply" multiline value={text} onChangeText={setText} maxLength={LIMIT} />
      <Text testID="held-text">{text}</Text>
      <PaperHelperText
        type={text.length > LIMIT ? 'error' : 'info'}
      >{`${LIMIT - text.length}`}</PaperHelperText>
      <Button onPress={() => setText((typed) => `${typed} Best regards`)}>Add a signature</Button>
      <Button onPress={() => setText('')}>Send</Button>
    </>
  );
};

const WrittenText = () => {
  const field = useRef<TextInputHandle>(null);
  return (
    <>
      <PaperTextInput ref={field} label="Draft" mode="outlined" value="Dear Ann" />
      <Button onPress={() => field.current?.setText('Dear Bob')}>Replace the draft</Button>
    </>
  );
};

export const FieldSamples = () => {
  const [point, setPoint] = useState<string>(manipulateDate({ hours: 3 }));
  const [range, setRange] = useState<DateRange>();
  const [isHidden, setIsHidden] = useState(true);
  return (
    <Samples>
      <Sample title="Text that its owner holds; longer than 20 characters is marked, never cut">
        <HeldText />
      </Sample>
      <Sample title="Text that its owner replaces">
        <WrittenText />
      </Sample>
      <Sample title="With an error line">
        <TextInput label="Email" placeholder="name@example.com" keyboardType="email-address" />
        <TextInput
          label="Email"
          value="not an address"
          fieldError={{ type: 'pattern' }}
          fieldErrorMessages={{ pattern: 'This is not an email address' }}
        />
        <TextInput
          label="Password"
          secureTextEntry={isHidden}
          rightIcon={{
            icon: isHidden ? 'eye' : 'eye-off',
            accessibilityLabel: 'Show or hide the password',
            onPress: () => setIsHidden(!isHidden),
          }}
        />
        <TextInput label="Disabled" value="Nothing to change" disabled hideError />
      </Sample>
      <Sample title="Search">
        <PaperSearchbar placeholder="Search members" />
        <PaperSearchbar placeholder="Search members" value="Ann" loading />
      </Sample>
      <Sample title="Select fields">
        <SelectBase label="Assigned to" value="Ann Smith" onPress={doNothing} />
        <SelectBase label="Assigned to" placeholder="Nobody" onPress={doNothing} />
        <SelectBase label="Assigned to" value="Ann Smith" error onPress={doNothing} />
        <SelectBase label="Assigned to" value="Ann Smith" disabled onPress={doNothing} />
      </Sample>
      <Sample title="Dates">
        <Datetime value={point} onChange={setPoint} />
        <Text testID="point">{point}</Text>
        <DaterangeSelect value={range} onChange={setRange} />
      </Sample>
    </Samples>
  );
};
