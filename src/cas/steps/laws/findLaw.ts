import type { Expr } from "../../tree/expr.ts";
import { children, withChildren } from "../../tree/traversal.ts";
import type { LawHit } from "./lawHit.ts";
import { logarithmLaw } from "./logarithmLaws.ts";
import { powerLaw } from "./powerLaws.ts";
import { productLaw } from "./productLaws.ts";

/** The law that applies to the node itself. */
function lawAt(node: Expr): LawHit | null {
  switch (node.k) {
    case "fn":
      return logarithmLaw(node);
    case "pow":
      return powerLaw(node);
    case "mul":
      return productLaw(node);
    default:
      return null;
  }
}

interface LawSite {
  readonly hit: LawHit;
  /** The whole expression behind the law, and while it is being carried out. */
  readonly after: Expr;
  readonly work: Expr;
}

/** The first law that applies, the outermost place first. */
export function findLawSite(e: Expr): LawSite | null {
  const hit = lawAt(e);
  if (hit) return { hit, after: hit.value, work: hit.work ?? hit.value };
  const parts = children(e);
  for (const [place, part] of parts.entries()) {
    const site = findLawSite(part);
    if (!site) continue;
    const rebuilt = (node: Expr): Expr =>
      withChildren(
        e,
        parts.map((other, i) => (i === place ? node : other)),
      );
    return { hit: site.hit, after: rebuilt(site.after), work: rebuilt(site.work) };
  }
  return null;
}
