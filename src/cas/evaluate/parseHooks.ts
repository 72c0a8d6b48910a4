/*
 * Answers the parser's questions about names from the tables of a context, looked up at the moment
 * of asking.
 */
import { knownFunctions } from "../text/knownFunctions.ts";
import type { ParseHooks } from "../text/parser.ts";
import type { CasContext } from "./context.ts";

/**
 * At least two characters, the first a letter: ab and x1 match, x and 2x don't.
 */
const CALLABLE_NAME = /^\p{L}[\p{L}\p{N}_]+$/u;

/** A name that may be called although nobody defined it. */
function isUndefinedCallName(name: string, { vars, fns }: CasContext): boolean {
  return CALLABLE_NAME.test(name) && !vars.has(name) && !fns.has(name) && !knownFunctions.has(name);
}

export function userFunctionHook({ fns }: CasContext): ParseHooks {
  return {
    isUserFn: (name, count) => {
      const known = fns.get(name);
      // Without a count the name alone decides; with one, a function of two parameters isn't
      // recognised in a call with three arguments.
      return known !== undefined && (count === undefined || known.params.length === count);
    },
  };
}

/** What the parser asks about the names of a context. */
export function contextHooks(context: CasContext, undefinedCalls: boolean): ParseHooks {
  const kindOf = (name: string) => context.vars.get(name)?.k;
  return {
    ...userFunctionHook(context),
    isIndexable: (name) => kindOf(name) === "mat",
    isStoredArray: (name) => kindOf(name) === "mat" || kindOf(name) === "list",
    ...(undefinedCalls && { isUndefinedFn: (name: string) => isUndefinedCallName(name, context) }),
  };
}
