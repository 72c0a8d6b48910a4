/*
 * Feeds the stored TVM texts to the financial library as doubles and solves one variable from the
 * others, writing the result back into the state.
 */
import { type DecNum, solveTvm, type TvmVariable, type TvmVars } from "../../numeric/index.ts";
import { ba2Normalize } from "./arithmetic.ts";
import { raise, wrapLibrary } from "./errors.ts";
import type { Ba2State } from "./state.ts";

export function tvmVarsOf({ tvm }: Ba2State): TvmVars {
  return {
    N: Number(tvm.N),
    I: Number(tvm.I),
    PV: Number(tvm.PV),
    PMT: Number(tvm.PMT),
    FV: Number(tvm.FV),
    PY: Number(tvm.PY),
    CY: Number(tvm.CY),
    mode: tvm.bgn ? "BEGIN" : "END",
  };
}

/** Solves one variable from the other four and stores it. */
export function computeTvm(state: Ba2State, variable: TvmVariable): DecNum {
  const vars = tvmVarsOf(state);
  // Both cases are refused before the library is called: a rate needs a term above zero, and
  // without interest and payments no term changes the balance.
  if (variable === "I" && vars.N <= 0) raise("noSolution");
  if (variable === "N" && vars.I === 0 && vars.PMT === 0) raise("noSolution");
  const solved = wrapLibrary(() => solveTvm(variable, vars));
  if (!Number.isFinite(solved)) raise("noSolution");
  const value = ba2Normalize(solved);
  state.tvm[variable] = value.toString();
  return value;
}
