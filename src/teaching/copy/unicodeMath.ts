const replacements: readonly (readonly [RegExp, string])[] = [
  [/\*/g, "×"],
  [/->/g, "→"],
  [/<=/g, "≤"],
  [/>=/g, "≥"],
  [/!=/g, "≠"],
  // A tower such as 2^3^2 stays: 2³² would read as 2 to the 32.
  [/(?<!\^[\w.]*)\^2(?![\d.^²³⁻])/g, "²"],
  [/(?<!\^[\w.]*)\^3(?![\d.^²³⁻])/g, "³"],
  // Both parentheses or none: x^(-1+n) and (x^-1) keep theirs.
  [/\^(?:-1|\(-1\))(?![\d.])/g, "⁻¹"],
  [/sqrt\(/g, "√("],
  [/\bpi\b/g, "π"],
  [/ᴇ/g, "×10^"],
  [/⁻(?=\d)/g, "−"],
];

/** Calculator text with typographic math characters. */
export function toUnicodeMath(text: string): string {
  return replacements.reduce((result, [pattern, by]) => result.replace(pattern, by), text);
}
