import type { Service } from '../../service/server';
import { Ledger } from './Ledger';
import { type Choice, type Fate, kindOf, type Network, type Step, type Tab, type Way } from './steps';
import { Wishes } from './Wishes';

/** False: it was not possible. */
type Taken = Promise<unknown>;

const cannot = async () => false;

/** On X; the others take more. */
const MOST_PICTURES = 4;

/** What both ways of composing at random have in common: `Composing` in the browser, `FormComposing` without one. */
export abstract class StepTaker {
  protected readonly ledger: Ledger;
  /** For the post that is being written. */
  protected wishes = new Wishes();
  /** All that was written when it was sent last. */
  protected sent?: string;

  constructor(
    service: Pick<Service, 'world'>,
    /** How often each kind of step and outcome occurred. */
    private readonly counts: Record<string, number>,
  ) {
    this.ledger = new Ledger(service);
  }

  async take(step: Step) {
    if ((await this.walk(step)) !== false) this.count(kindOf(step));
  }

  /** After something that the member does: what they took away is no loss. */
  protected wish(change: () => void) {
    const before = `${this.wishes}`;
    change();
    this.ledger.letGo(before, `${this.wishes}`);
  }
  /** The post is out. */
  protected beginAnew() {
    this.wishes = new Wishes();
    this.sent = undefined;
  }

  /** Takes out what a network would refuse, so that the post can go out. */
  protected async fitPictures(networks: readonly Network[]) {
    for (const network of networks) {
      const isFull = () => this.wishes.of(network).pictures.length > MOST_PICTURES;
      while (isFull() && (await this.removePicture(network)) !== false);
    }
  }

  protected count(what: string) {
    this.counts[what] = (this.counts[what] ?? 0) + 1;
  }
  protected holdBack(reason: string) {
    this.count(`held back: ${reason}`);
    return false;
  }

  protected abstract type(tab: Tab): Taken;
  /** Takes the last word away, letter by letter, and writes another one. */
  protected abstract correct(tab: Tab): Taken;
  protected abstract erase(tab: Tab): Taken;
  /** Gives a network the text for all without its last word. */
  protected abstract shorten(network: Network): Taken;
  protected abstract decide(choice: Choice): Taken;
  protected abstract drag(tab: Tab): Taken;
  protected abstract customise(network: Network): Taken;
  protected abstract comment(tab: Tab, toText: () => string): Taken;
  protected abstract addLink(tab: Tab): Taken;
  protected abstract removeLink(tab: Tab): Taken;
  protected abstract toggle(network: Network): Taken;
  protected abstract addPicture(tab: Tab, fate: Fate): Taken;
  protected abstract removePicture(tab: Tab): Taken;
  protected abstract edit(isKept: boolean): Taken;
  protected abstract copy(): Taken;
  protected abstract send(fate: Fate, way: Way): Taken;
  protected abstract leave(): Taken;
  protected abstract reload(): Taken;
  protected abstract visitOtherSpace(): Taken;
  protected abstract wait(): Taken;
  /** These need a page that is drawn. */
  protected preview(): Taken {
    return cannot();
  }
  protected lookAtOptions(): Taken {
    return cannot();
  }
  protected breakRule(): Taken {
    return cannot();
  }
  protected goToBackground(): Taken {
    return cannot();
  }

  private walk(step: Step): Taken {
    switch (step.do) {
      case 'type':
        return this.type(step.tab);
      case 'correct':
        return this.correct(step.tab);
      case 'erase':
        return this.erase(step.tab);
      case 'shorten':
        return this.shorten(step.network);
      case 'choose':
        return this.decide(step.choice);
      case 'drag':
        return this.drag(step.tab);
      case 'customise':
        return this.customise(step.network);
      case 'comment':
        return this.comment(step.tab, () => this.ledger.write('c').mark);
      case 'eraseComment':
        return this.comment(step.tab, () => '');
      case 'link':
        return this.addLink(step.tab);
      case 'removeLink':
        return this.removeLink(step.tab);
      case 'toggle':
        return this.toggle(step.network);
      case 'picture':
        return this.addPicture(step.tab, step.fate);
      case 'removePicture':
        return this.removePicture(step.tab);
      case 'preview':
        return this.preview();
      case 'options':
        return this.lookAtOptions();
      case 'breakRule':
        return this.breakRule();
      case 'edit':
        return this.edit(step.isKept);
      case 'copy':
        return this.copy();
      case 'send':
        return this.send(step.fate, step.way);
      case 'leave':
        return this.leave();
      case 'reload':
        return this.reload();
      case 'background':
        return this.goToBackground();
      case 'otherSpace':
        return this.visitOtherSpace();
      case 'wait':
        return this.wait();
    }
  }
}
