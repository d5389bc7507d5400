import { NETWORKS } from './staging';
import { CHOICES, type Choice, type Network, type Tab } from './steps';

/** A post as one form has it. */
export interface Form {
  text: string;
  link: string | null;
  comment: string;
  /** Their names, in order; also of those that still go up. */
  pictures: string[];
}

const ONLY_ON: Partial<Record<Choice, Network>> = { noComments: 'linkedin', fewReplies: 'twitter' };

const EMPTY: Form = { text: '', link: null, comment: '', pictures: [] };
const TABS: Tab[] = ['all', ...NETWORKS];

export const withoutLastWord = (text: string) => text.replace(/\S+\s*$/, '');

const isSame = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);

/**
 * What the member last did to each field of the post that they write: not what the app has made of it. What they do to
 * the form for all reaches the networks that have had the same there.
 */
export class Wishes {
  /** Nothing is given for a new post; a copy brings something. */
  constructor(
    public forms = Object.fromEntries(TABS.map((tab) => [tab, EMPTY])) as Record<Tab, Form>,
    private choices: readonly Choice[] = [],
  ) {}

  change(tab: Tab, fields: Partial<Form>) {
    const { all } = this.forms;
    const follow = (form: Form) =>
      Object.fromEntries(
        Object.entries(fields).filter(([field]) =>
          isSame(form[field as keyof Form], all[field as keyof Form]),
        ),
      );
    this.forms = Object.fromEntries(
      TABS.map((one) => {
        const form = this.forms[one];
        if (one === tab) return [one, { ...form, ...fields }];
        return [one, tab === 'all' ? { ...form, ...follow(form) } : form];
      }),
    ) as Record<Tab, Form>;
  }

  /** Answers whether it is on now. */
  choose(choice: Choice) {
    const isOn = !this.choices.includes(choice);
    this.choices = isOn ? [...this.choices, choice] : this.choices.filter((one) => one !== choice);
    return isOn;
  }

  /** In whatever form they are. */
  dropPictures(names: readonly string[]) {
    for (const tab of TABS) {
      const form = this.forms[tab];
      const pictures = form.pictures.filter((name) => !names.includes(name));
      this.forms = { ...this.forms, [tab]: { ...form, pictures } };
    }
  }

  /** What one network is to publish. */
  of(network: Network) {
    const form = this.forms[network];
    const choices = CHOICES.filter(
      (one) => this.choices.includes(one) && (ONLY_ON[one] ?? network) === network,
    );
    const hasComment = network !== 'twitter' && !choices.includes('noComments');
    return { ...form, comment: hasComment ? form.comment : '', choices };
  }

  /** With all that was written, also for networks that are not chosen. */
  toString() {
    return JSON.stringify(this.forms);
  }
}
