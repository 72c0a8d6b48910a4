import { PART_CHANGE } from "../analysis/sidesMerge.ts";
import { type ExprNode, withParts } from "../language/index.ts";

const FACTOR: ExprNode = { t: "num", v: String(1 + PART_CHANGE) };

/** The expression once for each of its parts, which there is a little larger. */
export function variantsOf(whole: ExprNode): ExprNode[] {
  const variants: ExprNode[] = [];
  for (let changed = 0, count = 1; changed < count; changed++) {
    count = 0;
    const change = (node: ExprNode): ExprNode => {
      const part = withParts(node, change);
      return count++ === changed ? { t: "bin", op: "*", a: part, b: FACTOR } : part;
    };
    variants.push(change(whole));
  }
  return variants;
}
