import { type Expr, FACT_RANDOM, listOf, matOf } from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { settingsBit } from "../tree/settings.ts";
import { simplifyFunction } from "./functions.ts";
import { simplifyPower } from "./power.ts";
import { simplifyProduct } from "./product.ts";
import { simplifyLogic, simplifyNot, simplifyRelation } from "./relations.ts";
import { simplifySum } from "./sum.ts";

function rebuild(x: Expr): Expr {
  switch (x.k) {
    case "add":
      return simplifySum(x.a.map(autoSimplify));
    case "mul":
      return simplifyProduct(x.a.map(autoSimplify));
    case "pow":
      return simplifyPower(autoSimplify(x.b), autoSimplify(x.e));
    case "fn":
      return simplifyFunction(x.f, x.a.map(autoSimplify));
    case "rel":
      return simplifyRelation(x.op, autoSimplify(x.a), autoSimplify(x.b));
    case "logic":
      return simplifyLogic(x.op, x.a.map(autoSimplify));
    case "not":
      return simplifyNot(autoSimplify(x.a));
    case "list":
      return listOf(x.a.map(autoSimplify));
    case "mat":
      return matOf(x.rows.map((row) => row.map(autoSimplify)));
    default:
      return x;
  }
}

/**
 * Rebuilds a tree bottom-up through the simplifying constructors. What still has dice to throw stays as it was
 * written: many rules use a part twice, or once in place of twice.
 */
export function autoSimplify(x: Expr): Expr {
  const bit = settingsBit();
  if ((x.simplifiedIn & bit) !== 0 || (x.facts & FACT_RANDOM) !== 0) return x;
  const result = rebuild(x);
  // The old node keeps its remembered keys and values; an equal new one would have to find them again.
  const kept = sameExpr(result, x) ? x : result;
  kept.simplifiedIn |= bit;
  return kept;
}
