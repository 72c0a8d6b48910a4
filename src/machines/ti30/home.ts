/*
 * Handles the actions of the home screen and draws it: a history of evaluated lines with the line
 * being typed beneath. An action goes first to the selected entry while one is browsed, then to
 * the command table, and otherwise to the editor. Evaluating adds an entry that keeps the value
 * and the way to show it, so results are formatted anew at each drawing and can switch form
 * without being calculated again. Browsing and drawing share browse and shownFrom, which both
 * count into the entries.
 */
import type { MathNode } from "../../base/mathNode.ts";
import {
  type CalcValue,
  type ExactForm,
  formatExact,
  hasExactForm,
  raiseCalcError,
} from "../../numeric/index.ts";
import { type EditItems, tokensIn } from "../natural/editor/items.ts";
import { layoutOf } from "../natural/editor/layout.ts";
import type { RenderedLine } from "../natural/editor/mathEditor.ts";
import { textOf } from "../natural/editor/text.ts";
import { resultText } from "../natural/resultLines.ts";
import { withoutFractionHint } from "../natural/withoutFractionHint.ts";
import type { ScreenLine } from "../screen.ts";
import { dataEditor } from "./dataEditor.ts";
import { tableSetup } from "./functionTable.ts";
import { continuesAnswer, FD_TOKEN, ND_TOKEN } from "./keys.ts";
import type { Ti30Machine } from "./machine.ts";
import {
  angleMenu,
  clearVariablesMenu,
  hyperbolicMenu,
  mathMenu,
  probabilityMenu,
  recallMenu,
  resetMenu,
} from "./menus.ts";
import { modeScreen } from "./modeScreen.ts";
import { statMenu } from "./statistics.ts";

/** An evaluated line. */
export interface Ti30Entry {
  readonly items: EditItems;
  readonly input: ExactForm;
  readonly value: CalcValue;
  /** Show the exact form where there is one. */
  readonly exact: boolean;
  /** Show fractions above 1 as mixed numbers. */
  readonly mixed: boolean;
}

export const ENTRY_LIMIT = 40;

export const entryOf = (
  items: EditItems,
  value: CalcValue,
  look: Pick<Ti30Entry, "exact" | "mixed">,
): Ti30Entry => ({ items, input: { text: textOf(items), math: layoutOf(items) }, value, ...look });

/** Marks of angles, whose results are measured and not exact. */
const angleMarks = new Set(["°", "'", '"', "ʳ"]);

type HomeCommand = (machine: Ti30Machine) => void;

/**
 * Swallows an action that would otherwise go on to the editor.
 */
const nothing: HomeCommand = () => {};

/** Actions of the home screen that type nothing. */
const commands: Readonly<Record<string, HomeCommand>> = {
  enter: (machine) => evaluate(machine, false),
  approx: (machine) => evaluate(machine, true),
  clear: (machine) => {
    // On an empty line the entries only leave the view; up still reaches them.
    if (machine.ed.isEmpty()) machine.shownFrom = machine.entries.length;
    else machine.ed.clear();
  },
  up: (machine) => {
    if (!machine.ed.vertical("up") && machine.entries.length > 0) machine.browse = machine.entries.length - 1;
  },
  down: (machine) => {
    machine.ed.vertical("down");
  },
  insert: nothing,
  quit: nothing,
  off: nothing,
  on: nothing,
  toggle: toggleLast,
  mode: modeScreen,
  math: mathMenu,
  prb: probabilityMenu,
  angle: angleMenu,
  hyp: hyperbolicMenu,
  recall: recallMenu,
  clrvar: clearVariablesMenu,
  reset: resetMenu,
  data: dataEditor,
  stat: statMenu,
  table: tableSetup,
};

export function homeAction(machine: Ti30Machine, action: string): void {
  if (machine.browse !== null && browseAction(machine, machine.browse, action)) return;
  // An action that the selection has no use for ends browsing and then acts on the typed line.
  machine.browse = null;
  const command = commands[action];
  if (command) {
    command(machine);
    return;
  }
  // The answer has to go in before the operator does.
  if (machine.goesOn(action, continuesAnswer)) machine.continueAnswer();
  machine.editAction(machine.ed, action);
}

/** True when the action was about the selected entry. */
function browseAction(machine: Ti30Machine, selected: number, action: string): boolean {
  switch (action) {
    case "up":
      machine.browse = Math.max(0, selected - 1);
      return true;
    case "down":
      // Down from the newest entry returns to the typed line.
      machine.browse = selected + 1 < machine.entries.length ? selected + 1 : null;
      return true;
    case "enter":
      machine.ed.insertAll(machine.entries[selected]?.items ?? []);
      machine.browse = null;
      return true;
    case "clear":
      machine.browse = null;
      return true;
    default:
      return false;
  }
}

