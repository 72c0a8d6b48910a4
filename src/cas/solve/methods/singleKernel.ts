/*
 * Solves an equation with exactly one kernel from the outside in: first for a fresh symbol that
 * replaces the kernel, then for x by setting the kernel equal to each value found.
 */
import { freshSymbol } from "../../tree/freshSymbol.ts";
import { forEach } from "../answer.ts";
import { replaceKernels } from "../kernels.ts";
import type { SolveMethod } from "../solveCascade.ts";
import { solveZero } from "../solveZero.ts";
import { isolate } from "./isolate.ts";

/** x occurs only inside one power or call: that is the unknown first. */
export const singleKernel: SolveMethod = ({ e, x, kernels, options, depth }) => {
  const [kernel, ...others] = kernels;
  if (kernel === undefined || others.length > 0) return null;
  const y = freshSymbol("y");
  const replaced = replaceKernels(e, x, kernels, () => y);
  if (replaced === null) return null;
  const values = solveZero(replaced, y.s, options, depth + 1);
  // With "all" there are no separate values to isolate, so it passes through like null.
  if (values === null || values === "all") return values;
  return forEach(values, (value) => isolate(kernel, value, x, options, depth));
};
