/**
 * The graphing model: its screen stack and the road that every key takes.
 *
 * Where things are:
 * - A key: `keys.ts` names the token or the command of each layer. The screen on top carries a command out in its
 *   `key`; what it leaves goes to `globalKeys.ts`. `rawKey` sees a key before the 2nd and alpha layers.
 * - A screen: an object of type `Ti84Screen`, listed in `features.ts` by its id. `machine.show(id, …)` opens it above
 *   the home screen, `machine.push(screen)` on top of everything. Forms are made with `FormScreen` (screens/form.ts).
 * - A menu: `menus.ts`; an item pastes a token or runs an action. A screen with a `target()` takes what menus paste.
 * - What can be typed by name on a computer's keyboard: `names.ts` collects it from the menus.
 * - A token of several characters: `tokens.ts`. A function that the numeric library lacks: `functions.ts`.
 * - A command typed on a line: listed in `features.ts`, found by the line's first token.
 * - A program statement: programs/statementRunners.ts.
 * - Remembered settings: a field of `Ti84State` (state.ts) and its entry in `savedFields` (savedState.ts).
 * - Background work: `tick()` while the screen's `ind.busy` is true.
 * - Errors: throw a `Ti84Error` from any key or tick; the machine shows it. Calls into the numeric library run in
 *   `guardNumeric`. Arguments cut from a line with `partOf` let Goto find the mistake in the line.
 */

import type { HistoryEntry, PressOptions } from "../contract.ts";
import type { CursorKind, Screen, ScreenIndicators } from "../screen.ts";
import { errorKindOf, Ti84Error } from "./errors.ts";
import type { MenuId, ScreenArguments, ScreenId, Ti84Screen } from "./extension.ts";
import { screenFactories } from "./features.ts";
import { globalKeys, leavingCommands } from "./globalKeys.ts";
import { type KeyAction, keyAction } from "./keys.ts";
import { autoAnsTokens } from "./lineExecution.ts";
import { Ti84ListFormulas } from "./listFormulas.ts";
import { nameAction, typingPlace } from "./names.ts";
import { HomeScreen } from "./screens/home.ts";
import { type HomeEntry, Ti84State } from "./state.ts";
import { TokenLine } from "./tokenLine.ts";
import type { Token } from "./tokens.ts";

const HISTORY_LIMIT = 200;

/** Signs that the computer's keyboard has and the calculator's only in menus. */
const MENU_SIGNS: ReadonlySet<string> = new Set("=<!³");

const displayNames = { normal: "NORMAL", sci: "SCI", eng: "ENG" } as const;
const complexNames = { real: "REAL", "a+bi": "a+bi", "re^θi": "re^θi" } as const;

export class Ti84Machine extends Ti84ListFormulas {
  /** The 2nd layer, for one key. */
  shift = false;
  /** The alpha layer, for one key. */
  alpha = false;
  /** The alpha layer until `alpha` is pressed again. */
  alock = false;
  private homeScreen = new HomeScreen(this);
  private stack: readonly Ti84Screen[] = [this.homeScreen];

  constructor() {
    super();
    this.applyMode();
    this.syncY();
  }

  /** Back to a calculator fresh from the box. */
  reset(): void {
    Object.assign(this, new Ti84State());
    this.applyMode();
    this.syncY();
    this.startAtHome();
  }

  /** A lone, empty home screen and no pending layer, as after a reset. */
  startAtHome(): void {
    this.clearLayers();
    this.homeScreen = new HomeScreen(this);
    this.stack = [this.homeScreen];
    this.gver++;
  }

  /** The remembered state, or a part of it, has been replaced under the open screens. */
  rereadScreens(): void {
    for (const screen of this.stack) screen.reread?.();
    this.gver++;
  }

  clearLayers(): void {
    this.shift = false;
    this.alpha = false;
    this.alock = false;
  }

  top(): Ti84Screen {
    return this.stack.at(-1) ?? this.homeScreen;
  }

  home(): HomeScreen {
    return this.homeScreen;
  }

  /** True while the screen is open, also below others. */
  has(screen: Ti84Screen): boolean {
    return this.stack.includes(screen);
  }

  goHome(): void {
    this.stack = [this.homeScreen];
    this.alock = false;
  }

  /** Opens a screen directly above the home screen. A screen that fails to open leaves the stack as it was. */
  show<Id extends ScreenId>(id: Id, ...args: ScreenArguments[Id]): Ti84Screen {
    const screen = this.make(id, ...args);
    this.stack = screen === this.homeScreen ? [screen] : [this.homeScreen, screen];
    return screen;
  }

  make<Id extends ScreenId>(id: Id, ...args: ScreenArguments[Id]): Ti84Screen {
    return screenFactories[id](this, ...args);
  }

  push(screen: Ti84Screen): void {
    this.stack = [...this.stack, screen];
  }

  pop(): void {
    if (this.stack.length > 1) this.stack = this.stack.slice(0, -1);
  }

  popMenus(): Ti84Screen {
    while (this.top().menu) this.pop();
    return this.top();
  }

  /** The topmost screen that isn't a menu: the one into which a menu pastes. */
  belowMenus(): Ti84Screen {
    return [...this.stack].reverse().find((screen) => !screen.menu) ?? this.homeScreen;
  }

  openMenu(id: MenuId): void {
    const menu = this.make("menu", id);
    if (this.top().menu) this.pop();
    this.push(menu);
  }

