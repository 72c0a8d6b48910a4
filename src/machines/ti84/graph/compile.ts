import {
  type CalcValue,
  compileFloat,
  evaluateSource,
  isCalcError,
  type NumericValue,
} from "../../../numeric/index.ts";
import { Ti84Error } from "../errors.ts";
import type { Ti84Machine } from "../machine.ts";
import { UNDEFINED_MARK } from "../tokenSource.ts";
import { type CurveStyle, modeVariables, slotNames, type YSlot } from "./slots.ts";

export type RealFunction = (x: number) => number;

/** One curve to draw, compiled anew at every refresh of the graph. */
export interface GraphFunction {
  readonly name: string;
  /** The slot name; further members of a list-valued slot add ":2", ":3" … */
  readonly id: string;
  /** The member of a list-valued slot, counted from 0. */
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

const MEMBER_CACHE_LIMIT = 4000;

const toNumber = (value: CalcValue | NumericValue | undefined): number =>
  value?.k === "real" ? value.v.toNumber() : Number.NaN;

/** Evaluates in decimals what can't be compiled; no value where it fails. */
function slowFunction(machine: Ti84Machine, source: string, variable: string) {
  return (x: number): CalcValue | undefined =>
    machine.withVariable(variable, x, () => {
      try {
        return evaluateSource(source, machine.env, { setAns: false });
      } catch {
        return undefined;
      }
    });
}

/** One function for each member of a list, which all read the list that was evaluated for an x. */
function memberFunctions(evaluate: (x: number) => CalcValue | undefined, size: number): RealFunction[] {
  const lists = new Map<number, readonly number[]>();
  const membersAt = (x: number): readonly number[] => {
    const known = lists.get(x);
    if (known) return known;
    const value = evaluate(x);
    const members = value?.k === "list" ? value.v.map(toNumber) : new Array(size).fill(toNumber(value));
    if (lists.size > MEMBER_CACHE_LIMIT) lists.clear();
    lists.set(x, members);
    return members;
  };
  return Array.from({ length: size }, (_, index) => (x) => membersAt(x)[index] ?? Number.NaN);
}

/** A slot's numeric function, or several when it gives a list. */
export function compileSlot(machine: Ti84Machine, name: string, variable: string): RealFunction[] {
  const source = machine.ySrc(name);
  const openSlot = () => {
    machine.show("yeq", name);
  };
  if (source.includes(UNDEFINED_MARK)) throw new Ti84Error("UNDEFINED", undefined, openSlot);
  try {
    return [compileFloat(source, machine.env, variable)];
  } catch (error) {
    if (error instanceof Ti84Error) throw error;
    if (isCalcError(error) && error.kind === "SYNTAX") throw new Ti84Error("SYNTAX", undefined, openSlot);
  }
  const evaluate = slowFunction(machine, source, variable);
  if (variable === "X") {
    const { xmin, xmax } = machine.win;
    for (const x of [(xmin + xmax) / 2, xmin, xmax, 1, 0]) {
      const value = evaluate(x);
      if (!value) continue;
      if (value.k === "list" && value.v.length > 0) return memberFunctions(evaluate, value.v.length);
      break;
    }
  }
  return [(x) => toNumber(evaluate(x))];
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
    const functions = compileSlot(machine, name, variable);
    if (functions.length === 1 || graph === "pol") {
      return functions.slice(0, 1).map((f) => ({ ...look(name, slot), f }));
    }
    return functions.map((f, idx) => ({
      ...look(name, slot),
      id: idx === 0 ? name : `${name}:${idx + 1}`,
      idx,
      f,
    }));
  });
}
