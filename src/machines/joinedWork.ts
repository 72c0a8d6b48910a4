import { isRecord, recordIn, storedList } from "../base/checks.ts";
import type { SavedForm } from "./contract.ts";
import { joinHistories, shownStart } from "./joinedHistory.ts";
import { fieldAt, isEmpty, isSame, mergeSaved, withField } from "./savedWork.ts";

/** What two devices of one person have made of a calculator. All texts have to be readable. */
export interface DeviceTexts {
  readonly own: string;
  readonly theirs: string;
  /** Whose change stays where both have changed the same piece. */
  readonly isOwnNewer: boolean;
  /** What both last agreed on, or else the text of a new machine. */
  readonly base: string;
  /**
   * Earlier own texts that may have reached the other side. It knows better what has become of them, so only what was
   * changed here since then competes by time.
   */
  readonly sent?: readonly string[];
  readonly added?: AddedWork | undefined;
}

/** What another person had made on this device. In the work of the account it only fills gaps. */
export interface AddedWork {
  readonly theirs: string;
  /** What the account's owner had left here before. The same in both texts isn't only the other person's. */
  readonly own?: string | undefined;
}

/** One place in all the texts. */
interface Sides {
  readonly own: unknown;
  readonly theirs: unknown;
  readonly base: unknown;
  readonly sent: readonly unknown[];
  readonly added: unknown;
  readonly left: unknown;
}

const mapSides = <Value>(sides: Sides, read: (saved: unknown) => Value) => ({
  own: read(sides.own),
  theirs: read(sides.theirs),
  base: read(sides.base),
  sent: sides.sent.map(read),
  added: read(sides.added),
  left: read(sides.left),
});

type Entries = Readonly<Record<string, unknown>>;

const entriesOf = (saved: unknown): Entries =>
  (typeof saved === "string" ? recordIn(saved) : (saved as Entries | null | undefined)) ?? {};

/** The places of one field in a group: its registers, or the field itself. */
const placesOf = (saved: unknown): Entries =>
  typeof saved === "object" && saved !== null ? (saved as Entries) : { value: saved };

/** The entries in the form that the saved value has: a list, a record or its text. */
function inForm(saved: unknown, entries: Entries): unknown {
  if (Array.isArray(saved)) return Object.values(entries);
  return typeof saved === "string" ? JSON.stringify(entries) : entries;
}

/** Whether the other side has what it was given, or what this device had itself before. */
const isTheirsOld = ({ theirs, base, sent }: Sides): boolean =>
  isSame(theirs, base) || sent.some((earlier) => isSame(theirs, earlier));

/** Whether nobody has changed the piece here since the other side could know it. */
const isOwnOld = ({ own, base, sent }: Sides): boolean =>
  (sent.length > 0 ? sent : [base]).some((earlier) => isSame(own, earlier));

/** Something that nobody has filled in, such as a worksheet. A setting always has its value, and is never a gap. */
const isGap = ({ theirs, base }: Sides, isPart: boolean): boolean =>
  isEmpty(theirs) || (isPart && typeof theirs === "object" && isSame(theirs, base));

/** Joins the texts of two devices, piece by piece, as the model's form describes them. */
class Joining {
  private readonly form: SavedForm;
  private readonly isOwnNewer: boolean;
  private readonly added: AddedWork | undefined;
  private readonly saved: Sides;
  /** The lists and records of which each entry counts for itself. */
  private readonly parts: readonly string[];
  private readonly listed: readonly string[];

  constructor(form: SavedForm, { own, theirs, isOwnNewer, base, sent = [], added }: DeviceTexts) {
    const { parts = [], groups = [], histories = {} } = form.joined ?? {};
    this.form = form;
    this.isOwnNewer = isOwnNewer;
    this.added = added;
    const texts = { own, theirs, base, sent, added: added?.theirs ?? "{}", left: added?.own ?? "{}" };
    this.saved = mapSides(texts, (text) => JSON.parse(text as string));
    this.parts = [...parts, ...groups.flat()];
    this.listed = [...this.parts, ...form.named, ...Object.keys(histories)];
  }

  /** Texts of other versions have lost what they couldn't read, and haven't removed it. */
  isComparable(): boolean {
    return ["v", ...(this.form.joined?.marks ?? [])].every((mark) => {
      const { own, theirs, base } = mapSides(this.saved, (saved) => entriesOf(saved)[mark]);
      return own === theirs && own === base;
    });
  }

  result(): unknown {
    const { unfinished, joined: { groups = [], histories = {} } = {} } = this.form;
    let joined = this.joinAt("", this.saved);
    const put = (paths: readonly string[], fields: readonly unknown[]) => {
      for (const [index, path] of paths.entries()) joined = withField(joined, path.split("."), fields[index]);
    };

    for (const group of groups) {
      const whole = this.wholeGroup(this.at(group));
      if (whole) put(group, whole);
    }
    // What is being typed belongs together.
    put(unfinished, storedList(this.choose(this.at(unfinished))));
    for (const [list, start] of Object.entries(histories)) {
      const { own, theirs, base } = mapSides(this.at([list, start]), storedList);
      const [newer, older] = this.isOwnNewer ? [own, theirs] : [theirs, own];
      const history = joinHistories(newer[0], older[0], base[0]);
      put([list], [history]);
      if (start) put([start], [Math.max(shownStart(history, own), shownStart(history, theirs))]);
    }
    return joined;
  }

