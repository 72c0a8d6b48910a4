/*
 * Asks for one number below a title and passes it to the callback. The input line is open from the
 * start, and the typed value handles the keys except EXIT. The callback decides whether the mode
 * ends.
 */
import type { DecNum } from "../../../../numeric/index.ts";
import type { GraphScreen } from "../graphScreen.ts";
import { TypedValue } from "../typedValue.ts";
import type { GraphMode, GraphOverlay } from "./graphMode.ts";

/** Asks for an x or a y. */
export class PromptMode implements GraphMode {
  private readonly screen: GraphScreen;
  private readonly title: string;
  private readonly label: string;
  private readonly take: (value: DecNum) => void;
  readonly typed: TypedValue;

  constructor(screen: GraphScreen, title: string, label: string, take: (value: DecNum) => void) {
    this.screen = screen;
    this.title = title;
    this.label = label;
    this.take = take;
    this.typed = new TypedValue(screen.machine);
    this.typed.open();
  }

  key(action: string): void {
    // AC goes to the typed value first and leaves the mode only when it had no use there.
    if (action === "back") this.screen.leaveMode();
    else if (!this.typed.key(action, this.take) && action === "clear") this.screen.leaveMode();
  }

  overlay(): GraphOverlay {
    // With no input line to show, the bare label still tells what is asked for.
    const line = this.typed.line(this.label) ?? { text: `${this.label}:` };
    return { top: [{ text: this.screen.selected?.label ?? "" }, { text: this.title }], bottom: [line] };
  }
}
