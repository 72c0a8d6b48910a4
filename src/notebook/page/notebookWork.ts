import { Listeners } from "../../base/listeners.ts";
import { CurrentNotebook, type KeyedNotebook } from "../document/currentNotebook.ts";
import {
  type CellType,
  DEFAULT_TABLE_NAME,
  MAX_CELLS,
  type NotebookCell,
  type NotebookDoc,
  type NotebookSettings,
  newCell,
  newNotebookKey,
} from "../document/notebook.ts";
import { pushRecentNotebook, type RecentEntry } from "../document/recentNotebooks.ts";
import { sampleNotebook } from "../document/samples.ts";
import type { CellOutputs } from "../evaluate/cellOutput.ts";
import { runInSlices } from "./runInSlices.ts";

/** What the page shows. */
export interface WorkState extends KeyedNotebook {
  readonly outputs: CellOutputs;
  /** Outputs that are still missing are on their way. */
  readonly isRunning: boolean;
  /** The cells whose source has changed since the last run. */
  readonly stale: ReadonlySet<string>;
  /** The cell that is open for editing. */
  readonly active: string | null;
}

interface DeletedCell {
  readonly cell: NotebookCell;
  readonly index: number;
}

const MOST_DELETED = 20;
const firstDataNames = ["t", "d", "u", "w", "data", "data2", "data3"];

/** A name for a new table that no other one has. */
export function nextDataName({ cells }: NotebookDoc): string {
  const taken = new Set(
    cells.filter(({ type }) => type === "data").map(({ name }) => (name || DEFAULT_TABLE_NAME).toLowerCase()),
  );
  return firstDataNames.find((name) => !taken.has(name)) ?? `${DEFAULT_TABLE_NAME}${taken.size + 1}`;
}

const isBlank = ({ src }: NotebookCell): boolean => src.trim() === "";
const cellOf = ({ cells }: NotebookDoc, id: string): NotebookCell | undefined =>
  cells.find((cell) => cell.id === id);
/** What another tab has made of a notebook consists of new objects. */
const isSame = (one: unknown, other: unknown): boolean =>
  one === other || JSON.stringify(one) === JSON.stringify(other);

/** How many cells at the top of two notebooks give the same results. */
function sameCells(one: NotebookDoc, other: NotebookDoc): number {
  if (!isSame(one.settings, other.settings)) return 0;
  const place = other.cells.findIndex((cell, index) => !isSame(cell, one.cells[index]));
  return place < 0 ? other.cells.length : place;
}

const noCells: ReadonlySet<string> = new Set();
const noOutputs: CellOutputs = new Map();

function inserted(cells: readonly NotebookCell[], index: number, cell: NotebookCell): NotebookCell[] {
  return [...cells.slice(0, index), cell, ...cells.slice(index)];
}

type Evaluate = (notebook: NotebookDoc, ownTime: ReadonlySet<string>) => Iterator<CellOutputs, CellOutputs>;

/** The notebook in work: what edits do to it, when it runs, and that all of it is stored. */
export class NotebookWork {
  #state: WorkState;
  /** An answer that arrives later belongs to this one, and not to what has been typed since. */
  #lastRun: NotebookDoc;
  #deleted: readonly DeletedCell[] = [];
  readonly #evaluate: Evaluate;
  readonly #afterPaint: (work: () => void) => void;
  #stopRun = () => {};
  /** The cells that were run by themselves, which gives them time of their own. */
  #ownTime: ReadonlySet<string> = noCells;
  /** An answer has arrived while a run was on its way. */
  #hasNews = false;
  readonly #storage = new CurrentNotebook();
  readonly #listeners = new Listeners();

  constructor(evaluate: Evaluate, afterPaint: (work: () => void) => void) {
    this.#evaluate = evaluate;
    this.#afterPaint = afterPaint;
    const opened = this.#storage.open(() => sampleNotebook("algebra"));
    this.#lastRun = opened.notebook;
    this.#state = { ...opened, outputs: noOutputs, isRunning: true, stale: noCells, active: null };
    this.#storage.store(opened);
  }

