import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { Agenda } from './Agenda';

it('shows the records of each day once', () => {
  render(
    <PaperProviderWrapper dark={false}>
      <Agenda
        selected="2027-03-01"
        data={[
          { id: 'tea', day: '2027-03-01' },
          { id: 'cake', day: '2027-03-02' },
        ]}
        dateExtractor={({ day }) => day}
        idExtractor={({ id }) => id}
        renderItem={({ id }) => <Text>{id}</Text>}
      />
    </PaperProviderWrapper>,
  );
  for (const text of ['2027-03-01', 'tea', '2027-03-02', 'cake']) expect(screen.getByText(text)).toBeTruthy();
});
