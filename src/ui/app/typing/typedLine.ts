import type { Screen } from "../../../machines/screen.ts";
import { cursorLine, digitsOf, errorTitle } from "./display.ts";

/** ArrowLeft, Escape or F1: what is typed behind them may stand elsewhere. */
const namedKey = /^(?:F\d|[A-Z][a-z]{2})/;

/** What ⌫ takes away as one sign. A name goes as a whole, with its bracket. */
const loneSign = /(?:[\d.,+*/)-]|(?<!\p{L}\s*)[(^])$/u;

const emptyLine = "▮";

/** Between a choice from a menu and the next key. */
const timeToLook = 1000;

const hasChoices = (screen: Screen | null): boolean =>
  screen?.kind === "text" && screen.lines.some(({ inverse }) => inverse);

/** The line that is being typed, with its cursor. A result without a line below it gives way to what is typed. */
function shownLine(screen: Screen | null): string | undefined {
  if (screen?.kind !== "text") return undefined;
  const line = cursorLine(screen);
  if (line) return `${line.text.slice(0, line.cursorCol)}${emptyLine}${line.text.slice(line.cursorCol)}`;
  return !hasChoices(screen) && screen.lines.at(-1)?.align === "right" ? emptyLine : undefined;
}

const withoutBlanks = (text: string): string => text.replaceAll(" ", "");

export interface WholeLine {
  readonly text: string;
  /** An error's menu has taken a part of it. */
  readonly isCut?: boolean;
}

/** What has been typed on a line in one go, as it was typed. */
export class TypedLine {
  text = "";
  /** Nothing else stands on the line. */
  isWhole = false;
  private shown: string | undefined;
  private isBehindError = false;
  /** Everything typed since an error came with a menu, which takes a digit for a choice. */
  private sinceMenu: string | undefined;
  private lastTime = 0;

  /** Before a key: a click or a menu may have changed the line, and an emptied one begins anew. */
  look(screen: Screen | null): void {
    const shown = shownLine(screen);
    if (this.isWhole && shown === this.shown) return;
    this.isBehindError = errorTitle(screen) !== undefined;
    if (this.isBehindError && hasChoices(screen)) this.sinceMenu ??= "";
    // Behind a shift key that was clicked, a digit is a function.
    this.isWhole = !screen?.ind.shift && (shown === emptyLine || this.isBehindError);
    if (this.isWhole) this.text = "";
  }

  /** Behind an entered line, or a key that is no part of what has been typed. */
  end(): void {
    this.text = "";
    this.isWhole = false;
    this.sinceMenu = undefined;
  }

  /** Whether somebody has typed this line in one go since an error's menu came. */
  isSinceMenu(line: string): boolean {
    return withoutBlanks(this.sinceMenu ?? "") === withoutBlanks(line);
  }

  /** The line that somebody has typed in one go, from its beginning. */
  get typed(): WholeLine | undefined {
    const { sinceMenu = "", text } = this;
    const isThere = this.isWhole && !this.isBehindError && sinceMenu === text;
    if (sinceMenu.length > 1 && !isThere) return { text: sinceMenu, isCut: true };
    return this.isWhole ? { text } : undefined;
  }

  add(sign: string): void {
    const time = Date.now();
    // Who chooses from the menu first looks at what comes of it.
    if (this.sinceMenu?.length === 1 && time - this.lastTime > timeToLook) this.sinceMenu = undefined;
    this.lastTime = time;
    if (this.sinceMenu !== undefined) this.sinceMenu += sign;
    if (sign === "Backspace" && this.text.length > 1 && loneSign.test(this.text))
      this.text = this.text.slice(0, -1);
    else if (namedKey.test(sign)) this.end();
    else this.text += sign;
  }

  /** After a key. Behind an error, a model may go on with the line that failed, or only close the message. */
  note(screen: Screen | null): void {
    this.shown = shownLine(screen);
    if (!this.isBehindError || errorTitle(screen)) return;
    this.isBehindError = false;
    this.isWhole = this.shown !== undefined && digitsOf(this.shown) === digitsOf(this.text);
  }
}
