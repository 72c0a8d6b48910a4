export type { CompiledFormula, FormulaValues } from "./compileFormula.ts";
export { compileCurve, compileFormula } from "./compileFormula.ts";
export { exprNumber, plainNumber } from "./exprNumber.ts";
export { FormulaDecimal } from "./formulaDecimal.ts";
export type { KeyFamily, Keystrokes } from "./keystrokes/index.ts";
export { formulaKeystrokes, keyFamilies } from "./keystrokes/index.ts";
export { substituteValues } from "./substituteValues.ts";
export { sumDoubles } from "./sumDoubles.ts";
export { type CommonUnit, unitFactors } from "./unitFactors.ts";
