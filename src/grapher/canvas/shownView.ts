import { Listeners } from "../../base/listeners.ts";
import type { ViewRect } from "../document/graphDocument.ts";

/** The view on the screen. While a hand moves the graph it runs ahead of the document's. */
export class ShownView {
  #view: ViewRect;
  readonly #listeners = new Listeners();

  constructor(view: ViewRect) {
    this.#view = view;
  }

  readonly current = (): ViewRect => this.#view;

  readonly subscribe = this.#listeners.add;

  show(view: ViewRect): void {
    if (view === this.#view) return;
    this.#view = view;
    this.#listeners.call();
  }
}
