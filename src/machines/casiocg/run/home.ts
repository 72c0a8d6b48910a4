/*
 * Runs the home screen of Run-Matrix: it edits the current line, evaluates it and shows it below
 * earlier lines with their results. A key reaches `runAction`, which handles the commands itself
 * and passes what is left to the editor. EXE turns the line into a `RunEntry` at the end of
 * `machine.log`, from which `runLines` draws and whose last entry S⇔D replaces. Both evaluating
 * and drawing get a result's text through `resultForms`, which keeps it per entry.
 */
import { type CalcValue, type ExactForm, formatExact, hasExactForm } from "../../../numeric/index.ts";
import { type EditItems, tokenItem } from "../../natural/editor/items.ts";
import { layoutOf } from "../../natural/editor/layout.ts";
import { sourceOf } from "../../natural/editor/source.ts";
import { textOf } from "../../natural/editor/text.ts";
import { recallLine } from "../../natural/recalledLines.ts";
import { resultLines, resultText } from "../../natural/resultLines.ts";
import { withoutFractionHint } from "../../natural/withoutFractionHint.ts";
import type { ScreenLine } from "../../screen.ts";
import type { CasioCgMachine } from "../machine.ts";
import { softKeyBar } from "../softKeys.ts";
import { typedLine } from "../views/typedLine.ts";
import { evaluable } from "./commands.ts";
import { optnItems, rootBar, varsItems } from "./softKeyItems.ts";

/** A line and its result. */
export interface RunEntry {
  /**
   * As typed; the form that `evaluable` makes is used for the calculation alone.
   */
  readonly items: EditItems;
  readonly value: CalcValue;
  /**
   * A wish, not a fact about the value: it starts as true even for a result that has no exact
   * form.
   */
  readonly exact: boolean;
  readonly mixed: boolean;
}

export const MOST_ENTRIES = 30;

/** Typed into an empty line, these go on from the last answer. */
const continuing = new Set(["add", "sub", "mul", "div", "pow", "sq", "xinv", "store"]);

export function runAction(machine: CasioCgMachine, action: string): void {
  const { ed, runHolder, log } = machine;
  switch (action) {
    case "optn":
      // The root bar goes along as the one to return to: `dispatch` steps back to a bar's parent
      // before EXIT can get here.
      runHolder.bar = softKeyBar(optnItems(machine), rootBar(machine));
      return;
    case "vars":
      runHolder.bar = softKeyBar(varsItems(machine), rootBar(machine));
      return;
    case "enter":
      evaluate(machine);
      return;
    case "clear":
      ed.clear();
      machine.replayIdx = null;
      return;
    // At the root bar there is nothing to leave, and the key must not reach the editor below.
    case "back":
      return;
    case "up":
    case "down":
      // The cursor moves inside the line first, as within a fraction; earlier lines are recalled
      // only when the editor had no use for the key.
      if (!ed.vertical(action)) recallLine(machine, action);
      return;
    case "sd":
    case "abc":
      if (ed.isEmpty()) changeForm(machine, action);
      return;
  }
  // With a result in the log, × on an empty line gives Ans×. An empty log adds nothing.
  if (ed.isEmpty() && log.length > 0 && machine.goesOn(action, continuing)) ed.insert(tokenItem("Ans"));
  machine.replayIdx = null;
  machine.editAction(ed, action);
}

/** S⇔D changes between the exact form and the decimal, SHIFT S⇔D between mixed and improper fractions. */
function changeForm(machine: CasioCgMachine, action: "sd" | "abc"): void {
  const last = machine.log.at(-1);
  if (!last) return;
  // From exact, S⇔D always goes to decimal; from decimal it goes back only if the value has an
  // exact form. Changing between mixed and improper also forces the exact form, so a decimal on
  // show becomes a fraction where there is one.
  const exact = action === "abc" || (!last.exact && hasExactForm(last.value, machine.dispOpts(true)));
  const mixed = action === "abc" ? !last.mixed : last.mixed;
  machine.log = [...machine.log.slice(0, -1), { ...last, exact, mixed }];
}

interface ShownResult extends Pick<CasioCgMachine, "set" | "dispOpts"> {
  readonly forms: readonly ExactForm[];
}

/**
 * Keyed by the entry object: `changeForm` puts a new object in the log, so `exact` and `mixed`
 * need no comparison, and entries dropped from the log don't stay in memory.
 */
const shownResults = new WeakMap<RunEntry, ShownResult>();

/** Looking for an exact form costs more than all the rest of a key, so it isn't done again for each digit. */
function resultForms(machine: CasioCgMachine, entry: RunEntry): readonly ExactForm[] {
  const { set, dispOpts } = machine;
  const known = shownResults.get(entry);
  // Comparing identity is enough because `change` replaces the settings object. Settings altered
  // in place would leave old text on show.
  if (known?.set === set && known.dispOpts === dispOpts) return known.forms;
  const forms = formatExact(entry.value, machine.dispOpts(entry.exact, entry.mixed));
  shownResults.set(entry, { set, dispOpts, forms });
  return forms;
}

function evaluate(machine: CasioCgMachine): void {
  const items = machine.ed.items();
  if (items.length === 0) return;
  // Comes before anything is stored, so a calculation that throws leaves the log and the typed
  // line as they were.
  const value = withoutFractionHint(machine.evalSrc(sourceOf(evaluable(items)), true));
  const entry: RunEntry = { items, value, exact: true, mixed: machine.set.frac === "ab/c" };
  machine.log = [...machine.log, entry].slice(-MOST_ENTRIES);
  machine.remember(textOf(items), resultText(resultForms(machine, entry)));
  machine.replay = [...machine.replay, items].slice(-MOST_ENTRIES);
  machine.replayIdx = null;
  machine.ed.clear();
}

/** Only the last lines have room; formatting all thirty results would make each key slow. */
export function runLines(machine: CasioCgMachine): ScreenLine[] {
  const isMath = machine.set.io === "Math";
  const withMath = ({ math, ...line }: ScreenLine): ScreenLine =>
    isMath && math !== undefined ? { ...line, math } : line;
  let lines: ScreenLine[] = [withMath(typedLine("", machine.ed))];
  // Goes from the newest entry backwards, putting each above the lines gathered so far. The log is
  // copied first because `reverse` works in place. The last entry added may bring the total above
  // `machine.rows`.
  for (const entry of [...machine.log].reverse()) {
    if (lines.length >= machine.rows) break;
    const { items } = entry;
    const results = resultLines(resultForms(machine, entry)).map(withMath);
    lines = [withMath({ text: textOf(items), math: layoutOf(items) }), ...results, ...lines];
  }
  return lines;
}
