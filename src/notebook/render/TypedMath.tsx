/*
 * Draws a typed line as maths where drawableInput gives a text for it, and otherwise shows the
 * prettified line as plain text.
 */
import { MathInline } from "../../ui/math/index.ts";
import { drawableInput } from "./drawableInput.ts";
import { prettifyInput } from "./prettifyInput.ts";

/** A typed line, drawn as it is computed. */
export function TypedMath({ text }: { readonly text: string }) {
  const drawable = drawableInput(text);
  return drawable === null ? (
    <span className="math-inline">{prettifyInput(text)}</span>
  ) : (
    <MathInline>{drawable}</MathInline>
  );
}
