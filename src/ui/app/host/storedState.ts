import type { LoadedModel, Machine, SavedForm } from "../../../machines/contract.ts";
import { joinSaved } from "../../../machines/joinedWork.ts";
import { conditionOf, keepUnfinished, mergeSaved } from "../../../machines/savedWork.ts";

/** What a stored state needs of the page's storage. */
export interface StateStorage {
  /** Also what this page couldn't store. */
  readRaw(name: string): string | null;
  writeRaw(name: string, text: string): void;
  /** Asks for the text later, or urgently before the page ends. */
  writeLater(name: string, produce: (isUrgent?: boolean) => string): void;
  removeKey(name: string): void;
  /** The tab's own storage, which a reload leaves as it is. */
  readForTab(name: string): string | null;
  writeForTab(name: string, text: string): void;
  /** Calls back when another tab, or sync, has stored something else; answers the function that ends this. */
  watchStored(name: string, watcher: () => void): () => void;
  now(): number;
}

/** Where a text waits that a newer version of the application has stored, or with which the calculator couldn't start. */
export const asideName = (condition: "newer" | "damaged", name: string): string => `${condition}:${name}`;

/** Another tab surely knows a text that has been stored for so long, in milliseconds. */
const settleTime = 2000;

/**
 * The stored text of the machine in use; an empty one stands for a fresh machine. Other tabs and sync store theirs
 * under the same name, so what they have added is taken over, and no write takes it away.
 */
export class StoredState {
  private readonly machine: Machine;
  private readonly form: SavedForm;
  private readonly name: string;
  private readonly storage: StateStorage;
  private readonly onChanged: () => void;
  private stopWatching = () => {};
  private isForgotten = false;
  /** Something has been done to the machine that isn't stored yet. */
  private isChanged = false;
  /** The last stored text whose work the machine holds. */
  private seen: string | null = null;
  /** What the machine's work was stored as, oldest first. All tabs have had the first text in common. */
  private past: readonly { readonly text: string; readonly at: number }[] = [];

  /** `onChanged` is called when the machine has got others' work. */
  constructor(
    { machine, savedForm }: LoadedModel,
    name: string,
    storage: StateStorage,
    onChanged: () => void,
  ) {
    this.machine = machine;
    this.form = savedForm;
    this.name = name;
    this.storage = storage;
    this.onChanged = onChanged;
  }

  /** Brings the machine back as it was, and keeps it up to date from now on. */
  open(): void {
    this.restore();
    this.stopWatching = this.storage.watchStored(this.name, () => this.takeOver());
  }

  close(): void {
    this.stopWatching();
  }

  /** The device belongs to somebody else now: what the machine holds is stored no more. */
  forget(): void {
    this.close();
    this.isForgotten = true;
  }

  storeLater(): void {
    this.isChanged = true;
    this.storage.writeLater(this.name, (isUrgent) => this.text(isUrgent));
  }

  private restore(): void {
    const stored = this.usable(this.storage.readRaw(this.name));
    const newerName = asideName("newer", this.name);
    // What an older version of the application has put aside, if this one can read it.
    const waiting = this.storage.readRaw(newerName);
    const found = waiting !== null && conditionOf(this.form, waiting) === "readable" ? waiting : null;
    const text = stored && found ? mergeSaved(this.form, { newer: stored, older: found }) : (stored ?? found);
    if (text !== null && !restoreOrReset(this.machine, this.withOwnLine(text)))
      this.putAside("damaged", text);
    if (text !== null && found !== null) {
      this.storage.writeRaw(this.name, text);
      this.storage.removeKey(newerName);
    }
    this.agree(text);
  }

  /** The text of all tabs; the last one to store may have been another one, with a line of its own half typed. */
  private withOwnLine(text: string): string {
    const own = this.storage.readForTab(this.name);
    return own && conditionOf(this.form, own) === "readable" ? keepUnfinished(this.form, text, own) : text;
  }

  /** The text to store now: the machine's own, with what others have stored since. */
  private text(isUrgent = false): string {
    const raw = this.storage.readRaw(this.name);
    if (this.isForgotten) return raw ?? "";
    const own = this.machine.serialize();
    const stored = raw === this.seen ? null : this.usable(raw);
    if (stored === null) return this.wrote(own);
    const isBusy = this.isBusy();
    // What comes of a running program is stored with others' work once it is done, or may never be: until then the
    // calculator would change under their hands with every write.
    if (isBusy && !isUrgent) return stored;
    const joined = this.joined(stored, own, this.base());
    if (isBusy) return joined;
    if (joined !== own) this.give(joined);
    return this.wrote(joined);
  }

  private takeOver(): void {
    const stored = this.storage.readRaw(this.name);
    if (stored === null || stored === this.seen) return;
    if (stored === "") {
      this.machine.reset();
      this.agree(stored);
      this.onChanged();
      return;
    }
    if (conditionOf(this.form, stored) !== "readable" || this.isBusy()) return;
    const own = this.machine.serialize();
    const merged = this.isChanged
      ? this.joined(stored, own, this.past.at(-1)?.text ?? own)
      : mergeSaved(this.form, { base: this.base(), newer: stored, older: own });
    this.give(keepUnfinished(this.form, merged, own));
    this.agree(stored);
    this.storage.writeForTab(this.name, own);
    if (merged !== stored) this.storeLater();
  }

  /** What was done here and elsewhere at the same time, with the own half-typed line. */
  private joined(theirs: string, own: string, base: string): string {
    return keepUnfinished(this.form, joinSaved(this.form, { own, theirs, isOwnNewer: true, base }), own);
  }

  private isBusy(): boolean {
    return this.machine.screen().ind.busy === true;
  }

  private give(text: string): void {
    restoreOrReset(this.machine, text);
    this.onChanged();
  }

  /** The last text that all tabs have had in common. */
  private base(): string {
    const isSettled = this.past.map(({ at }) => this.storage.now() - at > settleTime);
    this.past = this.past.slice(Math.max(0, isSettled.lastIndexOf(true)));
    return this.past[0]?.text ?? this.machine.serialize();
  }

  private agree(text: string | null): void {
    this.seen = text;
    // Nothing is stored for a new machine.
    this.past = [{ text: text || this.machine.serialize(), at: Number.NEGATIVE_INFINITY }];
  }

  private wrote(text: string): string {
    this.isChanged = false;
    this.seen = text;
    if (this.storage.readForTab(this.name)) this.storage.writeForTab(this.name, "");
    // Another tab may store at this very moment without knowing this text, so it becomes common only later.
    this.base();
    this.past = [...this.past, { text, at: this.storage.now() }];
    return text;
  }

  /** The text if this version can read it. Any other is no less somebody's work, and about to be replaced. */
  private usable(text: string | null): string | null {
    if (!text) return null;
    const condition = conditionOf(this.form, text);
    if (condition === "readable") return text;
    this.putAside(condition, text);
    return null;
  }

  private putAside(condition: "newer" | "damaged", text: string): void {
    this.storage.writeRaw(asideName(condition, this.name), text);
  }
}

/** A text that the machine cannot use, or that leaves it unable to draw, gives a fresh machine and the answer false. */
function restoreOrReset(machine: Machine, text: string): boolean {
  // An open screen may not bear the new state: the second attempt starts without any.
  for (let attempt = 0; attempt < 2; attempt++) {
    try {
      machine.restore(text);
      machine.screen();
      machine.history();
      return true;
    } catch {
      machine.reset();
    }
  }
  return false;
}
