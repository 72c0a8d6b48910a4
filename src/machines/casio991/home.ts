/*
 * Carries out key actions on the home entry and turns the machine's state into display lines and
 * indicators. An action is offered to one stage after another, from commands that work everywhere
 * to plain editing, and the first stage that takes it ends the search. What is on show depends on
 * machine.res: while it is set, its own items are drawn and the editor waits empty, so whatever
 * returns to editing must set it to null.
 */
import { isZeroValue } from "../../numeric/index.ts";
import { isToken } from "../natural/editor/items.ts";
import { layoutOf } from "../natural/editor/layout.ts";
import { textOf } from "../natural/editor/text.ts";
import { recallLine } from "../natural/recalledLines.ts";
import { resultLines } from "../natural/resultLines.ts";
import type { ScreenIndicators, ScreenLine } from "../screen.ts";
import { editBase } from "./apps/baseN.ts";
import { type NumberBase, numberBases } from "./apps/baseNumbers.ts";
import { hyperbolicItems } from "./apps/calculate.ts";
import { applications } from "./apps/registry.ts";
import { statEditor } from "./apps/statistics.ts";
import { dropResult } from "./entry.ts";
import { hasUnknown } from "./entryRules.ts";
import { evaluate } from "./evaluation.ts";
import type { Casio991Machine } from "./machine.ts";
import { addToMemory, calcPrompt, recallPage, store } from "./memory.ts";
import { enterApplication, resetMenu, setupMenu } from "./menus.ts";
import { changeDisplay, changesDisplay, resultForms } from "./results.ts";
import { solvePrompt } from "./solve.ts";
import { isVariableName } from "./variables.ts";

type Command = (machine: Casio991Machine) => void;

/** In every application. */
const commonCommands: Readonly<Record<string, Command>> = {
  setup: setupMenu,
  reset: resetMenu,
  optn: (machine) => void machine.menu(undefined, applications[machine.app].options(machine)),
  // The empty command still takes the action, which would otherwise go on and drop a shown result.
  off: () => {},
  ins: (machine) => {
    machine.overwrite = !machine.overwrite;
  },
  rcl: recallPage,
  hyp: (machine) => void machine.menu(undefined, hyperbolicItems(machine)),
};

/** Where there is an entry. */
const entryCommands: Readonly<Record<string, Command>> = {
  sto: (machine) => {
    // Nothing is stored yet: the value is saved when an action such as store:A arrives.
    machine.stoPending = true;
  },
  enter: (machine) => {
    const { ed, kb } = machine;
    // For x^2−5x, a typed = joins the line and nothing is evaluated. For 2+3 there is no unknown,
    // so the same key falls through to the evaluation.
    if (writesEquation(machine)) {
      machine.editAction(ed, "equals");
      return;
    }
    // Who typed 2x+3= for the value has got an equation sign, and then presses Enter.
    if (kb && isToken(ed.items().at(-1), "=")) ed.load(ed.items().slice(0, -1));
    // With a result on show this evaluates its line again, so repeated presses of Ans×2 go from 3
    // to 6 to 12.
    evaluate(machine, false);
  },
  approx: (machine) => evaluate(machine, true),
  clear: (machine) => {
    machine.ed.clear();
    machine.res = null;
    machine.replayIdx = null;
  },
  calc: calcPrompt,
  solve: solvePrompt,
  mplus: (machine) => addToMemory(machine, 1),
  mminus: (machine) => addToMemory(machine, -1),
  up: (machine) => moveVertically(machine, "up"),
  down: (machine) => moveVertically(machine, "down"),
};

/** Whether an = that is typed on a computer belongs to an equation for SOLVE. Otherwise it asks for the value. */
const writesEquation = ({ app, res, ed, typed }: Casio991Machine): boolean =>
  typed === "=" && app === "calc" && !res && hasUnknown(ed.items());

/** What goes on from a shown result with Ans. */
const operators = new Set("add sub mul div pow sq cube xinv fact percent npr ncr".split(" "));

/**
 * Only own properties count: an action called "constructor" would otherwise find a function that
 * every plain object inherits.
 */
const commandOf = (commands: Readonly<Record<string, Command>>, action: string): Command | undefined =>
  Object.hasOwn(commands, action) ? commands[action] : undefined;

/** Within a template first, then through the evaluated lines. */
function moveVertically(machine: Casio991Machine, direction: "up" | "down"): void {
  const { res, ed, replay } = machine;
  // The editor is empty while a result is on show, so the cursor is only tried without one.
  if (!res && ed.vertical(direction)) return;
  // The last line is the one whose result is on show.
  const isShown = res !== null && direction === "up";
  // With three remembered lines, up starts at index 1 behind a shown result, whose line is index
  // 2, and at index 2 otherwise. The result goes only if a line was recalled, because it would
  // hide that line.
  if (recallLine(machine, direction, replay.length - (isShown ? 2 : 1))) machine.res = null;
}

