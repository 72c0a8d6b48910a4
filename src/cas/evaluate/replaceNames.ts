import { callOf, type Expr, type FnNode, relOf, sym } from "../tree/expr.ts";
import { containsSymbol, mapChildren, substitute } from "../tree/traversal.ts";
import { commandOf } from "./commands.ts";
import { ownVariables } from "./ownVariables.ts";

type Values = ReadonlyMap<string, Expr>;

const boundedCalls: ReadonlySet<string> = new Set(
  "sum product sigma prodseq seq integral nint arclen".split(" "),
);

/** Whether nothing of the call's own variable is left in its value, as there is in that of a derivative. */
const usesUpVariable = ({ f, a }: FnNode): boolean => f === "limit" || (a.length > 3 && boundedCalls.has(f));

/** The call with another variable where a value has the same letter: with s(n):=sum(n*k,k,1,3), s(k) is 6k. */
function withOwnLetter(call: FnNode, values: Values): FnNode {
  const [body, variable] = call.a;
  if (variable?.k !== "sym" || !usesUpVariable(call)) return call;
  const { s } = variable;
  const used = [...values].flatMap(([name, value]) =>
    name !== s && containsSymbol(body!, name) ? [value] : [],
  );
  if (!used.some((value) => containsSymbol(value, s))) return call;
  let number = 1;
  while ([call, ...used].some((x) => containsSymbol(x, s + number))) number++;
  const renamed = new Map([[s, sym(s + number)]]);
  const args = call.a.map((arg, place) => (place < 2 ? substitute(arg, renamed) : arg));
  return callOf(call.f, args);
}

function replaceInCall(typed: FnNode, values: Values): Expr {
  const call = withOwnLetter(typed, values);
  const command = commandOf(call.f);
  const own = command ? ownVariables(command, call.a).filter((name) => values.has(name)) : [];
  if (own.length === 0) return mapChildren(call, (arg) => replaceNames(arg, values));
  const others = new Map([...values].filter(([name]) => !own.includes(name)));
  const args = call.a.map((arg, place) =>
    replaceNames(arg, place === 0 || command!.variables.includes(place) ? others : values),
  );
  const [variable] = own as [string];
  // The derivative of an unknown function is taken at the point; there is no value to put into f(x) yet.
  if (call.f === "derivative" && args[1]?.k === "sym")
    args[1] = relOf("=", sym(variable), values.get(variable)!);
  return callOf(call.f, args);
}

/** Replaces free names by values; the k of an unevaluated sum over k is not free. Nothing is simplified. */
export function replaceNames(x: Expr, values: Values): Expr {
  if (![...values.keys()].some((name) => containsSymbol(x, name))) return x;
  if (x.k === "sym") return values.get(x.s) ?? x;
  return x.k === "fn" ? replaceInCall(x, values) : mapChildren(x, (child) => replaceNames(child, values));
}
