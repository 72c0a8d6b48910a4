/*
 * Compiles literals, built-in constants and names. A name is settled while compiling: either it
 * becomes a read of a variable, or its value is put straight into the code.
 */
import { type GraphConstantName, numberValueOf } from "../../language/index.ts";
import { GraphError } from "../graphError.ts";
import { type Compiler, constantCode, numberCode, valueCode } from "./code.ts";

export const GRAPH_CONSTANTS: Readonly<Record<GraphConstantName, number>> = {
  π: Math.PI,
  τ: 2 * Math.PI,
  e: Math.E,
  "∞": Number.POSITIVE_INFINITY,
};

export const compileNumber: Compiler<"num"> = (node) => constantCode(numberValueOf(node)!);

export const compileConstant: Compiler<"const"> = ({ name }) => constantCode(GRAPH_CONSTANTS[name]);

export const compileName: Compiler<"id"> = ({ name }, { locals, scope }) => {
  // The order lets a local variable, such as the n of a sum, hide an unknown or a document
  // constant of the same name.
  const variable = locals.get(name) ?? scope.unknowns?.get(name);
  if (variable) {
    // Taken out of the accessor, the function is called without looking it up for every point.
    const { get } = variable;
    return variable.isNumber ? numberCode(variable.get) : valueCode(get);
  }
  const value = scope.consts.get(name);
  if (value === undefined) {
    throw new GraphError(scope.fns.has(name) ? "grapher.err.fnNoArgs" : "grapher.err.undefined", { name });
  }
  // A number becomes constant code, which lets arithmetic around it be computed in advance; lists
  // and points do not take part in that.
  return typeof value === "number" ? constantCode(value) : valueCode(() => value);
};