  /**
   * Closes the menus and types the tokens into the entry below them. A screen without an entry, such as the graph,
   * makes way for the home screen: ClrDraw chosen there must not vanish.
   */
  paste(tokens: readonly Token[]): void {
    if (!this.popMenus().target?.()) this.goHome();
    const screen = this.top();
    const line = screen.target?.();
    if (!line) return;
    this.typeInto(line, tokens, screen.autoAns);
    screen.afterPaste?.();
  }

  /** An operator that opens an empty line continues with the last answer. */
  typeInto(line: TokenLine, tokens: readonly Token[], autoAns?: boolean): void {
    if (autoAns && line.empty() && autoAnsTokens.has(tokens[0] ?? "")) line.insert("Ans");
    for (const token of tokens) line.insert(token);
  }

  error(error: unknown, goto?: () => void): void {
    this.push(this.make("error", errorKindOf(error), goto));
  }

  /** Runs an action; a failure becomes the error screen. */
  guard(action: () => void): void {
    try {
      action();
    } catch (error) {
      this.error(error, error instanceof Ti84Error ? error.goto : undefined);
    }
  }

  addHistory(input: string, out: readonly string[], align: HomeEntry["align"] = "right"): void {
    this.addHistoryEntry({ input, out, align, at: Date.now(), angle: this.mode.angle });
  }

  addHistoryEntry(entry: HomeEntry): void {
    const entries = [...this.hist, entry];
    const dropped = Math.max(0, entries.length - HISTORY_LIMIT);
    this.hist = entries.slice(dropped);
    this.homeFrom = Math.max(0, this.homeFrom - dropped);
  }

  history(): HistoryEntry[] {
    return this.hist
      .filter((entry) => !entry.quiet)
      .map(({ input, out, at }) => ({ input, result: out.join("\n"), at }));
  }

  cursorKind(line?: TokenLine): CursorKind {
    if (this.shift) return "2nd";
    if (this.alpha || this.alock) return "alpha";
    return line?.ins ? "insert" : "overwrite";
  }

  ind(): ScreenIndicators {
    const { disp, fix, angle, complex } = this.mode;
    return {
      shift: this.shift,
      alpha: this.alpha || this.alock,
      angle,
      extra: [displayNames[disp], fix === "float" ? "FLOAT" : `FIX${fix}`, complexNames[complex]],
    };
  }

  screen(): Screen {
    const top = this.top();
    const screen = top.screen();
    // Where no line is open, the first key may open one.
    const before = top.beforeCursor?.() ?? (top.target && (top.target()?.beforeCursor() ?? []));
    if (!before) return screen;
    const place = () => typingPlace(before, top.statements, top.id === "yeq");
    // Collecting the names takes a while. That waits until somebody types or copies the screen; the first picture does neither.
    return {
      ...screen,
      get names() {
        return place().names;
      },
      get letters() {
        return place().letters;
      },
    };
  }

  /** Takes back what is typed on the open screens, or what has been opened above them. */
  snapshot(): () => void {
    const { stack, shift, alpha, alock, yeq } = this;
    const screen = this.top();
    // Behind an error, a name is typed on the screen below.
    const fields = stack.map((open) => ({ ...open }));
    // Screens have their open lines in fields. `target` would open one in a cell.
    const undoLines = fields
      .flatMap((values) => Object.values(values))
      .map((value) => (value instanceof TokenLine ? value.remember() : undefined));
    return () => {
      for (const [place, open] of stack.entries()) Object.assign(open, fields[place]);
      for (const undo of undoLines) undo?.();
      Object.assign(this, { stack, shift, alpha, alock });
      // The first key typed into a closed equation opens it.
      if (screen.id === "yeq") this.yeq = yeq;
      this.syncY();
      screen.afterPaste?.();
      this.gver++;
    };
  }

  press(keyId: string, { typed = "" }: PressOptions = {}): void {
    this.refreshFormulas();
    if (!MENU_SIGNS.has(typed)) this.guard(() => this.route(keyId, typed));
    else if (keyId === "math") this.guard(() => this.typeFromMenu(typed));
    this.refreshFormulas();
  }

  /** The last of the keys that lead to a sign would choose something else where no menu opens. */
  private typeFromMenu(sign: Token): void {
    if (this.top().rawKey?.("math")) return;
    this.shift = false;
    this.alpha = false;
    this.act({ t: "cmd", v: "math" });
    if (this.top().menu && this.popMenus().target?.()) this.paste([sign]);
  }

  private route(keyId: string, typed: string): void {
    if (this.top().rawKey?.(keyId)) return;
    if (keyId === "2nd") {
      this.shift = !this.shift;
      return;
    }
    if (keyId === "alpha") {
      this.pressAlpha();
      return;
    }
    const action = keyAction(keyId, this.shift, this.alpha || this.alock, typed) ?? nameAction(keyId);
    this.shift = false;
    this.alpha = false;
    if (!action) return;
    const { id } = this.top();
    if (id !== "graph" && id !== "table") this.gver++;
    this.act(action);
  }

  private pressAlpha(): void {
    const wasOn = this.alpha || this.alock;
    this.alock = this.shift;
    this.alpha = !this.shift && !wasOn;
    this.shift = false;
  }

  /** Hands an action to the screen on top and, when it leaves it, to the global keys. */
  act(action: KeyAction): void {
    if (this.top().key(action) || action.t === "tok") return;
    if (leavingCommands.has(action.v)) this.belowMenus().commit?.();
    globalKeys.get(action.v)?.(this);
  }

  tick(): void {
    const screen = this.top();
    if (!screen.tick) return;
    this.guard(() => screen.tick?.());
    this.refreshFormulas();
  }
}
