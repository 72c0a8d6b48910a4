import type { GraphDocument } from "./graphDocument.ts";

/** Undo and redo over whole documents, kept as JSON texts. Changes in quick succession make one step. */
export class UndoHistory<State = GraphDocument> {
  readonly limit: number;
  past: string[] = [];
  future: string[] = [];
  /** The current state's text; empty until the first `reset`. */
  last = "";
  /** When the last change was recorded. */
  timer = 0;
  /** The next change opens a new step. */
  fresh = true;

  constructor(limit = 100) {
    this.limit = limit;
  }

  /** Records a change; one that comes within `mergeWindow` milliseconds of the last joins its step. */
  push(state: State, mergeWindow = 600, now = Date.now()): void {
    const text = JSON.stringify(state);
    if (text === this.last) return;
    if (this.fresh || now - this.timer > mergeWindow) {
      this.past.push(this.last);
      if (this.past.length > this.limit) this.past.shift();
    }
    this.fresh = false;
    this.future = [];
    this.timer = now;
    this.last = text;
  }

  reset(state: State): void {
    this.past = [];
    this.future = [];
    this.last = JSON.stringify(state);
    this.cut();
  }

  /** Ends the current step. */
  cut(): void {
    this.timer = 0;
    this.fresh = true;
  }

  get canUndo(): boolean {
    return this.past.length > 0;
  }

  get canRedo(): boolean {
    return this.future.length > 0;
  }

  undo(): State | null {
    return this.#travel(this.past, this.future);
  }

  redo(): State | null {
    return this.#travel(this.future, this.past);
  }

  #travel(from: string[], to: string[]): State | null {
    const text = from.pop();
    // A step recorded before any reset has no state to return to.
    if (!text) return null;
    to.push(this.last);
    this.last = text;
    this.cut();
    return JSON.parse(text) as State;
  }
}
