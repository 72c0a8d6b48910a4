import { isText, storedList } from "../../base/checks.ts";
import {
  flushWrites,
  readJson,
  readRaw,
  watchStored,
  writeJson,
  writeLater,
} from "../../ui/services/storage.ts";
import { mergeNotebooks } from "./mergeNotebooks.ts";
import { MAX_CELLS, type NotebookDoc, newCellId, newNotebookKey } from "./notebook.ts";
import { parseNotebook, serializeNotebook } from "./notebookFile.ts";
import { pushRecentNotebook, type RecentEntry, readRecentNotebooks } from "./recentNotebooks.ts";

const CURRENT_KEY = "notebook:current";
const IDENTITY_KEY = "notebook:key";
/**
 * The names of the states that went into the stored one, the newest first. A busy tab may write before it has seen what
 * another one has just written: then both have changed the newest state that both know.
 */
const STATES_KEY = "notebook:states";
const MOST_STATES = 50;
/** Texts that this version couldn't read. */
const UNREADABLE_KEY = "notebook:unreadable";

/** Changes that follow each other sooner are stored together. */
const STORING_PAUSE = 500;

/** A notebook with the key that it has among the recent ones. */
export interface KeyedNotebook {
  readonly key: string;
  readonly notebook: NotebookDoc;
}

function read(text: unknown): NotebookDoc | null {
  if (!isText(text)) return null;
  try {
    return parseNotebook(text);
  } catch {
    return null;
  }
}

/** Storage holds the file's text as JSON. */
function readStored(stored: string | null): NotebookDoc | null {
  try {
    return read(JSON.parse(stored ?? "null"));
  } catch {
    return null;
  }
}

export const readCurrentNotebook = (): NotebookDoc | null => readStored(readRaw(CURRENT_KEY));

function storedIdentity(): string | null {
  const key = readJson<unknown>(IDENTITY_KEY, null);
  return isText(key) ? key : null;
}

/**
 * Another notebook is about to take the place of a text that can't be read. It may come from a newer version, so it
 * is kept, and stands among the recent notebooks as soon as it can be read.
 */
function keepUnreadable(): void {
  const texts = storedList(readJson(UNREADABLE_KEY, [])).filter(isText);
  const current = readRaw(CURRENT_KEY);
  if (current !== null && readCurrentNotebook() === null) {
    const text = readJson<unknown>(CURRENT_KEY, null);
    texts.push(isText(text) ? text : current);
  }
  if (texts.length === 0) return;
  for (const notebook of texts.map(read)) if (notebook) pushRecentNotebook(newNotebookKey(), notebook);
  writeJson(
    UNREADABLE_KEY,
    texts.filter((text) => read(text) === null),
  );
}

const storedStates = (): readonly string[] => storedList(readJson(STATES_KEY, [])).filter(isText);

/** The notebook that one page has open, as storage holds it. */
export class CurrentNotebook {
  /** Of the notebook that this page has last read or stored. */
  #key = storedIdentity();
  /** What storage held when this page has last read or written there. */
  #text: string | null = null;
  /** What this page has read and written of the notebook, by the states' names, the newest last. */
  readonly #states = new Map<string, NotebookDoc>();
  /** Whether something waits to be stored. */
  #isWaiting = false;
  #onChange = (_notebook: NotebookDoc): void => {};

  /** The notebook that was open last, or the one that the caller makes. */
  open(makeNotebook: () => NotebookDoc): KeyedNotebook {
    // Whoever leaves the page and comes straight back would otherwise find, and store again, what was there before.
    flushWrites();
    keepUnreadable();
    return this.#readStored() ?? { key: newNotebookKey(), notebook: readCurrentNotebook() ?? makeNotebook() };
  }

  /** The entry's notebook as another tab may have left it since. Throws a `NotebookFileError`. */
  openRecent({ key, text }: RecentEntry): NotebookDoc {
    const stored = storedIdentity() === key ? this.#readStored() : null;
    const recent = readRecentNotebooks().find((entry) => entry.key === key);
    return stored?.notebook ?? parseNotebook(recent?.text ?? text);
  }

  #readStored(): KeyedNotebook | null {
    this.#key = storedIdentity();
    const notebook = readCurrentNotebook();
    if (!notebook || this.#key === null) return null;
    this.#remember(readRaw(CURRENT_KEY), storedStates()[0], notebook);
    return { key: this.#key, notebook };
  }

  #remember(text: string | null, state = "", notebook: NotebookDoc): void {
    this.#text = text;
    this.#states.delete(state);
    this.#states.set(state, notebook);
    if (this.#states.size > MOST_STATES) this.#states.delete([...this.#states.keys()][0]!);
  }

  /** Soon, and at the latest when the page is hidden. */
  store(next: KeyedNotebook): void {
    this.#isWaiting = true;
    writeLater(CURRENT_KEY, () => this.#write(next), STORING_PAUSE);
  }

  #write({ key, notebook: own }: KeyedNotebook): string {
    this.#isWaiting = false;
    this.#keepForeign();
    if (key !== this.#key) this.#states.clear();
    const notebook = key === storedIdentity() ? this.#withOtherTabs(own) : own;
    // Not before it is stored: computing it may take seconds.
    if (notebook !== own) queueMicrotask(() => this.#onChange(notebook));
    // In the same moment: with the key of the notebook before it, this one would later replace its only copy.
    writeJson(IDENTITY_KEY, key);
    this.#key = key;
    const text = JSON.stringify(serializeNotebook(notebook));
    this.#remember(text, newCellId(), notebook);
    writeJson(STATES_KEY, [...this.#states.keys()].reverse());
    return text;
  }

  /** Calls back with what another tab has made of the same notebook. Answers the function that ends this. */
  follow(onChange: (notebook: NotebookDoc) => void): () => void {
    this.#onChange = onChange;
    const stopWatching = watchStored(CURRENT_KEY, () => {
      const own = [...this.#states.values()].at(-1);
      // What waits here is merged as soon as it is stored.
      if (this.#isWaiting || !own || this.#key === null || storedIdentity() !== this.#key) return;
      const notebook = this.#withOtherTabs(own);
      if (notebook === own) return;
      // Both have written at once, and the other tab doesn't know yet what it has replaced.
      if (JSON.stringify(serializeNotebook(notebook)) !== this.#text)
        this.store({ key: this.#key, notebook });
      onChange(notebook);
    });
    return () => {
      this.#onChange = () => {};
      stopWatching();
    };
  }

  /** The notebook with what other tabs have stored since this page has last read or written there. */
  #withOtherTabs(own: NotebookDoc): NotebookDoc {
    const text = readRaw(CURRENT_KEY);
    const other = text === this.#text ? null : readStored(text);
    if (!other) return own;
    const states = storedStates();
    const common = states.find((state) => this.#states.has(state));
    const base = common === undefined ? [...this.#states.values()].at(-1) : this.#states.get(common);
    this.#remember(text, states[0], other);
    const merged = mergeNotebooks(base ?? other, own, other);
    if (merged.cells.length <= MAX_CELLS) return merged;
    pushRecentNotebook(newNotebookKey(), other);
    return own;
  }

  /** Another tab has stored a notebook of its own, which would be lost here. */
  #keepForeign(): void {
    const key = storedIdentity();
    if (key === null || key === this.#key) return;
    const notebook = readCurrentNotebook();
    if (notebook) pushRecentNotebook(key, notebook);
  }
}
