import {
  type CalcValue,
  checkTimeBudget,
  compileFloat,
  evaluateSource,
  isCalcError,
  seriesFunction,
} from "../../../numeric/index.ts";
import { Ti84Error } from "../errors.ts";
import type { Ti84Machine } from "../machine.ts";
import { placeOf } from "../tokenPlace.ts";
import { UNDEFINED_MARK } from "../tokenSource.ts";
import type { Token } from "../tokens.ts";
import { familyFunctions, toNumber } from "./family.ts";
import { type CurveStyle, modeVariables, slotNames, type YSlot } from "./slots.ts";
import type { GraphWindow } from "./window.ts";

export type RealFunction = (x: number) => number;

/** One curve to draw, compiled anew at every refresh of the graph. */
export interface GraphFunction {
  readonly name: string;
  /** The slot name; further members of a list-valued slot add ":2", ":3" … */
  readonly id: string;
  /** Of a slot in X, which may give a list: the member that is drawn, counted from 0. */
  readonly idx?: number;
  /** The Y slot of a parametric pair. */
  readonly yname?: string;
  /** Shown while tracing. */
  readonly label: string;
  readonly color: string;
  readonly style: CurveStyle;
  /** y of x, x of t, or r of θ. */
  readonly f: RealFunction;
  /** y of t. */
  readonly g?: RealFunction;
}

/** Evaluates in decimals, which can do everything; no value where it fails. */
export type SlowFunction = (x: number) => CalcValue | undefined;

interface CompiledExpression {
  readonly source: string;
  readonly evaluate: SlowFunction;
  /** Absent for what can't be computed in doubles, such as a list. */
  readonly f?: RealFunction;
}

/** A point of a curve: the place where a picture that takes too long is given up. */
const timed =
  (f: RealFunction): RealFunction =>
  (x) => {
    checkTimeBudget();
    return f(x);
  };

/** Places in the window at which a quick way to compute a function must prove itself. */
const probesIn = ({ xmin, xmax }: GraphWindow): number[] => [(xmin + xmax) / 2, xmin, xmax, 1, 0];

function compileExpression(
  machine: Ti84Machine,
  tokens: readonly Token[],
  variable: string,
): CompiledExpression {
  const source = machine.toSrc(tokens);
  const start = placeOf(tokens);
  const missing = source.src.indexOf(UNDEFINED_MARK);
  if (missing >= 0) throw new Ti84Error("UNDEFINED", start + (source.map[missing] ?? 0));
  const evaluate: SlowFunction = (x) =>
    machine.withVariable(variable, x, () => {
      try {
        return evaluateSource(source.src, machine.env, { setAns: false });
      } catch {
        return undefined;
      }
    });
  try {
    return { source: source.src, evaluate, f: timed(compileFloat(source.src, machine.env, variable)) };
  } catch (error) {
    if (isCalcError(error) && error.kind === "SYNTAX") throw machine.placedError(error, source, start);
    // Long series take their time, and at the window's edges few wrong functions agree by chance.
    const edges = [machine.win.xmin, machine.win.xmax];
    const f = seriesFunction(source.src, machine.env, variable, (x) => toNumber(evaluate(x)), edges);
    return { source: source.src, evaluate, ...(f && { f: timed(f) }) };
  }
}

const slowNumbers = (evaluate: SlowFunction): RealFunction => timed((x) => toNumber(evaluate(x)));

/** A typed expression as a numeric function. */
export function compileFunction(
  machine: Ti84Machine,
  tokens: readonly Token[],
  variable: string,
): RealFunction {
  const { f, evaluate } = compileExpression(machine, tokens, variable);
  return f ?? slowNumbers(evaluate);
}

/** A slot's numeric function, or several when it gives a list. */
function compileSlot(machine: Ti84Machine, name: string, variable: string): RealFunction[] {
  const { f, source, evaluate } = withGotoSlot(machine, name, () =>
    compileExpression(machine, machine.yeq[name]?.toks ?? [], variable),
  );
  if (f) return [f];
  if (variable === "X") {
    const probes = probesIn(machine.win);
    const value = probes.map(evaluate).find((found) => found !== undefined);
    if (value?.k === "list" && value.v.length > 0) {
      return familyFunctions(source, machine.env, evaluate, value.v.length, probes).map(timed);
    }
  }
  return [slowNumbers(evaluate)];
}

/** Goto leads from a mistake to its place in the Y= editor. */
function withGotoSlot<Result>(machine: Ti84Machine, name: string, compile: () => Result): Result {
  try {
    return compile();
  } catch (error) {
    if (!(error instanceof Ti84Error)) throw error;
    throw new Ti84Error(error.kind, error.tokPos, () => {
      machine.show("yeq", name, error.tokPos);
    });
  }
}

/** The graphed functions of the current graph mode, in the order of the Y= editor. */
export function compileGraphFunctions(machine: Ti84Machine): GraphFunction[] {
  const { graph, connected } = machine.mode;
  const variable = modeVariables[graph];
  const look = (name: string, slot: YSlot) => ({
    name,
    id: name,
    label: `${name}=${slot.toks.join("")}`,
    color: slot.color,
    style: connected ? slot.style : "dot",
  });
  const isDrawn = (slot: YSlot | undefined): slot is YSlot => slot?.on === true && slot.toks.length > 0;

  return slotNames[graph].flatMap((name): GraphFunction[] => {
    const slot = machine.yeq[name];
    if (!isDrawn(slot)) return [];
    if (graph === "par") {
      const yname = name.replace("X", "Y");
      if (!name.startsWith("X") || !machine.yeq[yname]?.toks.length) return [];
      const [f] = compileSlot(machine, name, variable);
      const [g] = compileSlot(machine, yname, variable);
      return f && g ? [{ ...look(name, slot), yname, f, g }] : [];
    }
    return compileSlot(machine, name, variable).map((f, idx) => ({
      ...look(name, slot),
      ...(graph === "func" && { id: idx === 0 ? name : `${name}:${idx + 1}`, idx }),
      f,
    }));
  });
}
