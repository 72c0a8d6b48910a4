const spellings: readonly (readonly [RegExp, string])[] = [
  [/\s+/g, ""],
  [/\*\*/g, "^"],
  [/a(sin|cos|tan)\(/g, "$1⁻¹("],
  [/sqrt\(/g, "√("],
  [/pi/g, "π"],
  [/exp\(/g, "e^("],
];

/** An expression as computers spell it, in the spelling of the previews. */
export function normalizeTyped(text: string): string {
  return spellings.reduce((result, [pattern, spelling]) => result.replace(pattern, spelling), text);
}
