import { functionTable } from "../values/functionTable.ts";

/** Built-in names that a parenthesis calls, and that nobody can store to or define. */
export const knownFunctions: ReadonlySet<string> = new Set(functionTable.keys());

/** Other spellings of a function before a parenthesis. */
export const functionAliases: ReadonlyMap<string, string> = new Map([
  ["sin⁻¹", "asin"],
  ["arcsin", "asin"],
  ["cos⁻¹", "acos"],
  ["arccos", "acos"],
  ["tan⁻¹", "atan"],
  ["arctan", "atan"],
  ["sinh⁻¹", "asinh"],
  ["cosh⁻¹", "acosh"],
  ["tanh⁻¹", "atanh"],
  ["ceil", "ceiling"],
  ["int", "floor"],
  ["diff", "derivative"],
  ["deriv", "derivative"],
  ["d", "derivative"],
  ["remainder", "remain"],
  ["eigvl", "eig"],
  ["cdf", "normcdf"],
  ["variance", "varsamp"],
  ["integrate", "integral"],
  ["∫", "integral"],
  ["Σ", "sigma"],
  ["Π", "prodseq"],
  ["lim", "limit"],
  ["permutations", "npr"],
  ["combinations", "ncr"],
  ["fact", "factorial"],
  ["conjugate", "conj"],
  ["re", "real"],
  ["im", "imag"],
  ["arg", "angle"],
  ["stddev", "stdevsamp"],
]);
