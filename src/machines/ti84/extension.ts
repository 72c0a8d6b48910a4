import type { GraphCurve, Screen, ShadeSpec } from "../screen.ts";
import type { GraphWindow } from "./graph/window.ts";
import type { KeyAction } from "./keys.ts";
import type { Ti84Machine } from "./machine.ts";
import type { StatementPlace } from "./names.ts";
import type { TokenLine } from "./tokenLine.ts";
import type { Token } from "./tokens.ts";

/** What the machine asks of everything that can stand on its screen stack. */
export interface Ti84Screen {
  /** `home`, `graph`, `yeq` …, or `menu:<name>` for a menu. */
  readonly id: string;
  readonly menu?: true;
  /** An operator typed or pasted into the empty entry first inserts `Ans`. */
  readonly autoAns?: true;
  /** True when the screen used the action; false hands it to the machine's global keys. */
  key(action: KeyAction): boolean;
  screen(): Screen;
  /** Sees the key before the 2nd and alpha layers do, these two keys included. True takes it. */
  rawKey?(keyId: string): boolean;
  /** One step of background work; called while the screen reports `ind.busy`. */
  tick?(): void;
  /** The entry into which menus paste. */
  target?(): TokenLine | undefined;
  /** What stands before the cursor, where that isn't all that `target` holds there. */
  beforeCursor?(): readonly Token[] | undefined;
  /** Missing where formulas are typed. */
  readonly statements?: StatementPlace | undefined;
  /** Stores what is typed but not entered; called before another screen takes this one's place. May throw. */
  commit?(): void;
  /** Called after a menu pasted into the target. */
  afterPaste?(): void;
  /** Called when another tab's work has replaced the machine's state: what the screen has copied is read again. */
  reread?(): void;
}

/** A graph that a command draws itself, in place of the function slots. */
export interface StaticGraph {
  /** Merged into the machine's window. */
  readonly window?: Partial<GraphWindow>;
  readonly curves: readonly GraphCurve[];
  readonly shade?: readonly ShadeSpec[];
  readonly bottom: readonly string[];
}

export type CalcOperation =
  "value" | "zero" | "min" | "max" | "isect" | "dydx" | "integral" | "dydt" | "dxdt" | "drdθ";

/** What each screen is opened with: `machine.show("matedit", "B")`. */
export interface ScreenArguments {
  home: [];
  error: [kind: string, goto?: () => void];
  result: [title: string, lines: readonly string[]];
  mode: [];
  menu: [id: MenuId];
  window: [];
  format: [];
  graph:
    | []
    | [variant: "trace"]
    | [variant: "calc", operation: CalcOperation]
    | [variant: "zoom", operation: "box" | "in" | "out"]
    | [variant: "static", graph: StaticGraph];
  /** The slot on which the editor opens, and the token of its equation under the cursor. */
  yeq: [slot?: string, cursor?: number];
  tblset: [];
  table: [];
  /** 0 to 2. */
  plotsetup: [plot: number];
  /** A command of the STAT menu's CALC tab, without its trailing blank. */
  statwiz: [command: string];
  /** A function token of the DISTR menu, such as `normalcdf(`. */
  distrwiz: [functionToken: Token];
  /** A name of the TESTS tab without its dots, such as `Z-Test`. */
  testwiz: [test: string];
  statedit: [];
  /** `A` to `J`. */
  matedit: [letter: string];
  solver: [];
  prgmedit: [name: string, line?: number, cursor?: number];
  prgmname: [];
}

export type ScreenId = keyof ScreenArguments;

export type ScreenFactories = {
  readonly [Id in ScreenId]: (machine: Ti84Machine, ...args: ScreenArguments[Id]) => Ti84Screen;
};

export interface CommandResult {
  readonly out: readonly string[];
  /** `right`, the default, for results; `left` for messages. */
  readonly align?: "left" | "right";
  /** Makes the screen that opens above the home screen. Programs run commands without asking for it. */
  readonly view?: () => Ti84Screen;
}

/** A line that begins with this token runs as a command instead of being evaluated. */
export interface LineCommand {
  readonly tok: Token;
  run(machine: Ti84Machine, args: readonly (readonly Token[])[], tokens: readonly Token[]): CommandResult;
}

/** By the first token of their lines. */
export const lineCommands = new Map<Token, LineCommand>();

export type MenuItem = {
  readonly label: string | ((machine: Ti84Machine) => string);
  /** The number key, when it isn't that of the item's position. */
  readonly key?: string;
} & (PastingItem | RunningItem);

/** Inserts into the entry below the menu. */
interface PastingItem {
  readonly paste: Token | readonly Token[];
  run?: undefined;
}

interface RunningItem {
  readonly paste?: undefined;
  run(machine: Ti84Machine): void;
}

export interface MenuTab {
  readonly name: string;
  readonly items: readonly MenuItem[];
}

export interface MenuDef {
  /** Asked at every drawing. The machine is absent while the CATALOG is collected. */
  tabs(machine?: Ti84Machine): readonly MenuTab[];
  readonly catalog?: true;
}

/** Keys open the menus that are named like their commands. */
const menuIds = [
  "math",
  "test",
  "angle",
  "list",
  "matrix",
  "stat",
  "distr",
  "vars",
  "vars_window",
  "vars_zoom",
  "vars_stat",
  "vars_table",
  "vars_string",
  "vars_func",
  "vars_par",
  "vars_pol",
  "zoom",
  "calc",
  "statplot",
  "mem",
  "reset",
  "apps",
  "catalog",
  "prgm",
  "draw",
  "strfuncs",
] as const;

export type MenuId = (typeof menuIds)[number];

/** Whether a command opens a menu, which leaves the entry below it open. */
export const opensMenu = (command: string): boolean => menuIds.some((id) => id === command);
