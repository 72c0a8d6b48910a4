import { callOf, type Expr, relOf, sym } from "../tree/expr.ts";
import { containsSymbol, mapChildren } from "../tree/traversal.ts";
import { commandOf } from "./commands.ts";
import { ownVariables } from "./ownVariables.ts";

type Values = ReadonlyMap<string, Expr>;

function replaceInCall(call: Expr & { k: "fn" }, values: Values): Expr {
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
