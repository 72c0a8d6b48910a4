/** Spellings that models write into their history, and what the engine reads. */
const spellings: readonly (readonly [written: RegExp, read: string])[] = [
  // ⁻¹ is a reciprocal or an inverse function, any other raised minus a sign.
  [/[−–]|⁻(?!¹)/g, "-"],
  [/×/g, "*"],
  [/÷/g, "/"],
  [/³√/g, "∛"],
  [/\bfnInt\(/g, "integral("],
  [/\blogBASE\(/g, "log("],
  // The form in which a model was asked to show its answer.
  [/►(Frac|Dec|F◄►D)\s*$/, ""],
  [/=\s*$/, ""],
];

/** One spelling for entries that mean the same. */
export function normaliseInput(text: string): string {
  return spellings.reduce((entry, [written, read]) => entry.replace(written, read), text.trim());
}
