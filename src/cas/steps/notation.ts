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

/** Derivatives and integrals of a textbook display that stand alone in their line. */
const templates: readonly (readonly [written: RegExp, name: string])[] = [
  [/^d\/d(?<variable>\p{L})\((?<inside>.*)\)$/u, "derivative"],
  [/^∫\((?<inside>.*)\)d(?<variable>\p{L})$/u, "integral"],
];

/** Within a template a display needs no closing parentheses. */
function closed(text: string): string {
  const count = (sign: string) => text.split(sign).length;
  return text + ")".repeat(Math.max(0, count("(") - count(")")));
}

function readTemplate(text: string): string {
  for (const [written, name] of templates) {
    const { variable, inside } = written.exec(text)?.groups ?? {};
    if (variable && inside) return `${name}(${closed(inside)},${variable})`;
  }
  return text;
}

/** One spelling for entries that mean the same. */
export function normaliseInput(text: string): string {
  return readTemplate(
    spellings.reduce((entry, [written, read]) => entry.replace(written, read), text.trim()),
  );
}
