import type { ReactNode } from 'react';
import type { KnownBranches, MessageId, MessageValues, PlainMessageId } from './messageTypes';
import { useIntl } from './useIntl';

interface FormattedMessageComponent {
  (props: { id: PlainMessageId; description?: string }): ReactNode;
  <const Id extends MessageId, const Given extends MessageValues<Id, ReactNode>>(props: {
    id: Id;
    description?: string;
    values: Given & KnownBranches<Id, Given>;
  }): ReactNode;
}

/** A message as an element: its arguments may be elements too. */
export const FormattedMessage = (({ id, values }: { id: never; values?: never }) =>
  useIntl().formatMessage({ id }, values as never)) as FormattedMessageComponent;