  /** Runs the notebook for the first time. Answers the function that ends this and every later run. */
  begin(): () => void {
    this.#startLater();
    return () => this.#stopRun();
  }

  readonly state = (): WorkState => this.#state;

  readonly subscribe = this.#listeners.add;

  /** Goes on with what another tab makes of this notebook. Answers the function that ends this. */
  followOtherTabs(): () => void {
    return this.#storage.follow((notebook) => {
      const before = this.notebook;
      // What is still being typed here isn't run.
      const stale = [...this.#state.stale].filter(
        (id) => cellOf(notebook, id)?.src === cellOf(before, id)?.src,
      );
      const cells = notebook.cells.map((cell) =>
        stale.includes(cell.id) ? (cellOf(this.#lastRun, cell.id) ?? cell) : cell,
      );
      const kept = this.#outputsAbove({ ...notebook, cells });
      this.#lastRun = { ...notebook, cells };
      this.#replace({ notebook, stale: new Set(stale) });
      this.#start(kept);
    });
  }

  /** Always the newest, for handlers that run later. */
  get notebook(): NotebookDoc {
    return this.#state.notebook;
  }

  get isFull(): boolean {
    return this.notebook.cells.length >= MAX_CELLS;
  }

  get canUndo(): boolean {
    return this.#deleted.length > 0;
  }

