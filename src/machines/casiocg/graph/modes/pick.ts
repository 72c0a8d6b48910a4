/*
 * Collects a set number of y functions from a graph and hands them on in the order they were
 * picked. The arrows move the screen's own selection, EXE adds or removes the selected function,
 * and reaching the count calls the callback at once.
 */
import type { GraphScreen } from "../graphScreen.ts";
import type { PlotFunction } from "../plot.ts";
import type { GraphMode, GraphOverlay } from "./graphMode.ts";

/** Chooses the functions to solve, with ▲, ▼ and EXE. */
export class PickMode implements GraphMode {
  private readonly screen: GraphScreen;
  private readonly title: string;
  private readonly count: number;
  private readonly take: (picks: readonly PlotFunction[]) => void;
  private picks: readonly PlotFunction[] = [];

  constructor(
    screen: GraphScreen,
    title: string,
    count: number,
    take: (picks: readonly PlotFunction[]) => void,
  ) {
    this.screen = screen;
    this.title = title;
    this.count = count;
    this.take = take;
    // Gives the overlay a cursor that marks the selected curve.
    screen.tracer.start();
  }

  key(action: string): void {
    const { screen } = this;
    // Passing true keeps the selection among the y functions.
    if (action === "up" || action === "down") screen.cycle(action === "up" ? -1 : 1, true);
    else if (action === "back" || action === "clear") screen.leaveMode();
    else if (action === "enter" && screen.selected) this.pick(screen.selected);
  }

  private pick(plotted: PlotFunction): void {
    // Picked a second time, a function is taken back.
    this.picks = this.picks.includes(plotted)
      ? this.picks.filter((other) => other !== plotted)
      : [...this.picks, plotted];
    // With a count of 2, the first pick moves on to the next function and the second calls take.
    // Taking back the sole pick leaves the selection where it is.
    if (this.picks.length === this.count) this.take(this.picks);
    else if (this.picks.length > 0) this.screen.cycle(1, true);
  }

  overlay(): GraphOverlay {
    const { selected, tracer } = this.screen;
    const { cursor } = tracer;
    return { ...(cursor && { cursor }), top: [{ text: selected?.label ?? "" }, { text: this.title }] };
  }
}
