import { Listeners } from "../../base/listeners.ts";
import { flushWrites } from "../../ui/services/storage.ts";
import type { GraphDocument } from "../document/graphDocument.ts";
import {
  type GraphHolder,
  newSavedGraphKey,
  type SavedPlace,
  saveCurrentGraph,
} from "../document/storedGraphs.ts";
import { UndoHistory } from "../document/undoHistory.ts";
import { isSpare } from "./keepGraph.ts";

/** Changes that come no later than this after each other are one step. */
const TYPING_PAUSE = 700;

export interface WorkState {
  readonly document: GraphDocument;
  readonly canUndo: boolean;
  readonly canRedo: boolean;
  /** How many documents have been opened on the page. */
  readonly opened: number;
  /** The entry of My graphs that the document belongs to. */
  readonly place: SavedPlace | null;
}

/** What undo brings back: the view stays where it is. */
interface Step {
  readonly content: Omit<GraphDocument, "view">;
  readonly owner: string;
}

/** The document in work, stored after every change, with its undo history. */
export class GraphWork implements GraphHolder {
  #state: WorkState;
  readonly #history = new UndoHistory<Step>();
  readonly #listeners = new Listeners();
  #isDragging = false;
  #owner = newSavedGraphKey();
  /** Where each piece of work stands in My graphs that undo can lead to. */
  readonly #places = new Map<string, SavedPlace | null>();

  constructor(document: GraphDocument, place: SavedPlace | null = null) {
    this.#state = { document, canUndo: false, canRedo: false, opened: 0, place };
    this.#places.set(this.#owner, place);
    this.#history.reset(this.#stepOf(document));
  }

  /** Always the newest: a frame that runs after an edit must not bring back an older document. */
  get document(): GraphDocument {
    return this.#state.document;
  }

  readonly state = (): WorkState => this.#state;

  readonly place = (): SavedPlace | null => this.#state.place;

  readonly owner = (): string => this.#owner;

  readonly isSpare = isSpare;

  readonly subscribe = this.#listeners.add;

  /** One step of its own, or with `isTyping` a part of the step that is still being typed. */
  change(fields: Partial<GraphDocument>, isTyping = false): void {
    const document = { ...this.document, ...fields };
    this.#history.push(this.#stepOf(document), isTyping ? TYPING_PAUSE : -1);
    this.#show(document);
  }

  /** All of a drag is one step, however long it takes. */
  drag(fields: Partial<GraphDocument>, isFinal: boolean): void {
    const document = { ...this.document, ...fields };
    if (!this.#isDragging) this.#history.cut();
    this.#history.push(this.#stepOf(document), Number.POSITIVE_INFINITY);
    if (isFinal) this.#history.cut();
    this.#isDragging = !isFinal;
    this.#show(document);
  }

  /** What a playing slider writes, or a view: nothing to undo. */
  changeQuietly(fields: Partial<GraphDocument>): void {
    this.#show({ ...this.document, ...fields });
  }

  /**
   * Another document, with its entry of My graphs. Undo leads back to the one before it unless that is kept elsewhere.
   * Stored at once: until then, other windows would take the old one for this work.
   */
  open(document: GraphDocument, isOldOneKept: boolean, place: SavedPlace | null = null): void {
    this.#owner = newSavedGraphKey();
    this.#places.set(this.#owner, place);
    if (isOldOneKept) this.#history.reset(this.#stepOf(document));
    else {
      this.#history.cut();
      this.#history.push(this.#stepOf(document), -1);
      this.#history.cut();
    }
    this.#show(document, this.#state.opened + 1);
    flushWrites();
  }

  /** Another entry of My graphs is the document's own, or none. Stored with the next change. */
  moveTo(place: SavedPlace | null): void {
    this.#places.set(this.#owner, place);
    this.#state = { ...this.#state, place };
    this.#listeners.call();
  }

  undo(): void {
    this.#travel(this.#history.undo());
  }

  redo(): void {
    this.#travel(this.#history.redo());
  }

  #travel(step: Step | null): void {
    if (!step) return;
    const isOtherWork = step.owner !== this.#owner;
    this.#owner = step.owner;
    this.#show({ ...step.content, view: this.document.view });
    if (isOtherWork) flushWrites();
  }

  #stepOf({ view: _view, ...content }: GraphDocument): Step {
    return { content, owner: this.#owner };
  }

  #show(document: GraphDocument, opened = this.#state.opened): void {
    const { canUndo, canRedo } = this.#history;
    const place = this.#places.get(this.#owner) ?? null;
    this.#state = { document, canUndo, canRedo, opened, place };
    saveCurrentGraph(document, this);
    this.#listeners.call();
  }
}
