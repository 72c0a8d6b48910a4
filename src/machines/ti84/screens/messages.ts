/*
 * Two screens that lie over the others until a key leaves them: one reports an error and offers
 * choices, the other scrolls through lines of output. Both can pass a typed key on after leaving,
 * so that it acts on the screen that appears and is not lost. Leaving therefore has to come first,
 * as the receiver is whatever `top()` gives afterwards.
 */
import type { Screen, ScreenLine } from "../../screen.ts";
import type { Ti84Screen } from "../extension.ts";
import type { KeyAction } from "../keys.ts";
import type { Ti84Machine } from "../machine.ts";
import { cutCells, SCREEN_COLUMNS } from "../tokenLine.ts";
import { cellCount, type Token } from "../tokens.ts";

/** ERR: with a way out and, where the mistake can be shown, a way to it. */
export class ErrorScreen implements Ti84Screen {
  readonly id = "error";
  readonly statements = "home";
  private readonly machine: Ti84Machine;
  private readonly kind: string;
  private readonly goto: (() => void) | undefined;
  private selected = 0;
  /** Something was typed that is no choice. */
  private hasIgnored = false;

  constructor(machine: Ti84Machine, kind: string, goto?: () => void) {
    this.machine = machine;
    this.kind = kind;
    this.goto = goto;
  }

  beforeCursor(): readonly Token[] {
    return [];
  }

  key(action: KeyAction): boolean {
    const choiceCount = this.goto ? 2 : 1;
    if (action.t === "tok") {
      // The index is the choice itself, and -1 means another token. A "2" without a `goto` fails
      // the range check and ends up ignored.
      const choice = ["1", "2"].indexOf(action.v);
      if (choice >= 0 && choice < choiceCount) {
        this.choose(choice);
      } else if (action.named && action.v.length > 1 && !this.hasIgnored) {
        // A typed name begins a new line.
        this.machine.goHome();
        // Before `goHome`, `top()` would still be this screen and the key would come straight back
        // here.
        this.machine.top().key(action);
      } else {
        // From now on a typed name is ignored too: after a "5", a function name no longer leaves
        // the screen.
        this.hasIgnored = true;
      }
    } else if (action.v === "up" || action.v === "down") {
      // With at most two choices, up and down are the same step; with one, (0 + 1) % 1 stays at 0.
      this.selected = (this.selected + 1) % choiceCount;
    } else if (action.v === "enter") {
      this.choose(this.selected);
    } else if (action.v === "clear" || action.v === "quit") {
      this.machine.goHome();
    }
    return true;
  }

  private choose(choice: number): void {
    if (choice === 0) {
      this.machine.goHome();
      return;
    }
    // This screen goes before the callback runs; popping afterwards could remove a screen that the
    // callback had opened.
    this.machine.pop();
    this.goto?.();
  }

  screen(): Screen {
    const choices = this.goto ? ["1:Quit", "2:Goto"] : ["1:Quit"];
    return {
      kind: "text",
      ind: this.machine.ind(),
      lines: [
        { text: `ERR:${this.kind}` },
        ...choices.map((text, index) => ({ text, inverse: index === this.selected })),
      ],
    };
  }
}

const BODY_ROWS = 7;

/** A title and lines to scroll through; any key but the arrows leaves. */
export class ResultScreen implements Ti84Screen {
  readonly id = "result";
  readonly statements = "home";
  private readonly machine: Ti84Machine;
  private readonly title: string;
  private readonly lines: readonly string[];
  private first = 0;

  constructor(machine: Ti84Machine, title: string, lines: readonly string[]) {
    this.machine = machine;
    this.title = title;
    this.lines = lines;
  }

  beforeCursor(): readonly Token[] {
    return [];
  }

  key(action: KeyAction): boolean {
    const command = action.t === "cmd" ? action.v : "";
    if (command === "down") {
      // The last page stays full: 10 lines stop at first = 3. With 7 lines or fewer the limit is 0
      // and nothing scrolls.
      this.first = Math.min(this.first + 1, Math.max(0, this.lines.length - BODY_ROWS));
      return true;
    }
    if (command === "up") {
      this.first = Math.max(0, this.first - 1);
      return true;
    }
    this.machine.pop();
    // Enter and clear are used up by closing; any other key goes to the screen beneath, whose
    // answer is returned.
    return command === "enter" || command === "clear" || this.machine.top().key(action);
  }

  screen(): Screen {
    const shown: ScreenLine[] = this.lines
      .slice(this.first, this.first + BODY_ROWS)
      .map((text) => ({ text: cutCells(text) }));
    if (this.first + BODY_ROWS < this.lines.length) markEnd(shown, shown.length - 1, "↓");
    if (this.first > 0) markEnd(shown, 0, "↑");
    return { kind: "text", ind: this.machine.ind(), lines: [{ text: cutCells(this.title) }, ...shown] };
  }
}

/** Puts an arrow into a line's last cell: there is more in that direction. */
function markEnd(lines: ScreenLine[], index: number, arrow: string): void {
  // One cell is left free and the rest is padded by cell count, so the arrow lands in the last
  // column however short the text is.
  const text = cutCells(lines[index]?.text ?? "", SCREEN_COLUMNS - 1);
  lines[index] = { text: text + " ".repeat(SCREEN_COLUMNS - 1 - cellCount(text)) + arrow };
}
