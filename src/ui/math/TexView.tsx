import { createTypesetter } from "./typesetter.ts";

type TexOutput = "html" | "mathml" | "htmlAndMathml";

const typeset = createTypesetter<TexOutput>(300, (output) => ({
  output,
  trust: false,
  strict: false,
  maxExpand: 500,
  maxSize: 20,
}));

export function texToHtml(tex: string, output: TexOutput = "htmlAndMathml"): string {
  return typeset(tex, output);
}

/** A TeX text in the notebook's math. */
export default function TexView({ tex }: { readonly tex: string }) {
  // biome-ignore lint/security/noDangerouslySetInnerHtml: the typesetter escapes the text and refuses trusted commands
  return <span className="nb-tex" dangerouslySetInnerHTML={{ __html: texToHtml(tex) }} />;
}
