import { children, type Expr } from "../../cas/index.ts";

const assignments: ReadonlySet<string> = new Set(["_store", "_define", "_setidx"]);

/** The names that a statement stores to, defines or deletes. */
function assignedNames(x: Expr): readonly string[] {
  const inner = children(x).flatMap(assignedNames);
  if (x.k !== "fn") return inner;
  const targets = assignments.has(x.f) ? x.a.slice(0, 1) : x.f === "_delvar" ? x.a : [];
  return [
    ...targets.flatMap((target) => (target.k === "sym" ? target.s : target.k === "fn" ? target.f : [])),
    ...inner,
  ];
}

/** f(x):=2x, Define a=5, DelVar a and the notebook's tables leave the last answer as it was. */
const keepsAnswer = (x: Expr): boolean =>
  x.k === "fn" &&
  (x.f === "_delvar" || x.f === "table" || (x.f === "_define" && (x.a[0]?.k === "fn" || x.a.length === 2)));

/** The names that have another value after a statement. */
export function changedNames(statement: Expr): readonly string[] {
  return [...assignedNames(statement), ...(keepsAnswer(statement) ? [] : ["ans"])];
}
