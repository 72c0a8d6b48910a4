/*
 * Asks for two limits, each either traced to and confirmed with EXE or typed as a number. Both
 * ways end in confirm, which keeps the first limit and hands both on with the second. The tracer
 * of the screen holds the place, and the callback decides what follows.
 */
import type { DecNum } from "../../../../numeric/index.ts";
import type { GraphScreen } from "../graphScreen.ts";
import { TypedValue } from "../typedValue.ts";
import type { GraphMode, GraphOverlay } from "./graphMode.ts";

/** Sets a lower and an upper limit on a curve. */
export class LimitsMode implements GraphMode {
  private readonly screen: GraphScreen;
  private readonly take: (lower: DecNum, upper: DecNum) => void;
  readonly typed: TypedValue;
  /**
   * Undefined until the first limit is confirmed, which also decides the title shown.
   */
  private lower: DecNum | undefined;

  constructor(screen: GraphScreen, take: (lower: DecNum, upper: DecNum) => void) {
    this.screen = screen;
    this.take = take;
    this.typed = new TypedValue(screen.machine);
    screen.tracer.start();
  }

  key(action: string): void {
    const { tracer } = this.screen;
    // The typed value gets each key first, so that arrows and EXE can serve the typing before they
    // trace or confirm.
    const typed = this.typed.key(action, (value) => {
      tracer.goTo(value);
      this.confirm(value);
    });
    if (typed) return;
    if (action === "left" || action === "right") tracer.step(action === "left" ? -1 : 1);
    else if (action === "enter") this.confirm(tracer.parameter);
    else if (action === "back" || action === "clear") this.screen.leaveMode();
  }

  private confirm(limit: DecNum): void {
    // The limits aren't put in order: an upper one may be smaller than the lower.
    if (this.lower) this.take(this.lower, limit);
    else this.lower = limit;
  }

  overlay(): GraphOverlay {
    const { tracer, selected } = this.screen;
    const { cursor } = tracer;
    const title = this.lower ? "Upper" : "Lower";
    const typing = this.typed.line(title);
    return {
      ...(cursor && { cursor }),
      top: [{ text: selected?.label ?? "" }],
      bottom: typing ? [typing] : [{ text: title }, ...(tracer.place?.lines ?? [])],
    };
  }
}
