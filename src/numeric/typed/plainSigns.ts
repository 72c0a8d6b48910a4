/** What other keyboards, word processors and books have for a sign that mathematics is typed with. */
const sameSigns: Readonly<Record<string, string>> = {
  "-": "‐‑‒–ー",
  "·": "⋅∙•\u2062",
  "*": "∗",
  "/": "∕⁄",
  ":": "∶",
  ".": "٫。",
  ",": "،、",
  ";": "؛",
  "%": "٪",
  "≤": "⩽≦",
  "≥": "⩾≧",
  "~": "∼˜",
  "^": "ˆ",
  "|": "∣",
  "'": "’‘ʹʼ´`",
  // Marks that only steer how a text is shown or read out; many stand in texts that were copied from a page.
  "": "\u00ad\u061c\u200b\u200e\u200f\u2060\u2061\u2064\u2066\u2067\u2068\u2069\ufeff٬",
};

const plainSigns: ReadonlyMap<string, string> = new Map(
  Object.entries(sameSigns).flatMap(([plain, others]) => [...others].map((sign) => [sign, plain] as const)),
);

/** Full-width signs, and the letters and digits of typeset formulas, whose plain forms Unicode knows. */
const dressedSigns = "[\\uff01-\\uff5e\\u{1d400}-\\u{1d7ff}ℎℓℯµϑϕϵ]";

/** Behind Japanese syllables, ー is a long vowel. Elsewhere the key for the minus has typed it. */
const longVowel = "(?<=[ぁ-ヿ])ー";

/** Arabic digits in groups: ١٬٢٥٠. Elsewhere, as in ١٬٥, it may be meant for the decimal mark. */
const otherMark = "(?<!\\p{Nd})٬|٬(?!\\p{Nd}{3}(?!\\p{Nd}))";

/** Turkish keyboards have an ı and an İ where others have i and I: sın(30), SİN(30), bsın(x). No column t.sın. */
const turkishName = "(?<!\\p{L}(?![xtθ])\\p{L}|[._])(?:(?:a|arc)?s[ıİ]nh?|p[ıİ])(?![\\p{L}_])";

const otherSigns = new RegExp(
  `"[^"]*"|${turkishName}|${dressedSigns}|(?!\\d)\\p{Nd}|(?!${longVowel}|${otherMark})[${[...plainSigns.keys()].join("")}]`,
  "giu",
);

const isDigit = (code: number): boolean => /\p{Nd}/u.test(String.fromCodePoint(code));

/** Ten digits stand together in Unicode, from a multiple of 16 or the sixth place behind it. */
const plainDigit = (code: number): string => `${(code & 15) - (isDigit(code | 15) ? 6 : 0)}`;

/** （𝑥+٢） as (x+2). Texts in quotes stay as they are. */
export function withPlainSigns(text: string): string {
  return text.replace(otherSigns, (sign) => {
    if (sign.startsWith('"')) return sign;
    if (sign.includes("İ")) return sign.replace("İ", "i").toLowerCase();
    // The A of Asın(x) stays a factor.
    if (sign.includes("ı")) return sign.replace("ı", "i");
    const plain = plainSigns.get(sign) ?? sign.normalize("NFKC");
    const code = plain.codePointAt(0) ?? 0;
    return code > 127 && isDigit(code) ? plainDigit(code) : plain;
  });
}

const operators: Readonly<Record<string, string>> = { "**": "^", "·": "*", "×": "*", "÷": "/", "−": "-" };

/** 2·x**2 as 2*x^2, for languages that know ASCII operators alone. */
export const withPlainOperators = (text: string): string =>
  text.replace(/\*\*|[·×÷−]/g, (sign) => operators[sign]!);
