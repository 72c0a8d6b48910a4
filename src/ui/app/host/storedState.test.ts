/*
 * Plays several tabs that share one stored text, with a clock set by hand and a storage that can
 * be full. Each tab pairs a Notebook, which serves as the machine, with its own StoredState, whose
 * storage functions work on that tab's record and on the shared map. Tests change a notebook
 * directly; store then collects the texts, writes one and calls the watchers, round after round
 * until no tab has more to write.
 */
import { expect, test } from "vitest";
import { type StateStorage, StoredState } from "./storedState.ts";
import { Notebook } from "./testNotebook.ts";

type Produce = Parameters<StateStorage["writeLater"]>[1];

/** One browser's storage. Other tabs hear of a write a moment later, or in the same moment when they write too. */
class Browser {
  readonly texts = new Map<string, string>();
  clock = 0;
  isFull = false;
  private readonly watchers = new Map<Notebook, () => void>();
  private readonly tabs = new Map<
    Notebook,
    { produce: Produce | null; unstored: string | null; state: StoredState; own: Map<string, string> }
  >();

  open(notebook = new Notebook(), own = new Map<string, string>()): Notebook {
    const tab = { produce: null as Produce | null, unstored: null as string | null, own };
    const state = new StoredState(
      notebook.load(),
      "notebook",
      {
        // A text that didn't fit is still this page's latest, so it goes before the shared one.
        readRaw: (name) => tab.unstored ?? this.texts.get(name) ?? null,
        writeRaw: (name, text) => void (this.isFull || this.texts.set(name, text)),
        writeLater: (_, produce) => {
          tab.produce = produce;
        },
        removeKey: (name) => void this.texts.delete(name),
        readForTab: (name) => own.get(name) ?? null,
        writeForTab: (name, text) => void own.set(name, text),
        watchStored: (_, watcher) => {
          this.watchers.set(notebook, watcher);
          return () => this.watchers.delete(notebook);
        },
        now: () => this.clock,
      },
      () => {},
    );
    state.open();
    // The record is extended in place because the storage functions above hold this very object; a
    // copy would miss the texts and producers they put into it.
    this.tabs.set(notebook, Object.assign(tab, { state }));
    return notebook;
  }

  reload(notebook: Notebook): Notebook {
    const tab = this.tabs.get(notebook);
    this.tabs.delete(notebook);
    this.watchers.delete(notebook);
    return this.open(new Notebook(), tab?.own);
  }

  /** Stores a tab's changes as when its page may end. */
  hide(notebook: Notebook): void {
    const tab = this.tabs.get(notebook)!;
    tab.state.storeLater();
    this.texts.set("notebook", tab.produce!(true));
  }

  /** Stores the tabs' changes in turn, before any of them has heard of the others; then all hear of them. */
  store(...changed: readonly Notebook[]): void {
    for (const notebook of changed) this.tabs.get(notebook)?.state.storeLater();
    for (let round = 0; round < 5; round++) {
      const writes = [...this.tabs.values()].flatMap((tab) => {
        const text = tab.produce?.();
        if (text !== undefined) tab.unstored = this.isFull ? text : null;
        return text ?? [];
      });
      for (const tab of this.tabs.values()) tab.produce = null;
      if (writes.length === 0) return;
      // Only the last text survives, as when tabs race. A tab whose text lost learns it from its
      // watcher and may ask for another write, hence the rounds.
      if (!this.isFull) this.texts.set("notebook", writes.at(-1)!);
      for (const watcher of this.watchers.values()) watcher();
    }
    throw new Error("the tabs answer each other for ever");
  }

  pass(seconds: number): void {
    this.clock += seconds * 1000;
  }
}

test("a tab takes over what another one stores, and keeps the line that is being typed", () => {
  const browser = new Browser();
  const [first, second] = [browser.open(), browser.open()];
  second.line = "7*8+";
  Object.assign(first, { notes: { P: "1" }, sum: 9, line: "1" });
  browser.store(first);
  expect(second).toMatchObject({ notes: { P: "1" }, sum: 9, line: "7*8+" });

  // Ten seconds exceed settleTime, so the text with P is the base when first merges. An earlier
  // base has no P and couldn't show that it was removed.
  browser.pass(10);
  second.notes = {};
  browser.store(second);
  expect(first).toMatchObject({ notes: {}, line: "1" });
  expect(browser.open()).toMatchObject({ notes: {}, sum: 9 });
});

