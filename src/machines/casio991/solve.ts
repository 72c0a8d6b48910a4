import {
  checkTimeBudget,
  DecNum,
  EVALUATION_MILLISECONDS,
  Evaluator,
  type ExprNode,
  expectReal,
  formatNumber,
  isCalcError,
  parseInEnv,
  raiseCalcError,
  realValue,
  solveFromGuess,
  tidyRoot,
  withTimeBudget,
} from "../../numeric/index.ts";
import { guardNumLib } from "../natural/builtIns/index.ts";
import { type EditItems, isToken } from "../natural/editor/items.ts";
import { openGroups, sourceOf } from "../natural/editor/source.ts";
import { shownItems } from "./evaluation.ts";
import type { Casio991Machine } from "./machine.ts";
import { displayName, setVariable, setVariables, variableField, variablesOf } from "./memory.ts";
import { settingsFormat } from "./settings.ts";

/** A side of the equation as a function of the unknown, with all digits. It fails where it has no real value. */
type Side = (x: DecNum) => DecNum;

interface Equation {
  readonly left: Side;
  /** Missing where an expression is solved for 0. */
  readonly right?: Side | undefined;
}

function sideOf({ env }: Casio991Machine, items: EditItems, unknown: string): Side {
  const source = sourceOf(items) + ")".repeat(openGroups(items));
  if (source.includes("=")) return raiseCalcError("SYNTAX");
  const tree: ExprNode = parseInEnv(source, env);
  const evaluator = new Evaluator(env);
  return (x) => evaluator.withVar(unknown, realValue(x), () => expectReal(evaluator.ev(tree)));
}

const difference = ({ left, right }: Equation, x: DecNum): DecNum =>
  right ? left(x).minus(right(x)) : left(x);

/**
 * Whether a point where f is almost 0 is a root. A curve that only sinks towards 0, such as 1/(x²+1), comes as
 * near to it far out, but goes on sinking on one side.
 */
function isRoot(f: (x: number) => number, x: number, guess: number): boolean {
  const heightAt = (at: number): number => {
    try {
      return f(at);
    } catch {
      return Number.NaN;
    }
  };
  const reach = 1e-3 * Math.max(1, Math.abs(x));
  const [before, behind] = [heightAt(x - reach), heightAt(x + reach)];
  if (before * behind < 0) return true;
  const height = Math.abs(heightAt(x));
  const rises = [before, behind].every((side) => Number.isNaN(side) || Math.abs(side) > height);
  return rises || heightAt(guess) === 0;
}

function findRoot(equation: Equation, guess: number): DecNum {
  const f = (x: number): number => difference(equation, new DecNum(x)).toNumber();
  const { x, leftMinusRight, bracketed } = guardNumLib(() => solveFromGuess(f, guess));
  const isNear = bracketed || Math.abs(leftMinusRight) < 1e-9 * Math.max(1, Math.abs(x));
  if (!isNear || !isRoot(f, x, guess)) return raiseCalcError("Can't Solve");
  return new DecNum(tidyRoot(f, x).toPrecision(15));
}

/** What the page shows as L−R: 0 where the sides differ only by rounding. */
function remainder(equation: Equation, root: DecNum): DecNum {
  const rest = difference(equation, root);
  const sides = equation.right ? [equation.left(root), equation.right(root)] : [];
  const size = DecNum.max(1, ...sides.map((side) => side.abs()));
  const isRounding = rest.abs().lte(size.times(equation.right ? 1e-13 : 1e-14));
  return isRounding ? new DecNum(0) : rest.toSignificantDigits(10);
}

function solve(machine: Casio991Machine, items: EditItems, unknown: string, guess: number): void {
  const border = items.findIndex((item) => isToken(item, "="));
  const [leftItems, rightItems] =
    border < 0 ? [items, []] : [items.slice(0, border), items.slice(border + 1)];
  const side = (part: EditItems): Side => sideOf(machine, part, unknown);
  const equation: Equation = {
    left: side(leftItems),
    right: rightItems.length > 0 ? side(rightItems) : undefined,
  };
  const [root, rest] = withTimeBudget(EVALUATION_MILLISECONDS, () => {
    try {
      const found = findRoot(equation, guess);
      return [found, remainder(equation, found)] as const;
    } finally {
      checkTimeBudget();
    }
  });
  setVariable(machine, unknown, realValue(root));
  machine.env.ans = realValue(root);
  machine.closeAll();
  machine.res = null;
  machine.ed.load(items);
  showRoot(machine, `${displayName(unknown)}=`, root, rest);
}

function showRoot(machine: Casio991Machine, name: string, root: DecNum, rest: DecNum): void {
  const format = settingsFormat(machine.set);
  const solution = name + formatNumber(root, format);
  const { text, math } = machine.ed.render(false);
  machine.remember(text, solution);
  machine.info(
    [
      machine.mathIn ? { text, math } : { text },
      { text: solution, align: "left" },
      { text: `L−R=${formatNumber(rest, format)}`, align: "left" },
    ],
    (action) => {
      if (action === "left" || action === "right") {
        machine.pop();
        return true;
      }
      if (action !== "enter" && action !== "solve") return false;
      machine.pop();
      solvePrompt(machine);
      return true;
    },
  );
}

/** SOLVE: asks for the other variables and for a first guess. */
export function solvePrompt(machine: Casio991Machine): void {
  const items = shownItems(machine);
  if (items.length === 0) return;
  const names = variablesOf(items);
  const unknown = names.includes("X") ? "X" : (names[0] ?? "X");
  const others = names.filter((name) => name !== unknown);
  const fields = [
    ...others.map((name) => variableField(machine, name)),
    variableField(machine, unknown, "Solve for "),
  ];
  machine.form(undefined, fields, (values) => {
    setVariables(machine, others, values);
    const guess = values.at(-1);
    try {
      solve(machine, items, unknown, guess?.k === "real" ? guess.v.toNumber() : 0);
    } catch (thrown) {
      // The search took too long: to its user that is one more way of not finding a root.
      if (isCalcError(thrown) && thrown.kind === "ITERATIONS") raiseCalcError("Can't Solve");
      throw thrown;
    }
  });
}
