/*
 * Builds one line of the screen from a label and an expression, both as plain text and as laid-out
 * mathematics, for an expression still being edited or one already stored.
 */
import type { MathNode } from "../../../base/mathNode.ts";
import type { EditItems } from "../../natural/editor/items.ts";
import { layoutOf } from "../../natural/editor/layout.ts";
import type { MathEditor } from "../../natural/editor/mathEditor.ts";
import { textOf } from "../../natural/editor/text.ts";
import type { ScreenLine } from "../../screen.ts";

const labelled = (label: string, math: MathNode): MathNode => ({ t: "row", c: [label, math] });

/** What is being typed, behind its name. */
export function typedLine(label: string, editor: MathEditor): ScreenLine {
  const { text, math, col } = editor.render(true);
  // The editor's column doesn't count the label: behind "X=", its column 3 becomes 5.
  return { text: label + text, math: labelled(label, math), cursorCol: label.length + col };
}

/** An expression behind its name. */
export function expressionLine(label: string, items: EditItems): ScreenLine {
  // An empty expression gives the label alone, without a `math` layout.
  if (items.length === 0) return { text: label };
  return { text: label + textOf(items), math: labelled(label, layoutOf(items)) };
}
