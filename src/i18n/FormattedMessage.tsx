import type { ReactNode } from 'react';
import { FormattedMessage as LibraryFormattedMessage } from 'react-intl';
import type { KnownBranches, MessageId, MessageValues, PlainMessageId } from './messageTypes';

interface FormattedMessageComponent {
  (props: { id: PlainMessageId; description?: string }): ReactNode;
  <const Id extends MessageId, const Given extends MessageValues<Id, ReactNode>>(props: {
    id: Id;
    description?: string;
    values: Given & KnownBranches<Id, Given>;
  }): ReactNode;
}

/** A message as an element: its arguments may be elements too. */
export const FormattedMessage = LibraryFormattedMessage as FormattedMessageComponent;
