import type { appEn } from './catalogs/appEn';
import type { coreEn } from './catalogs/coreEn';
import type { mobileEn } from './catalogs/mobileEn';

type Catalog = Omit<typeof coreEn, keyof typeof mobileEn> & typeof mobileEn & typeof appEn;

/** Every id that can be formatted. The list-valued entries of the core catalog cannot. */
export type MessageId = {
  [Id in keyof Catalog]: Catalog[Id] extends string ? Id : never;
}[keyof Catalog];

// The types below read a message as its parser does: braces open an argument in a text and a text in a
// branch. `Open` holds the select and plural arguments around the place where reading stands.
type Trim<Text extends string> = Text extends ` ${infer Rest}` | `${infer Rest} ` ? Trim<Rest> : Text;
type Argument = { name: string; kind: string; key: string; inBranch: boolean };
type InBranch<Open extends Argument[]> = Open extends [] ? false : true;

type ReadText<
  Text extends string,
  Open extends Argument[],
  Found,
> = Text extends `${infer Plain}{${infer Rest}`
  ? Plain extends `${string}}${string}`
    ? EndBranch<Text, Open, Found>
    : Rest extends `${infer Head}}${infer After}`
      ? Head extends `${infer Name},${infer Kind},${string}`
        ? Rest extends `${string},${string},${infer Branches}`
          ? ReadBranches<
              Branches,
              [{ name: Trim<Name>; kind: Trim<Kind>; key: ''; inBranch: InBranch<Open> }, ...Open],
              Found
            >
          : never
        : ReadText<
            After,
            Open,
            Found | { name: Trim<Head>; kind: 'value'; key: ''; inBranch: InBranch<Open> }
          >
      : never
  : EndBranch<Text, Open, Found>;

type EndBranch<Text extends string, Open extends Argument[], Found> = Open extends []
  ? Found
  : Text extends `${string}}${infer Rest}`
    ? ReadBranches<Rest, Open, Found>
    : never;

type ReadBranches<Text extends string, Open extends Argument[], Found> = Open extends [
  infer Current extends Argument,
  ...infer Outer extends Argument[],
]
  ? Text extends `${infer Key}{${infer Rest}`
    ? Key extends `${string}}${string}`
      ? EndArgument<Text, Outer, Found>
      : ReadText<Rest, Open, Found | (Omit<Current, 'key'> & { key: Trim<Key> })>
    : EndArgument<Text, Outer, Found>
  : never;

type EndArgument<
  Text extends string,
  Outer extends Argument[],
  Found,
> = Text extends `${string}}${infer Rest}` ? ReadText<Rest, Outer, Found> : never;

type ArgumentsOf<Id extends MessageId> = Catalog[Id] extends infer Text extends string
  ? Extract<ReadText<Text, [], never>, Argument>
  : never;

/** What a caller may pass for the branch keys of a select: the formatter compares the value's text. */
type BranchValue<Key extends string> =
  | Key
  | (Key extends 'true' ? true : Key extends 'false' ? false : never)
  | (Key extends 'null' ? null : never)
  | (Key extends `${infer Whole extends number}` ? Whole : never);

type SelectKeys<Found extends Argument, Name extends string> = Extract<
  Found,
  { name: Name; kind: 'select' }
>['key'];
type Optional<Found extends Argument, Name extends string> =
  Extract<Found, { name: Name; inBranch: false }> extends never ? undefined | null : never;

type Value<Found extends Argument, Name extends string, Inserted> =
  Extract<Found, { name: Name; kind: 'plural' }> extends never
    ? Extract<Found, { name: Name; kind: 'select' }> extends never
      ? Inserted | Optional<Found, Name>
      : string | number | boolean | null | undefined
    : number;

/** The arguments of a message. Those that only some branches show have to be named, but may be empty. */
export type MessageValues<Id extends MessageId, Inserted = string | number> = {
  [Name in ArgumentsOf<Id>['name']]: Value<ArgumentsOf<Id>, Name, Inserted>;
};

/**
 * Refuses a select value that can never meet a branch, as a comparison of the two would be refused. A wider
 * type, such as a text from the server, passes: what no branch names takes the branch `other`.
 */
export type KnownBranches<Id extends MessageId, Given> = {
  [Name in Extract<ArgumentsOf<Id>, { kind: 'select' }>['name'] & keyof Given]: Meets<
    Given[Name],
    BranchValue<SelectKeys<ArgumentsOf<Id>, Name & string>>
  >;
};
type Meets<Given, Known> = [Extract<Given, Known>] extends [never]
  ? [Extract<Known, Given>] extends [never]
    ? { knownBranches: Known }
    : unknown
  : unknown;

/** The ids of messages without arguments: what a table of labels may hold. */
export type PlainMessageId = { [Id in MessageId]: [ArgumentsOf<Id>] extends [never] ? Id : never }[MessageId];
