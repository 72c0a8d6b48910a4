import type { GraphNode } from "../language/index.ts";
import { compileCall, compilePrime } from "./compile/calls.ts";
import { type Code, type Compile, type Compiler, computeOnce } from "./compile/code.ts";
import { compilePiece, compileRelation } from "./compile/conditions.ts";
import {
  compileComprehension,
  compileIndex,
  compileList,
  compileMember,
  compilePoint,
  compileRange,
} from "./compile/lists.ts";
import { compileConstant, compileName, compileNumber } from "./compile/names.ts";
import { compileBinary, compileFactorial, compileNegation } from "./compile/operators.ts";
import { compileDerivative, compileLoop } from "./compile/variedNames.ts";
import { startEvaluation } from "./effort.ts";
import { type EvalEnv, type GraphCompileContext, type GraphScope, newEvalEnv } from "./environment.ts";
import type { GraphValue } from "./graphValue.ts";
import { freeNames, freeVariables } from "./names.ts";

const compilers: { readonly [Kind in GraphNode["k"]]: Compiler<Kind> } = {
  num: compileNumber,
  const: compileConstant,
  id: compileName,
  neg: compileNegation,
  fact: compileFactorial,
  member: compileMember,
  bin: compileBinary,
  call: compileCall,
  prime: compilePrime,
  deriv: compileDerivative,
  point: compilePoint,
  list: compileList,
  range: compileRange,
  index: compileIndex,
  piece: compilePiece,
  rel: compileRelation,
  comp: compileComprehension,
  loop: compileLoop,
};

/** What may take long, and is worth keeping when it is the same for every point of a curve. */
const costlyKinds: ReadonlySet<GraphNode["k"]> = new Set([
  "call",
  "prime",
  "loop",
  "list",
  "range",
  "comp",
  "index",
]);

function isFixed(node: GraphNode, { locals, scope }: GraphCompileContext): boolean {
  // An input may be called as a function of the document is, which free names leave out.
  const names = [...freeVariables(node), ...freeNames(node, scope.fns)];
  return names.every((name) => !locals.has(name) && !scope.unknowns?.has(name));
}

/** The node ready to run; it tells whether it can only be a number. Throws GraphError for a mistake in the line. */
export const compileCode: Compile = (node, context): Code => {
  const code = (compilers[node.k] as Compiler<GraphNode["k"]>)(node, context, compileCode);
  return costlyKinds.has(node.k) && isFixed(node, context) ? computeOnce(code) : code;
};

/** Constants are read now: after a change of the scope, the node has to be compiled again. */
export function compileNode(node: GraphNode, context: GraphCompileContext): (env: EvalEnv) => GraphValue {
  return compileCode(node, context).run;
}

export function evaluateNode(node: GraphNode, scope: GraphScope): GraphValue {
  const run = compileNode(node, { scope, locals: new Map() });
  startEvaluation();
  return run(newEvalEnv());
}
