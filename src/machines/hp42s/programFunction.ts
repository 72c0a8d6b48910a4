import { DecNum } from "../../numeric/index.ts";
import { v42Real, v42Round, v42Zero } from "../value42/index.ts";
import { fail } from "./errors.ts";
import type { Hp42s } from "./machine.ts";
import { findGlobal } from "./programs/labels.ts";
import { callProgram } from "./programs/run.ts";

/** A program as a function of one of its variables. What isn't a real number counts as no value. */
export function callFunction(m: Hp42s, label: string, name: string, value: DecNum): DecNum {
  const start = findGlobal(m, label);
  m.vars.set(name, v42Real(v42Round(value)));
  callProgram(m, start);
  return m.st.x.t === "r" ? m.st.x.v : new DecNum(Number.NaN);
}

/** The number in a variable; 0 when there is no such variable. */
export function variableNumber(m: Hp42s, name: string): number {
  const value = m.vars.get(name) ?? v42Zero;
  return value.t === "r" ? value.v.toNumber() : fail("Invalid Type");
}