test("a tab that is loaded again has its own unfinished line, not that of the tab that stored last", () => {
  const browser = new Browser();
  const [first, second] = [browser.open(), browser.open()];
  first.line = "1+2+";
  browser.store(first);
  second.line = "7*8+";
  browser.store(second);
  // When second stored, first put its own text into its tab storage while taking over; the reload
  // gets the line from there.
  const again = browser.reload(first);
  expect(again.line).toBe("1+2+");
  again.line = "1+2+3";
  browser.store(again);
  expect(browser.reload(again).line).toBe("1+2+3");
});

test("tabs that store at the same moment keep what both have named, also while one is busy", () => {
  const browser = new Browser();
  const [first, second] = [browser.open(), browser.open()];
  first.notes = { P: "1" };
  second.notes = { Q: "2" };
  // The text with Q alone wins the first round. The text that first wrote isn't settled yet, so
  // its base is still the empty start: P counts as new, is merged with Q and stored in the next
  // round.
  browser.store(first, second);
  const both = { P: "1", Q: "2" };
  expect([first.notes, second.notes, browser.open().notes]).toEqual([both, both, both]);

  browser.pass(10);
  second.busy = true;
  first.notes = { ...both, R: "3" };
  browser.store(first);
  expect(second.notes).toEqual(both);
  // While busy, second answers with the text already stored, so R isn't overwritten although its
  // own machine doesn't know it yet.
  browser.store(second);
  second.busy = false;
  browser.store(second);
  expect([first.notes, second.notes]).toEqual([first.notes, { ...both, R: "3" }]);
});

test("a busy tab leaves others' results alone, and joins them with its own once it is done or closed", () => {
  const browser = new Browser();
  const [running, other] = [browser.open(), browser.open()];
  running.busy = true;
  other.sum = 5;
  browser.store(other);
  running.notes = { P: "1" };
  browser.store(running);
  expect(other).toMatchObject({ notes: {}, sum: 5 });
  // An urgent request joins both works even while the machine is busy, but gives the machine
  // nothing: running gets the sum of 5 only at the last store.
  browser.hide(running);
  expect(browser.open()).toMatchObject({ notes: { P: "1" }, sum: 5 });
  running.busy = false;
  browser.store(running);
  for (const tab of [running, other]) expect(tab).toMatchObject({ notes: { P: "1" }, sum: 5 });
});

test("what a newer version has stored waits for that version, and a damaged text is kept", () => {
  const browser = new Browser();
  browser.texts.set("notebook", '{"v":2,"notes":{"P":"1"},"sum":5,"line":""}');
  // The text of version 2 is put aside under its own name, so storing Q doesn't destroy it; a
  // notebook that can read it merges both.
  const old = browser.open();
  expect(old.notes).toEqual({});
  old.notes = { Q: "2" };
  browser.store(old);
  expect(browser.open(new Notebook(2)).notes).toEqual({ Q: "2", P: "1" });

  for (const damaged of ['{"v":1,"notes":{"P"', '{"v":1,"sum":"five"}']) {
    browser.texts.set("notebook", damaged);
    browser.store(browser.open());
    expect(browser.texts.get("damaged:notebook")).toBe(damaged);
  }
});

test("while storage is full, removed work doesn't come back", () => {
  const browser = new Browser();
  browser.texts.set("notebook", '{"v":1,"notes":{"P":"1"},"sum":0,"line":""}');
  const notebook = browser.open();
  browser.isFull = true;
  notebook.notes = {};
  // Each step of 2.5 seconds exceeds settleTime, so a failed write is settled by the next round.
  // If the page then read the old shared text instead of its unstored one, P would look like
  // somebody's addition.
  for (let second = 0; second < 10; second += 2.5) {
    browser.pass(2.5);
    browser.store(notebook);
  }
  expect(notebook.notes).toEqual({});
});
