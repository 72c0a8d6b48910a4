import { TexMath, type TexMathProps } from "../../ui/math/TexMath.tsx";

/** What a voice says for a short formula, whose markup it may read sign by sign. */
export const spokenTex = (latex: string): string =>
  latex
    .replace(/\\sqrt\{(.+?)\}/g, "√$1")
    .replace(/\\d?frac\{(.+?)\}\{(.+?)\}/g, "$1/$2")
    .replace(/\\text\{(.+?)\}/g, "$1")
    .replace(/\\allowbreak |[{}]/g, "")
    .replaceAll("\\pi", "π")
    .replaceAll("\\ ", " ");

/** A formula to see and to hear. */
export function SpokenTex(props: TexMathProps) {
  return (
    <>
      <span className="visually-hidden">{spokenTex(props.latex)}</span>
      <span aria-hidden="true">
        <TexMath {...props} />
      </span>
    </>
  );
}