function evaluate(machine: Ti30Machine, approx: boolean): void {
  const { ed, set } = machine;
  const last = machine.entries.at(-1);
  if (ed.isEmpty()) {
    if (!last) return;
    // Enter on an empty line repeats the last one: after a result of 5, a line Ans+1 gives 6, then
    // 7 and 8.
    ed.load(last.items);
  }
  // If this throws, no entry is made and the line stays in the editor.
  const result = machine.evalSrc(ed.linearize());
  // A lone seconds mark opens a text for the evaluator; this model has none.
  if (result.k === "str") raiseCalcError("SYNTAX");
  if (result.k !== "done") machine.env.ans = result;
  const value = withoutFractionHint(result);
  const tokens = [...tokensIn(ed.items())].map(({ d }) => d);
  // Marks cancel in pairs: one or three switch the form, two leave it.
  const isToggled = (mark: string) => tokens.filter((token) => token === mark).length % 2 === 1;
  const isMixed = ed.hasTpl("mixed");
  const continuesDecimal = tokens.includes("Ans") && last !== undefined && !last.exact;

  // MathPrint starts from the exact form unless a decimal point, or Ans after a decimal result,
  // speaks against it; Classic needs a typed fraction. The order of the next steps counts: for 0.5
  // with one mark, exact goes from false to true, and approx, coming last, makes it false again.
  let exact = set.mathprint ? !ed.hasDecimalPoint() && !continuesDecimal : isMixed || ed.hasTpl("frac");
  if (tokens.some((token) => angleMarks.has(token))) exact = false;
  if (isToggled(FD_TOKEN)) exact = !exact;
  if (approx) exact = false;
  // The conversion turns 1 3/4 into 7/4 as well as back.
  const mixed = isToggled(ND_TOKEN) ? !isMixed : isMixed && exact;

  const entry = entryOf(ed.items(), value, { exact, mixed });
  // With 40 entries the oldest one goes, and shownFrom moves down by one so that it still points
  // at the same entry.
  const dropped = machine.entries.length < ENTRY_LIMIT ? 0 : 1;
  machine.entries = [...machine.entries.slice(dropped), entry];
  machine.shownFrom = Math.max(0, machine.shownFrom - dropped);
  machine.remember(entry.input.text, resultText(resultOf(machine, entry)));
  ed.clear();
}

/** Switches the last result between its exact form and its decimal. */
function toggleLast(machine: Ti30Machine): void {
  const last = machine.entries.at(-1);
  // A decimal result switches only if its value has an exact form; an exact one can always turn
  // decimal.
  if (!last || !(last.exact || hasExactForm(last.value, machine.dispOpts(true)))) return;
  machine.entries = [...machine.entries.slice(0, -1), { ...last, exact: !last.exact }];
}

const resultOf = (machine: Ti30Machine, { value, exact, mixed }: Ti30Entry): ExactForm[] =>
  formatExact(value, machine.dispOpts(exact, mixed));

function entryLines(machine: Ti30Machine, index: number): ScreenLine[] {
  const entry = machine.entries[index];
  // homeLines may ask for a neighbour beyond the last entry.
  if (!entry) return [];
  const look = index === machine.browse ? { inverse: true } : {};
  const line = ({ text, math }: ExactForm, align: "left" | "right"): ScreenLine =>
    machine.set.mathprint ? { text, math, align, ...look } : { text, align, ...look };
  return [line(entry.input, "left"), ...resultOf(machine, entry).map((form) => line(form, "right"))];
}

/** One line of text with its cursor, as Classic shows what is typed. */
const flatLine = ({ text, col }: RenderedLine): MathNode => ({
  t: "row",
  c: [text.slice(0, col), { t: "cursor" }, text.slice(col)],
});

/** The end of the home screen. Every entry has at least two lines, so two of them fill the display. */
export function homeLines(machine: Ti30Machine): ScreenLine[] {
  const { entries, browse, rows } = machine;
  if (browse !== null) {
    // With shownFrom 5, selecting entry 6 shows 5 and 6, cut at the top; selecting entry 3 shows 3
    // and 4, cut at the bottom. Either way the cut falls on the neighbour first.
    const first = Math.min(machine.shownFrom, browse);
    if (browse > first) {
      return [...entryLines(machine, browse - 1), ...entryLines(machine, browse)].slice(-rows);
    }
    return [...entryLines(machine, browse), ...entryLines(machine, browse + 1)].slice(0, rows);
  }
  // At most the last two entries: of five with shownFrom 0, indexes 3 and 4. Once clear has set
  // shownFrom to the length, only the typed line is left.
  const from = Math.max(machine.shownFrom, entries.length - 2);
  const shown = entries.slice(from).flatMap((_, offset) => entryLines(machine, from + offset));
  const typed = machine.ed.render(true);
  const { text, col } = typed;
  return [...shown, { text, cursorCol: col, math: machine.set.mathprint ? typed.math : flatLine(typed) }];
}
