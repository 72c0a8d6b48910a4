/** How the signs on keys are typed on a computer. */
const spellings: readonly (readonly [sign: RegExp, typed: string])[] = [
  [/\s/g, ""],
  [/−/g, "-"],
  [/×|·|^X$/g, "*"],
  [/÷/g, "/"],
  [/→/g, "->"],
  [/≤/g, "<="],
  [/≥/g, ">="],
  [/≠/g, "!="],
  [/⇄/g, "<>"],
  [/²/g, "^2"],
  [/⁻¹/g, "^-1"],
  [/ˣ/g, "^X"],
  [/↑/g, "^"],
  [/Π/g, "PI"],
  [/(√|SQRT)X?/g, "SQRT"],
  // Some models ask x≤y, others x≤y?
  [/(?<=[<=>].*)\?$/, ""],
];

/** The name of a command in its plainest spelling. Both sides of a comparison go through this: 1/x keeps its slash. */
export const plainName = (name: string): string =>
  spellings.reduce((text, [sign, typed]) => text.replace(sign, typed), name.toUpperCase());
