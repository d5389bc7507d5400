import { expect } from '@playwright/test';
import type { Service } from '../service/server';
import { ACCOUNT } from '../service/world/demo';

/** A visible text or an accessible name: the whole of it, or a pattern for a part. */
export type Words = string | RegExp;

/** What touches can do something with. */
export const PRESSABLE = ['button', 'link', 'tab', 'checkbox', 'radio', 'switch', 'menuitem'] as const;

export interface Place {
  x: number;
  y: number;
}

/** Between two taps of somebody who is in a hurry. */
const HASTE_MS = 150;

/**
 * A member with the app before them, in words that hold in the browser and on both phones. Every step waits until the
 * app is ready for it.
 */
export abstract class Member {
  constructor(readonly service: Service) {}

  /** Starts the app, by a link into it where one is given. */
  abstract open(link?: string): Promise<void>;
  /** Starts the app as a member who signed in earlier. */
  abstract openAs(mail: string, link?: string): Promise<void>;
  /** Ends the app and starts it anew. */
  abstract restart(): Promise<void>;
  /** Lets time go by for the app and the service, without waiting for it. */
  abstract pass(milliseconds: number): Promise<void>;
  /** Touches what bears this name, or else this text. */
  abstract tap(name: Words): Promise<void>;
  /** Holds a finger on it. */
  abstract longPress(text: Words): Promise<void>;
  /** Where something lies that can be tapped. */
  abstract placeOf(name: Words): Promise<Place>;
  /** Puts a finger there at once, whatever lies there by now. */
  abstract touch(place: Place): Promise<void>;
  /** Closes the sheet on top. */
  abstract closeSheet(): Promise<void>;
  /** Replaces the text of a field. */
  abstract type(label: Words, text: string): Promise<void>;
  abstract expectToSee(words: Words): Promise<void>;
  abstract expectNotToSee(words: Words): Promise<void>;
  abstract expectPicture(name: Words): Promise<void>;
  /** A field that bears this name is there, and holds this text where one is given. */
  abstract expectField(label: Words, text?: string): Promise<void>;
  /** Opens a tab of the dashboard: 0 is the inbox, 1 the planner, 2 the settings. */
  abstract openTab(position: number): Promise<void>;
  abstract expectTabs(count: number): Promise<void>;

  /**
   * Touches one thing and right after that the place where another one has lain, before anybody can see what has come there.
   * The same one twice is a double tap.
   */
  async tapInHaste(first: Words, next: Words) {
    const place = await this.placeOf(next);
    await this.touch(await this.placeOf(first));
    await new Promise((resolve) => setTimeout(resolve, HASTE_MS));
    await this.touch(place);
  }

  /** Fills in the sign-in page. */
  async signIn(mail: string, password: string) {
    await this.type('Email', mail);
    await this.type('Password', password);
    await this.tap('Login');
  }

  async expectSignedOut() {
    await this.expectField('Password');
  }

  /** The member is in: their tabs stand, and the session is theirs. */
  async expectHome(mail = ACCOUNT.mail) {
    await this.expectTabs(3);
    const { id } = this.service.world.users.find(({ email }) => email === mail)!;
    await expect.poll(() => this.service.control.requests('GET /v1/me').at(-1)?.userId).toBe(id);
  }

  /** Signs out from the settings tab. */
  async signOut() {
    await this.openTab(2);
    await this.tap(/^(Logout|ログアウト)$/);
  }
}
