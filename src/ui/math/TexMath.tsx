import { createTypesetter } from "./typesetter.ts";

const typeset = createTypesetter<"D" | "I">(800, (style) => ({ displayMode: style === "D" }));

export interface TexMathProps {
  readonly latex: string;
  readonly className?: string;
  readonly display?: boolean;
}

export function TexMath({ latex, className, display = false }: TexMathProps) {
  const html = typeset(latex, display ? "D" : "I");
  // biome-ignore lint/security/noDangerouslySetInnerHtml: the typesetter escapes the text and refuses trusted commands
  return <span className={className} dangerouslySetInnerHTML={{ __html: html }} />;
}
