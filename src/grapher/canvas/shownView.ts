import type { ViewRect } from "../document/graphDocument.ts";

/** The view on the screen. While a hand moves the graph it runs ahead of the document's. */
export class ShownView {
  #view: ViewRect;
  readonly #listeners = new Set<() => void>();

  constructor(view: ViewRect) {
    this.#view = view;
  }

  readonly current = (): ViewRect => this.#view;

  /** Answers the function that ends this. */
  readonly subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  };

  show(view: ViewRect): void {
    if (view === this.#view) return;
    this.#view = view;
    for (const listener of [...this.#listeners]) listener();
  }
}
