/*
 * Turns typed text or a ready statement tree into a value and a flag that says whether it is
 * approximate. Importing the module registers the command groups, which has to happen before a
 * statement can use them. Text is parsed with hooks built from the context; the tree is then
 * walked by a new evaluator under the angle and complex settings, and the raw result is brought
 * into its shown form. The context is shared and changed in place, so what one statement stores is
 * there for the next.
 */
import { cancelCommonFactor, combineSameDenominator } from "../factor/rationalExpressions.ts";
import { withSharedSplitTime } from "../numbers/factorInteger.ts";
import { simplifyRelation } from "../simplify/relations.ts";
import { parse } from "../text/parser.ts";
import { toCasError } from "../tree/errors.ts";
import type { Expr } from "../tree/expr.ts";
import { withSettings } from "../tree/settings.ts";
import { hasFloat, isConstant } from "../tree/traversal.ts";
import { approximate, approximateConstants, withExponents } from "./approximate.ts";
import { registerAlgebra } from "./commands/algebra.ts";
import { registerCalculus } from "./commands/calculus.ts";
import { registerConditionals } from "./commands/conditionals.ts";
import { registerEigenvalues } from "./commands/eigenvalues.ts";
import { registerEquations } from "./commands/equations.ts";
import { registerExtrema } from "./commands/extrema.ts";
import { registerLists } from "./commands/lists.ts";
import { registerMatrices } from "./commands/matrices.ts";
import { registerNumbers } from "./commands/numbers.ts";
import { registerPolynomials } from "./commands/polynomials.ts";
import { registerProbability } from "./commands/probability.ts";
import { registerSequences } from "./commands/sequences.ts";
import { registerStrings } from "./commands/strings.ts";
import { type CasContext, type CasOptions, defaultCasOptions, doneExpr, type EvalResult } from "./context.ts";
import { CasEvaluator } from "./evaluator.ts";
import { nameParameters } from "./parameterNames.ts";
import { contextHooks } from "./parseHooks.ts";
import { evaluateInFractions, holdsTinyFloat } from "./tinyResults.ts";

for (const register of [
  registerAlgebra,
  registerCalculus,
  registerConditionals,
  registerEigenvalues,
  registerEquations,
  registerExtrema,
  registerLists,
  registerMatrices,
  registerNumbers,
  registerPolynomials,
  registerProbability,
  registerSequences,
  registerStrings,
])
  register();

/** The form in which an answer is shown, unless a command was asked for another one. */
function finishForm(value: Expr): Expr {
  // The two sides of a relation are reduced separately, then the relation is simplified again
  // because its sides may have changed. Lists, matrices and logic pass through without a step into
  // their items.
  switch (value.k) {
    case "rel":
      return simplifyRelation(value.op, cancelCommonFactor(value.a), cancelCommonFactor(value.b));
    case "list":
    case "mat":
    case "logic":
    case "not":
      return value;
    default:
      return cancelCommonFactor(value);
  }
}

/**
 * Reads flags that the walk has set on the evaluator, so it must run after the statement has been
 * evaluated.
 */
function finish(raw: Expr, evaluator: CasEvaluator): { value: Expr; approx: boolean } {
  const { mode, approx } = evaluator.options;
  const formed = evaluator.keepForm ? raw : finishForm(raw);
  // Fractions are joined only in constants without floats; an expression with open names keeps its
  // terms apart.
  const exact = isConstant(formed) && !hasFloat(formed) ? combineSameDenominator(formed) : formed;
  const value = nameParameters(exact, evaluator.env);
  // This comes before the tests below, so a forced exact answer wins even over approximate mode.
  if (evaluator.forceExact) return { value, approx: hasFloat(value) };
  // In auto mode one decimal in the input makes the whole answer approximate; in exact mode the
  // same decimal does not count here.
  const isApprox =
    approx === true || mode === "approx" || evaluator.forceApprox || (mode === "auto" && evaluator.sawFloat);
  if (isApprox) return { value: approximate(value), approx: true };
  return { value: mode === "auto" ? approximateConstants(value) : value, approx: hasFloat(value) };
}

/** Whether a statement is solve(…), with or without conditions behind it. */
const isSolve = (e: Expr): boolean =>
  e.k === "fn" && (e.f === "solve" || (e.f === "_with" && isSolve(e.a[0]!)));

function evaluate(statement: Expr, context: CasContext, options: CasOptions): EvalResult {
  // The maps are copied before anything runs because a statement can change what it reads. With
  // a={6}, a[1]:=a[1]/2 leaves 3 there; a second run over the changed context would halve it
  // again, to 3/2.
  const before: CasContext = { vars: new Map(context.vars), fns: new Map(context.fns) };
  const evaluator = new CasEvaluator(context, options);
  let raw = evaluator.ev(statement);
  // A command may have waited for a name that has its value by now. The second pass looks no names
  // up, and it is skipped when no command is left in the result.
  if (evaluator.hasPostponed && evaluator.holdsCommand(raw)) raw = evaluator.again(raw);
  const { stored } = evaluator;
  const naming = stored === undefined ? {} : { stored };
  // Compared by identity with the one shared marker. Returning here leaves ans as it was.
  if (raw === doneExpr) return { value: raw, approx: false, ...naming };
  let result = finish(raw, evaluator);
  if (result.approx && !evaluator.forceExact && holdsTinyFloat(result.value)) {
    // Null means that the fractions gave no answer, and the float result stays. Otherwise the
    // exact value goes through the same finishing and is made approximate last.
    const exact = evaluateInFractions(statement, before, options);
    if (exact !== null) result = { value: approximate(finish(exact, evaluator).value), approx: true };
  }
  const value = result.approx ? withExponents(result.value) : result.value;
  // The variable gets the finished value, so it agrees with the answer shown. The test keeps a
  // stored name that is no variable from becoming one.
  if (stored !== undefined && context.vars.has(stored)) context.vars.set(stored, value);
  context.vars.set("ans", value);
  context.fns.delete("ans");
  // A solve that ends in false has no solutions; true is not marked.
  const isUnsolvable = isSolve(statement) && value.k === "bool" && !value.v;
  return { ...result, value, ...naming, ...(isUnsolvable && { isUnsolvable }) };
}

/**
 * Evaluates a statement tree in a context, which remembers what the statement stores and the answer.
 * Every failure that is the person's own arrives as a `CasError`; `ans` then stays what it was.
 */
export function evaluateExpr(
  statement: Expr,
  context: CasContext,
  options: CasOptions = defaultCasOptions,
): EvalResult {
  const { angle, complex } = options;
  try {
    // Both wrappers enclose the whole evaluation, since code further down reads the settings from
    // shared state instead of taking them as arguments.
    return withSharedSplitTime(() =>
      withSettings({ angle, complex }, () => evaluate(statement, context, options)),
    );
  } catch (failure) {
    throw toCasError(failure);
  }
}

/** Evaluates a line of the input language. */
export function evaluateText(
  text: string,
  context: CasContext,
  options: CasOptions = defaultCasOptions,
): EvalResult {
  return evaluateExpr(parse(text, contextHooks(context, options.undefinedCalls === true)), context, options);
}
