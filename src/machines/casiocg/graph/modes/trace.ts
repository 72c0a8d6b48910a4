/*
 * Turns keys into movements of the screen's tracer and builds the lines shown over the graph. A
 * key is first offered to the number being typed, and only one that it declines moves the point,
 * changes the curve, confirms or leaves. The position lives in the tracer, so the overlay reads it
 * from there each time.
 */
import type { GraphScreen } from "../graphScreen.ts";
import { TypedValue } from "../typedValue.ts";
import type { GraphMode, GraphOverlay } from "./graphMode.ts";

/** Walks along the curves. */
export class TraceMode implements GraphMode {
  protected readonly screen: GraphScreen;
  readonly typed: TypedValue;
  private readonly onlyY: boolean;

  constructor(screen: GraphScreen, onlyY = false) {
    this.screen = screen;
    this.typed = new TypedValue(screen.machine);
    this.onlyY = onlyY;
    screen.tracer.start();
  }

  /** What EXE does where the point stands. */
  protected confirm(): void {}

  key(action: string): void {
    const { screen } = this;
    const { tracer } = screen;
    // An open number takes back, clear and enter too, so these reach the branches below only while
    // nothing is being typed.
    if (this.typed.key(action, (value) => tracer.goTo(value))) return;
    if (action === "left" || action === "right") tracer.step(action === "left" ? -1 : 1);
    else if (action === "up" || action === "down") tracer.cycle(action === "up" ? -1 : 1, this.onlyY);
    else if (action === "enter") this.confirm();
    else if (action === "back" || action === "clear") screen.leaveMode();
  }

  overlay(): GraphOverlay {
    const { tracer, selected } = this.screen;
    const typing = this.typed.line(tracer.variable);
    const { cursor } = tracer;
    return {
      ...(cursor && { cursor }),
      top: selected ? [{ text: selected.label }] : [],
      bottom: typing ? [typing] : (tracer.place?.lines ?? []),
    };
  }
}
