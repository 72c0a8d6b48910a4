import { type CalcValue, raiseCalcError, realValue, withHint } from "../../numeric/index.ts";
import { type EditItem, type EditItems, tokensIn } from "../natural/editor/items.ts";
import { sourceOf } from "../natural/editor/source.ts";
import { textOf } from "../natural/editor/text.ts";
import { withoutFractionHint } from "../natural/withoutFractionHint.ts";
import { baseEval } from "./apps/baseNumbers.ts";
import { withEstimateCalls } from "./apps/estimates.ts";
import { withVectorProducts } from "./apps/vectorProducts.ts";
import { isSexagesimal, placesConversionsWell } from "./entryRules.ts";
import type { Casio991Machine } from "./machine.ts";
import { type Casio991Result, historyText } from "./results.ts";

export const MOST_REPLAYED = 30;

/** The line that is on the display: the evaluated one while its result is shown. */
export const shownItems = ({ res, ed }: Casio991Machine): EditItems => res?.items ?? ed.items();

/** Shows a result and remembers it. The entry is cleared only now: a line that failed is still there. */
function pushResult(
  machine: Casio991Machine,
  items: EditItems,
  value: CalcValue,
  exact: boolean,
  pr?: Casio991Result["pr"],
): void {
  const result: Casio991Result = { items, value, exact, mixed: machine.set.frac === "ab/c", eng: null, pr };
  machine.res = result;
  machine.remember(textOf(items), historyText(machine, result));
  machine.replay = [...machine.replay, items].slice(-MOST_REPLAYED);
  machine.replayIdx = null;
  machine.ed.clear();
}

function evaluateBase(machine: Casio991Machine, items: EditItems): void {
  const { env, base } = machine;
  const ans = env.ans.k === "real" && env.ans.v.isInteger() ? env.ans.v.toNumber() : 0;
  env.ans = realValue(baseEval(sourceOf(items), base, ans));
  pushResult(machine, items, env.ans, false);
}

const conversions: ReadonlyMap<string, Casio991Result["pr"]> = new Map([
  ["nsPol(", "pol"],
  ["nsRec(", "rec"],
]);

const storeMark = (item: EditItem | undefined): boolean => item?.k === "tok" && item.s.startsWith("→");

/** The value of a line, which becomes Ans. */
function lineValue(machine: Casio991Machine, items: EditItems): CalcValue {
  const { env } = machine;
  const isAngle = isSexagesimal(storeMark(items.at(-1)) ? items.slice(0, -1) : items);
  const products = machine.app === "vector" ? withVectorProducts(items) : items;
  const source = sourceOf(withEstimateCalls(products));
  const { angle } = env;
  // 12°30' is 12.5 whatever the angle unit; elsewhere the marks turn it into a number of that unit.
  if (isAngle) env.angle = "DEG";
  try {
    const value = machine.evalSrc(source, true);
    return isAngle && value.k === "real" ? withHint(value, "dms") : value;
  } finally {
    env.angle = angle;
  }
}

/** What = does: evaluates the line, or again the one whose result is on show. `approx` asks for a decimal. */
export function evaluate(machine: Casio991Machine, approx: boolean, items = shownItems(machine)): void {
  if (items.length === 0) return;
  if (machine.app === "base") {
    evaluateBase(machine, items);
    return;
  }
  if (!placesConversionsWell(items)) raiseCalcError("SYNTAX");
  const before = machine.env.ans;
  const value = withoutFractionHint(lineValue(machine, items));
  if (value.k !== "done") machine.preAns = before;
  const hasAngleMark = [...tokensIn(items)].some(({ d }) => d === "°" || d === "ʳ");
  const first = items[0];
  const isPair = value.k === "list" && value.v.length === 2;
  const pr = isPair && first?.k === "tok" ? conversions.get(first.s) : undefined;
  pushResult(machine, items, value, !approx && !hasAngleMark, pr);
}
