import { latexFunctions, latexSigns, spacedCommand } from "../../ui/math/latexNames.ts";

const LATEX_SYMBOLS: Readonly<Record<string, string>> = {
  ...latexSigns,
  "⁻": "-",
  "∠": "\\angle",
  "∡": "\\angle",
  ᵀ: "^{T}",
  ʳ: "^{r}",
  Σ: "\\Sigma",
  χ: "\\chi",
  ρ: "\\rho",
  φ: "\\varphi",
  ε: "\\varepsilon",
  "^": "\\hat{}",
  "∟": "",
  "⌟": "\\,",
};

/** A function without a command of its own is written with `\operatorname`. */
export function operatorLatex(name: string): string {
  return latexFunctions.has(name) ? `\\${name}` : `\\operatorname{${name}}`;
}

/** The exponent part of a number such as 1.5ᴇ-7. */
export function powerOfTen(sign: string | undefined, digits: string): string {
  return `\\times 10^{${sign && sign !== "+" ? "-" : ""}${digits}}`;
}

/** An index that is more than a number or a name needs braces: a brace or a bracket of its own would end it. */
export function rootLatex(index: string, radicand: string): string {
  return `\\sqrt[${/^[-\w.]*$/.test(index) ? index : `{${index}}`}]{${radicand}}`;
}

function symbolLatex(character: string): string {
  const latex = Object.hasOwn(LATEX_SYMBOLS, character) ? LATEX_SYMBOLS[character] : undefined;
  return latex === undefined ? character : spacedCommand(latex);
}

const accents: Readonly<Record<string, string>> = { "\u0304": "\\bar", "\u0302": "\\hat" };

const patterns =
  /[ᴇE]([-−⁻+]?)(\d+)|⁻¹| (or|and) |\^([-−⁻]?(?:[\d.]+|\p{L}))|(?<![a-z])([a-z]{2,})(?=\()|([A-Za-z])([\u0304\u0302])|./gsu;

/** The name of a function, perhaps behind a factor: xsin is x times sin, but asin is one name. */
function nameLatex(name: string): string {
  const own = latexFunctions.has(name) ? name : name.slice(1);
  return latexFunctions.has(own) && (own === name || !name.startsWith("a"))
    ? `${name.slice(0, -own.length)}\\${own} `
    : operatorLatex(name);
}

/** A word between two solutions, with the blanks that math would drop. */
export const wordLatex = (word: string): string => `\\ \\text{${word}}\\ `;

/** A run of plain text that isn't parsed: its characters one by one. */
export function symbolsToLatex(text: string): string {
  return text.replace(patterns, (found, sign, digits, word, exponent, name, letter, accent) => {
    if (digits !== undefined) return powerOfTen(sign, digits);
    if (found === "⁻¹") return "^{-1}";
    if (word !== undefined) return wordLatex(word);
    if (exponent !== undefined) return `^{${symbolsToLatex(exponent)}}`;
    if (name !== undefined) return nameLatex(name);
    if (letter !== undefined) return `${accents[accent]}{${letter}}`;
    return symbolLatex(found);
  });
}

/** Text for `\text{…}`. */
export function escapeText(text: string): string {
  return text.replace(/[\\{}$&#%_^~]|[^\0-\u00ff]/gu, (character) => {
    if (character === "\\") return "\\textbackslash{}";
    // A text holds no ∫ or √, but it can hold math.
    if (character > "\u00ff")
      return Object.hasOwn(LATEX_SYMBOLS, character) ? mathInText(character) : character;
    // Without the braces these two would put an accent on the next letter.
    return character === "^" || character === "~" ? `\\${character}{}` : `\\${character}`;
  });
}

function mathInText(symbol: string): string {
  const latex = LATEX_SYMBOLS[symbol] ?? "";
  return latex.startsWith("\\") || latex.startsWith("^") ? `$${latex}$` : latex;
}

export function tidyLatex(latex: string): string {
  return latex
    .replace(/\s+/g, " ")
    .replace(/ (?=[)}\],^_])/g, "")
    .trim();
}
