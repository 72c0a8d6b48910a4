import type { GuideTranslationTable } from "../../../src/help/records.ts";
import type { LanguageRules } from "./rules.ts";

type Table = Readonly<Record<string, string>>;

/** Names, key legends and commands that stand in Latin letters in every language, as printed on the calculator. */
const unchangedWords =
  /\b(?:Varnolt|Classic Graphing 84|Classic Scientific 30|Natural Scientific 991|RPN Scientific 15|Classic Financial II|RPN Financial 12|RPN Advanced 42|Classic CAS|Natural Color Graphing|RPN Power 48|SymPy|LaTeX|Unicode|Markdown|Apple|Google|CSV|TSV|PNG|PDF|HTML|RPL|RPN|SHIFT|ENTER|MODE|MENU|TRACE|PRGM|CHS|STAT|WINDOW|GRAPH|RADIAN|DEGREE|V-WIN|DRAW|ZStandard|FUNC|PAR|POL|Define(?! \{| your)|DelVar|nDeriv|normalcdf|invNorm|SOLVE|STO|DUP|SWAP|DROP|Prompt|Input|Disp|getKey|Shift\+Enter|Ctrl\/⌘\+\w+)(?![\p{L}])/gu;

/** Formulas and other typed things: whatever holds a sign that no sentence has. */
const notation = /[^\s“”"]*[\^_=√π∫≤≥≈²³⁻¹ˣⁿ|~±×÷·½′°▸→][^\s“”"]*/gu;

const placeholders = (text: string) => (text.match(/\{\w+\}/g) ?? []).sort().join(" ");

/** Signs that languages write in their own way, and the marks of the sentence around a formula. */
const plain = (text: string) =>
  text
    .replace(/[−–]/g, "-")
    .replace(/[,.;:!?…()،؛。、，；：（）।]+/g, "")
    .normalize("NFC");

function missingPieces(english: string, text: string): string[] {
  const pieces = [...(english.match(unchangedWords) ?? []), ...(english.match(notation) ?? [])].map(plain);
  const translated = plain(text).replaceAll("م/ث", "m/s");
  // An equals sign between filled-in values may be said in words.
  return pieces.filter((piece) => piece !== "" && piece !== "=" && !translated.includes(piece));
}

const quoteMarks = /["“”„«»「」『』]/g;

/** Marks that quote nothing: seconds of an angle (36") and the ends of an RPL program. */
const unquoted = (text: string) => text.replace(/(?<=\d)"|« (\S+) »/g, "$1");

function quoteFault(original: string, translated: string, { quotes }: LanguageRules): string | undefined {
  const [open, close] = quotes;
  const english = unquoted(original);
  const text = unquoted(translated);
  const foreign = text.split(open).join("").split(close).join("").match(quoteMarks);
  if (foreign) return `quotes with ${foreign[0]} instead of ${open}…${close}`;
  const isQuoted = /["“]/.test(english);
  return isQuoted && !(translated.includes(open) && translated.includes(close))
    ? "has lost its quotation marks"
    : undefined;
}

/** Names of calculator families, functions and courses, which are no English words. */
const names =
  /(?<!\p{L})(?:Classic|Natural|sin|cos|tan|plot|solve|AP Calculus|AP Statistics|A-level)(?!\p{L})/gu;

/** A text without three letters in a row, such as a formula, is the same everywhere, and so are words that the language shares. */
function hasWords(english: string, { sameAsEnglish }: LanguageRules): boolean {
  const shared = sameAsEnglish.split(/\s+/);
  return /\p{Ll}{3}/u.test(
    english
      .replace(unchangedWords, "")
      .replace(notation, "")
      .replace(/\{\w+\}/g, "")
      .replace(names, "")
      .replace(/\p{L}+/gu, (word) => (shared.includes(word) ? "" : word)),
  );
}

function textFaults(key: string, english: string, text: string, rules: LanguageRules): string[] {
  const faults: string[] = [];
  if (text === "") return ["is empty"];
  if (text !== text.trim() || /[\n\r\t\u00a0\u00ad\u2000-\u200f\u2028-\u202f\u2060-\u206f\ufeff]/.test(text))
    faults.push("holds a blank or mark that doesn't belong there");
  if (text.includes("  ") && !english.includes("  ")) faults.push("holds two blanks in a row");
  if (text !== text.normalize("NFC")) faults.push("isn't in its composed form (NFC)");
  if (placeholders(text) !== placeholders(english))
    faults.push(`has the placeholders "${placeholders(text)}" instead of "${placeholders(english)}"`);
  const quotes = quoteFault(english, text, rules);
  if (quotes) faults.push(quotes);
  if (
    english.endsWith(".") !== text.endsWith(rules.fullStop) &&
    !/[?!]$/.test(english) &&
    !openEnded.has(key)
  )
    faults.push(english.endsWith(".") ? `doesn't end with "${rules.fullStop}"` : "ends with a full stop");
  const missing = missingPieces(english, text);
  if (missing.length > 0) faults.push(`lacks ${missing.join(" , ")}`);
  const isElement = key.startsWith("el.");
  if (text === english && !isElement && hasWords(english, rules)) faults.push("is still English");
  return faults;
}

/** English texts that end with an omitted piece of a formula, and abbreviations. */
const openEnded = new Set([
  "grapher.err.defDepends",
  "grapher.err.bareTheta",
  "grapher.min",
  "grapher.max",
  "tk.fin.yearsMonths",
  "lab.minOf",
  "lab.maxOf",
  "tk.chem.tab.sig",
  "tk.chem.tab.sci",
  "tk.sig.termSig",
]);

/** Faults of a table, each with its key. */
export function tableFaults(english: Table, table: Table, rules: LanguageRules): string[] {
  const keys = Object.keys(english);
  const given = Object.keys(table);
  const faults = [
    ...keys.filter((key) => !Object.hasOwn(table, key)).map((key) => `${key} is missing`),
    ...given.filter((key) => !Object.hasOwn(english, key)).map((key) => `${key} isn't an English key`),
  ];
  const displaced = faults.length === 0 && keys.find((key, at) => given[at] !== key);
  if (displaced) faults.push(`${displaced} stands in another place than in English`);
  for (const key of keys) {
    const text = table[key];
    if (text === undefined) continue;
    for (const fault of textFaults(key, english[key] ?? "", text, rules))
      faults.push(`${key} ${fault}: ${text}`);
  }
  return faults;
}

/** What people call a guide's subject, in phrases parted by ", ". Written for each language, so little is compared. */
export function searchWordFaults(english: GuideTranslationTable, table: GuideTranslationTable): string[] {
  return Object.entries(table).flatMap(([id, { w: words = "" }]) => {
    const phrases = words.split(", ");
    if (words === english[id]?.w) return [`${id} has English search words: ${words}`];
    if (words !== words.normalize("NFC"))
      return [`${id} has search words that aren't composed (NFC): ${words}`];
    return phrases.some((phrase) => !/^[^\s,]+(?: [^\s,]+)*$/.test(phrase))
      ? [`${id} needs search words, parted by ", ": ${words}`]
      : [];
  });
}

/** Texts that name another control → the control's own label. */
const citedLabels: readonly (readonly [text: string, label: string])[] = [
  ["duo.stepsHint", "steps.button"],
  ["settings.layoutHint", "layout.device"],
  ["settings.layoutHint", "layout.spread"],
  ["grapher.err.otherwiseLast", "grapher.math.otherwise"],
  ["tk.keys.graphing", "ui.calculate"],
  ["sheet.intro", "sheet.open"],
  ["lab.const.note", "lab.const.exact"],
  ["lab.g3.look.plane", "lab.g3.trace"],
  ["lab.g3.look.valley", "lab.g3.trace"],
  ["lab.g3.look.saddle", "lab.g3.trace"],
  ["lab.g3.look.sinc", "lab.g3.trace"],
  ["lab.g3.look.ripples", "lab.g3.wire"],
  ["lab.g3.look.torus", "lab.g3.wire"],
];

export function citedLabelFaults(table: Table): string[] {
  const letters = (text = "") => text.toLocaleLowerCase().replace(/["“”„«»「」]/g, "");
  return citedLabels
    .filter(([text, label]) => text in table && !letters(table[text]).includes(letters(table[label])))
    .map(
      ([text, label]) =>
        `${text} doesn't name the control as its label does ("${table[label]}"): ${table[text]}`,
    );
}