  private at(paths: readonly string[]): Sides {
    return mapSides(this.saved, (saved) => paths.map((path) => fieldAt(saved, path.split("."))));
  }

  private newerFirst({ own, theirs }: Sides): [unknown, unknown] {
    return this.isOwnNewer ? [own, theirs] : [theirs, own];
  }

  /** Whether the piece is only another person's. */
  private isAdded({ own, added, left }: Sides): boolean {
    if (!this.added || !isSame(own, added)) return false;
    return this.added.own === undefined || !isSame(own, left);
  }

  private choose(sides: Sides, isPart = false): unknown {
    const { own, theirs } = sides;
    if (isSame(own, theirs)) return theirs;
    if (this.isAdded(sides)) return isGap(sides, isPart) ? own : theirs;
    if (isTheirsOld(sides)) return own;
    if (isOwnOld(sides)) return theirs;
    const [newer, older] = this.newerFirst(sides);
    // What one side removed doesn't take the other side's work away.
    return isEmpty(newer) ? older : newer;
  }

  private joinAt(path: string, stored: Sides): unknown {
    const full = this.form.joined?.untouched?.[path];
    const sides = full ? mapSides(stored, (side) => (storedList(side).length > 0 ? side : full)) : stored;
    if (isSame(sides.own, sides.theirs)) return stored.theirs;
    if (![sides.own, sides.theirs].every((side) => this.isOpen(path, side)))
      return this.joinPiece(sides, path.includes("."));
    const entries = this.joinEntries(sides, (entry, name) =>
      this.joinAt(path ? `${path}.${name}` : name, entry),
    );
    const [newer, older] = this.newerFirst(sides);
    return inForm(newer ?? older, entries);
  }

  private joinPiece(sides: Sides, isPart = true): unknown {
    return this.joinDirectories(sides) ?? this.choose(sides, isPart);
  }

  /** A directory with the work of both sides in it; nothing when one of them has something else there. */
  private joinDirectories(sides: Sides): unknown {
    const path = this.form.joined?.directory?.split(".");
    if (!path) return undefined;
    const pairs = mapSides(sides, (side) => fieldAt(side, path));
    if (!Array.isArray(pairs.own) || !Array.isArray(pairs.theirs)) return undefined;
    const variables = mapSides(pairs, (side) => Object.fromEntries(storedList(side) as [string, unknown][]));
    const joined = this.joinEntries(variables, (variable) => this.joinPiece(variable));
    return withField(this.newerFirst(sides)[0], path, Object.entries(joined));
  }

  private joinEntries(sides: Sides, join: (entry: Sides, name: string) => unknown): Entries {
    const opened = mapSides(sides, entriesOf);
    const names = new Set(this.newerFirst(opened).flatMap((side) => Object.keys(entriesOf(side))));
    const entries = [...names].map((name) => {
      const entry = mapSides(opened, (side) => entriesOf(side)[name]);
      return [name, join(entry, name)] as const;
    });
    return Object.fromEntries(entries.filter(([, value]) => value !== undefined));
  }

  /** Whether the entries of a saved value count one by one. */
  private isOpen(path: string, saved: unknown): boolean {
    if (Array.isArray(saved)) return this.parts.includes(path);
    const isHolder = typeof saved === "string" ? recordIn(saved) !== undefined : isRecord(saved ?? {});
    const isListed = path === "" || this.listed.includes(path);
    return isHolder && (isListed || this.listed.some((name) => name.startsWith(`${path}.`)));
  }

  /** The fields of a group that has to come from one side; nothing when both sides' entries can stand together. */
  private wholeGroup(group: Sides): readonly unknown[] | undefined {
    const { own, theirs, base } = mapSides(group, storedList);
    if (isSame(theirs, base)) return own;
    const isContested = own.some((_, index) => {
      const places = mapSides(group, (fields) => placesOf(storedList(fields)[index]));
      return Object.keys(places.own).some((name) => {
        const place = mapSides(places, (entries) => (entries as Entries)[name]);
        return (
          !this.isAdded(place) && !isSame(place.own, place.theirs) && !isTheirsOld(place) && !isOwnOld(place)
        );
      });
    });
    return isContested ? (this.isOwnNewer ? own : theirs) : undefined;
  }
}

/**
 * One saved text from two devices that were used apart. What one of them has changed comes from there; where both have,
 * the newer one's stays.
 */
export function joinSaved(form: SavedForm, texts: DeviceTexts): string {
  const { own, theirs, isOwnNewer, base } = texts;
  const [newer, older] = isOwnNewer ? [own, theirs] : [theirs, own];
  const joining = new Joining(form, texts);
  if (!joining.isComparable()) return mergeSaved(form, { newer, older, base });
  const joined = JSON.stringify(joining.result());
  return [newer, older].find((text) => text === joined) ?? joined;
}
