/** What LaTeX calls the signs that a calculator's text has. */
export const latexSigns: Readonly<Record<string, string>> = {
  "·": "\\cdot",
  "×": "\\times",
  "÷": "\\div",
  "±": "\\pm",
  "−": "-",
  "√": "\\surd",
  "∫": "\\int",
  "∞": "\\infty",
  "≤": "\\le",
  "≥": "\\ge",
  "≠": "\\ne",
  "≈": "\\approx",
  "→": "\\to",
  "°": "^{\\circ}",
  "²": "^{2}",
  "³": "^{3}",
  π: "\\pi",
  θ: "\\theta",
  α: "\\alpha",
  β: "\\beta",
  λ: "\\lambda",
  μ: "\\mu",
  σ: "\\sigma",
  Δ: "\\Delta",
  "{": "\\{",
  "}": "\\}",
  "%": "\\%",
  "#": "\\#",
  "&": "\\&",
  $: "\\$",
  _: "\\_",
  "~": "\\sim",
  "\\": "\\backslash",
};

/** These have a LaTeX command of their own. */
export const latexFunctions: ReadonlySet<string> = new Set(
  "sin cos tan sec csc cot sinh cosh tanh ln log exp lim det max min gcd arg".split(" "),
);

/** Without a blank, a command would run into a letter that follows. */
export const spacedCommand = (latex: string): string => (/\\[a-z]+$/i.test(latex) ? `${latex} ` : latex);