  #replace(change: Partial<WorkState>): void {
    this.#state = { ...this.#state, ...change };
    this.#listeners.call();
  }

  /** Stores what is new. What came from storage isn't: written again, it could undo what another tab wrote since. */
  #show(change: Partial<WorkState>): void {
    const before = this.#state;
    this.#replace(change);
    const { key, notebook } = this.#state;
    if (notebook !== before.notebook || key !== before.key) this.#storage.store({ key, notebook });
  }

  /** Goes on from the given outputs; what a cell said before a change may be out of date. */
  #start(before = noOutputs): void {
    this.#stopRun();
    this.#hasNews = false;
    const steps = this.#evaluate(this.#lastRun, this.#ownTime);
    this.#stopRun = runInSlices(steps, (outputs, isFinished) => {
      this.#replace({ outputs: new Map([...before, ...outputs]), isRunning: !isFinished });
      if (isFinished && this.#hasNews) this.#start(outputs);
    });
  }

  /** A single line may take seconds, and the notebook should be there before it. */
  #startLater(): void {
    this.#stopRun();
    let isStopped = false;
    this.#stopRun = () => {
      isStopped = true;
    };
    this.#afterPaint(() => {
      if (!isStopped) this.#start();
    });
  }

  /** What the cells say that stand above the first change, and above `last`: they can't depend on it. */
  #outputsAbove(notebook: NotebookDoc, last = notebook.cells.length): CellOutputs {
    const kept = notebook.cells.slice(0, Math.min(last, sameCells(this.#lastRun, notebook)));
    const ids = new Set(kept.map(({ id }) => id));
    return new Map([...this.#state.outputs].filter(([id]) => ids.has(id)));
  }

  /** Runs everything. Outputs stay until there are new ones, but only those above a change and above `firstCell`. */
  #run(notebook: NotebookDoc, change: Partial<WorkState> = {}, firstCell?: number): void {
    const kept = this.#outputsAbove(notebook, firstCell);
    this.#lastRun = notebook;
    this.#show({ ...change, notebook, stale: noCells });
    this.#start(kept);
  }

  #withCells(cells: readonly NotebookCell[]): NotebookDoc {
    return { ...this.notebook, cells };
  }

  #withCell(id: string, change: Partial<NotebookCell>): NotebookDoc {
    return this.#withCells(
      this.notebook.cells.map((cell) => (cell.id === id ? { ...cell, ...change } : cell)),
    );
  }

  runAll(): void {
    this.#run(this.notebook, {}, 0);
  }

  /** What an advanced line needed is there now. */
  runLastAgain(): void {
    if (this.#state.isRunning) this.#hasNews = true;
    else this.#start(this.#state.outputs);
  }

  /** Runs everything and goes on with the next cell, but doesn't open a finished text. */
  runCell(id: string): void {
    this.#ownTime = new Set(this.#ownTime).add(id);
    const { cells } = this.notebook;
    const index = cells.findIndex((cell) => cell.id === id);
    const next = cells[index + 1];
    const isOpened = next && !(next.type === "text" && !isBlank(next));
    this.#run(this.notebook, { active: isOpened ? next.id : null }, index);
  }

  clearOutputs(): void {
    this.#stopRun();
    this.#show({ outputs: noOutputs, isRunning: false, stale: noCells });
  }

  activate(active: string | null): void {
    if (active !== this.#state.active) this.#show({ active });
  }

  editTitle(title: string): void {
    this.#show({ notebook: { ...this.notebook, title } });
  }

  editSource(id: string, src: string): void {
    this.#show({ notebook: this.#withCell(id, { src }), stale: new Set(this.#state.stale).add(id) });
  }

  /** Everything about a cell but its source; takes effect at once. */
  changeCell(id: string, change: Partial<Omit<NotebookCell, "id" | "type" | "src">>): void {
    this.#run(this.#withCell(id, change));
  }

  changeSettings(change: Partial<NotebookSettings>): void {
    const { notebook } = this;
    this.#run({ ...notebook, settings: { ...notebook.settings, ...change } });
  }

  /** False when the notebook is full: a longer one couldn't be read again. */
  addCell(type: CellType, index: number): boolean {
    if (this.isFull) return false;
    const cell = newCell(type, "", type === "data" ? { name: nextDataName(this.notebook) } : {});
    this.#show({ notebook: this.#withCells(inserted(this.notebook.cells, index, cell)), active: cell.id });
    return true;
  }

  deleteCell(id: string): void {
    const { cells } = this.notebook;
    const index = cells.findIndex((cell) => cell.id === id);
    const cell = cells[index];
    if (!cell) return;
    this.#deleted = [...this.#deleted, { cell, index }].slice(-MOST_DELETED);
    const active = this.#state.active === id ? null : this.#state.active;
    this.#run(this.#withCells(cells.filter((other) => other !== cell)), { active });
  }

  /** Brings the last deleted cell back; false when the notebook is full. */
  undoDelete(): boolean {
    const last = this.#deleted.at(-1);
    if (!last) return true;
    if (this.isFull) return false;
    this.#deleted = this.#deleted.slice(0, -1);
    this.#run(this.#withCells(inserted(this.notebook.cells, last.index, last.cell)));
    return true;
  }

  moveCell(id: string, direction: -1 | 1): void {
    const cells = [...this.notebook.cells];
    const from = cells.findIndex((cell) => cell.id === id);
    const [cell, neighbour] = [cells[from], cells[from + direction]];
    if (!cell || !neighbour) return;
    cells[from] = neighbour;
    cells[from + direction] = cell;
    this.#run(this.#withCells(cells));
  }

  /** Opens another notebook; the one before it stays among the recent ones. */
  load(notebook: NotebookDoc, key = newNotebookKey()): void {
    const { cells } = this.notebook;
    if (!cells.every(isBlank)) this.keepAsRecent();
    this.#deleted = [];
    this.#ownTime = noCells;
    this.#lastRun = notebook;
    this.#show({ key, notebook, outputs: noOutputs, isRunning: true, stale: noCells, active: null });
    this.#startLater();
  }

  /** Throws a `NotebookFileError` when the notebook can't be read. */
  openRecent(entry: RecentEntry): void {
    this.load(this.#storage.openRecent(entry), entry.key);
  }

  keepAsRecent(): void {
    pushRecentNotebook(this.#state.key, this.notebook);
  }
}
