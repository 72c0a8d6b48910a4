import { isText } from "../../base/checks.ts";
import {
  flushWrites,
  readJson,
  readRaw,
  watchStored,
  writeJson,
  writeLater,
} from "../../ui/services/storage.ts";
import { type NotebookDoc, newNotebookKey } from "./notebook.ts";
import { parseNotebook, serializeNotebook } from "./notebookFile.ts";
import { pushRecentNotebook } from "./recentNotebooks.ts";

const CURRENT_KEY = "notebook:current";
const IDENTITY_KEY = "notebook:key";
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

export function readCurrentNotebook(): NotebookDoc | null {
  return read(readJson<unknown>(CURRENT_KEY, null));
}

function storedIdentity(): string | null {
  const key = readJson<unknown>(IDENTITY_KEY, null);
  return isText(key) ? key : null;
}

/**
 * Another notebook is about to take the place of a text that can't be read. It may come from a newer version, so it
 * is kept, and stands among the recent notebooks as soon as it can be read.
 */
function keepUnreadable(): void {
  const stored = readJson<unknown>(UNREADABLE_KEY, []);
  const texts = Array.isArray(stored) ? stored.filter(isText) : [];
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

/** The notebook that one page has open, as storage holds it. */
export class CurrentNotebook {
  /** Of the notebook that this page has last read or stored. */
  #key = storedIdentity();
  /** Whether something waits to be stored. */
  #isWaiting = false;

  /** The notebook that was open last, or the one that the caller makes. */
  open(makeNotebook: () => NotebookDoc): KeyedNotebook {
    // Whoever leaves the page and comes straight back would otherwise find, and store again, what was there before.
    flushWrites();
    this.#key = storedIdentity();
    keepUnreadable();
    const notebook = readCurrentNotebook();
    return notebook && this.#key !== null
      ? { key: this.#key, notebook }
      : { key: newNotebookKey(), notebook: notebook ?? makeNotebook() };
  }

  /** Soon, and at the latest when the page is hidden. */
  store(next: KeyedNotebook): void {
    this.#isWaiting = true;
    writeLater(
      CURRENT_KEY,
      () => {
        this.#isWaiting = false;
        this.#keepForeign();
        // In the same moment: with the key of the notebook before it, this one would later replace its only copy.
        writeJson(IDENTITY_KEY, next.key);
        this.#key = next.key;
        return JSON.stringify(serializeNotebook(next.notebook));
      },
      STORING_PAUSE,
    );
  }

  /** Calls back with what another tab has made of the same notebook. Answers the function that ends this. */
  follow(onChange: (notebook: NotebookDoc) => void): () => void {
    return watchStored(CURRENT_KEY, () => {
      const notebook = storedIdentity() === this.#key && !this.#isWaiting ? readCurrentNotebook() : null;
      if (notebook) onChange(notebook);
    });
  }

  /** Another tab has stored a notebook of its own, which would be lost here. */
  #keepForeign(): void {
    const key = storedIdentity();
    if (key === null || key === this.#key) return;
    const notebook = readCurrentNotebook();
    if (notebook) pushRecentNotebook(key, notebook);
  }
}
