import { withPlainSigns } from "../../numeric/typed/plainSigns.ts";

/** What people type as a formula, without blanks, and the guides for it, the best first. The first shape that fits counts. */
const shapes: readonly (readonly [shape: RegExp, guides: readonly string[]])[] = [
  [/∫/, ["numeric-integral"]],
  [/∛|³√/, ["nth-roots"]],
  [/√/, ["square-roots"]],
  [/^\w+!$/, ["factorials"]],
  [/^\|.+\|$/, ["absolute-value"]],
  [/^y=[a-z]x/, ["slope-of-line", "graph-a-function"]],
  [/^(?:y|f\(x\))=.*x/, ["graph-a-function"]],
  [/x.*y.*=/, ["solve-system-2x2", "graph-canvas"]],
  [/x(?:²|\^2).*=/, ["solve-quadratic"]],
  [/x.*=/, ["solve-linear-equation"]],
  [/^e\^/, ["natural-log-and-e"]],
  [/^[\dx]+(?:\^|[⁻²³⁰-⁹])/, ["powers-and-exponents"]],
  [/^\d+\/\d+/, ["fractions"]],
];

/** The guides for a question that is a formula, such as √2 or y=mx+b: no text has that very one. */
export function formulaGuides(question: string): readonly string[] {
  const typed = withPlainSigns(question).toLowerCase();
  // Three letters in a row are a word.
  if (/\p{L}{3}/u.test(typed)) return [];
  const formula = typed.replace(/\s/g, "");
  return shapes.find(([shape]) => shape.test(formula))?.[1] ?? [];
}
