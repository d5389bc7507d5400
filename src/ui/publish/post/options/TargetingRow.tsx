import { Text } from '@/ui/shared/Text';

/** One trait of the people who are shown a post. */
export const TargetingRow = ({ label, value }: { label: string; value: string }) => (
  <Text>
    <Text variant="titleSmall">{label}</Text>
    {`: ${value}`}
  </Text>
);
