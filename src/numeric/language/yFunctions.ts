import { raiseCalcError } from "../errors.ts";
import type { CalcEnv, YFunction } from "./environment.ts";
import type { ExprNode } from "./nodes.ts";
import { parseInEnv } from "./parser.ts";

/** A Y-function that has a text; one without is as good as missing. */
export function expectYFunction(env: CalcEnv, name: string): YFunction {
  const definition = env.yfuncs[name];
  return definition?.src.trim() ? definition : raiseCalcError("UNDEFINED");
}

/** The tree of a Y-function's text, parsed again only when the text has changed. */
export function parsedBody(definition: YFunction, env: CalcEnv): ExprNode {
  if (!definition.ast || definition.astSrc !== definition.src) {
    definition.ast = parseInEnv(definition.src, env);
    definition.astSrc = definition.src;
  }
  return definition.ast;
}

/** The variable that a Y-function is a function of. */
export function independentVariable(name: string, definition: YFunction): string {
  return definition.indep ?? (name.startsWith("r") ? "θ" : "X");
}
