/*
 * Shows fixed lines of text under the label of the selected function until EXIT, AC or EXE leaves
 * the mode.
 */
import type { GraphScreen } from "../graphScreen.ts";
import type { GraphMode, GraphOverlay } from "./graphMode.ts";

/** A result that stays until it is dismissed. */
export class MessageMode implements GraphMode {
  private readonly screen: GraphScreen;
  private readonly lines: readonly string[];

  constructor(screen: GraphScreen, lines: readonly string[]) {
    this.screen = screen;
    this.lines = lines;
  }

  key(action: string): void {
    // Other keys are ignored, so the graph doesn't scroll beneath the message.
    if (["back", "clear", "enter"].includes(action)) this.screen.leaveMode();
  }

  overlay(): GraphOverlay {
    const { selected } = this.screen;
    return {
      top: selected ? [{ text: selected.label }] : [],
      bottom: this.lines.map((text) => ({ text })),
    };
  }
}