const isBase = (name: string): name is NumberBase => numberBases.some((base) => base === name);

/** Actions that name what they work on: store:A, base:HEX. */
function namedCommand(machine: Casio991Machine, action: string): boolean {
  // An unknown name is not an error here; the action is passed on to the later stages.
  const [command, name = ""] = action.split(":");
  if (command === "store" && isVariableName(name)) store(machine, name);
  else if (command === "base" && isBase(name)) machine.base = name;
  else return false;
  return true;
}

/** What an action does to a shown result; true when that is all it does. */
function changeResult(machine: Casio991Machine, action: string): boolean {
  const { res, ed } = machine;
  // Only a real result can be shown in degrees, minutes and seconds. Without one, the same key
  // types a degree mark.
  const isTypedMark = action === "dms" && res?.value.k !== "real";
  if (changesDisplay(action) && !isTypedMark) {
    // Without a result, a key that changes the display is used up and does nothing.
    if (res) machine.res = changeDisplay(machine, res, action);
    return true;
  }
  if (!res) return false;
  // These keys bring the evaluated line back for editing, and right puts the cursor at its front.
  if (action === "left" || action === "right" || action === "del") {
    machine.res = null;
    ed.load(res.items);
    if (action === "right") ed.home();
    return true;
  }
  // The result is dropped first because that also clears the editor, which would wipe out the Ans.
  // The false lets the action itself be typed next: after a result of 5, add gives Ans+.
  dropResult(machine);
  if (machine.goesOn(action, operators)) machine.editAction(ed, "ans");
  return false;
}

/** Overwrite mode: the next number or sign gives way to what is typed. A template stays. */
function makeRoom(machine: Casio991Machine, action: string): void {
  const { ed } = machine;
  const next = ed.slot()[ed.cursor().pos];
  // Asking for the item first keeps keys that type nothing, such as the arrows, from deleting
  // anything.
  if (next?.k === "tok" && machine.itemFor(action, ed)) ed.deleteForward();
}

export function homeAction(machine: Casio991Machine, action: string): void {
  const common = commandOf(commonCommands, action);
  if (common) {
    common(machine);
    return;
  }
  // Such an application has no line to edit, so only clear and enter do something, and both open
  // it afresh.
  if (applications[machine.app].formsOnly) {
    if (action === "clear" || action === "enter") enterApplication(machine, machine.app);
    return;
  }
  // This must come before the entry commands, whose clear would take the action. The first press
  // empties the line, and the next one opens the data editor.
  if (machine.app === "stat" && action === "clear" && machine.ed.isEmpty() && !machine.res) {
    statEditor(machine);
    return;
  }
  const command = commandOf(entryCommands, action);
  if (command) {
    command(machine);
    return;
  }
  // Named actions go first, so storing a shown result does not drop it.
  if (namedCommand(machine, action) || changeResult(machine, action)) return;
  // From here on the line is being edited, so the next up or down starts again from the newest
  // line.
  machine.replayIdx = null;
  // Overwrite mode is handled after this return, so it has no effect on the base entry.
  if (machine.app === "base") {
    editBase(machine, action);
    return;
  }
  if (machine.overwrite) makeRoom(machine, action);
  machine.editAction(machine.ed, action);
}

export function homeLines(machine: Casio991Machine): readonly ScreenLine[] {
  const { res, ed, mathIn, rows } = machine;
  const line = (shown: ScreenLine): ScreenLine => {
    // Without the drawn form, only the plain text is left for the display to show.
    if (mathIn) return shown;
    const { math: _drawn, ...text } = shown;
    return text;
  };
  if (!res) {
    const { text, math, col } = ed.render(true);
    return [line({ text, math, cursorCol: col })];
  }
  const entry = { text: textOf(res.items), math: layoutOf(res.items) };
  // With four rows, a result of three lines leaves room for the entry above it, and one of four
  // lines replaces it.
  const result = resultLines(resultForms(machine, res));
  // A matrix of four rows needs the whole display.
  return [...(result.length < rows ? [entry] : []), ...result].slice(0, rows).map(line);
}

export function indicators(machine: Casio991Machine): ScreenIndicators {
  const { shift, alpha, set, app, env } = machine;
  const memory = env.vars.M;
  const tags: readonly (string | false | undefined)[] = [
    applications[app].tag,
    app === "base" && machine.base,
    machine.stoPending && "STO",
    machine.overwrite && "OVR",
    memory !== undefined && !isZeroValue(memory) && "M",
    set.num.k !== "norm" && set.num.k.toUpperCase(),
    machine.mathIn && "Math",
  ];
  // A condition that fails leaves false or undefined in the list, and both are filtered out here.
  return { shift, alpha, angle: set.angle, extra: tags.filter((tag) => typeof tag === "string") };
}
