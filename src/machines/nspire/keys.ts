import { type EditItem, type EditItems, isToken, templateItem, tokenItem } from "../natural/editor/items.ts";
import type { MathEditor } from "../natural/editor/mathEditor.ts";
import { digitsStart } from "../natural/editor/operands.ts";
import type { TemplateKind } from "../natural/editor/templates.ts";
import { withRoots } from "../natural/typedText.ts";

type Actions = Readonly<Record<string, string>>;

/** What keys do while ctrl is armed. A key that isn't listed does what it always does. */
const ctrlLayer: Actions = {
  enter: "approx",
  sq: "sqrt",
  pow: "root",
  ln: "exp",
  log: "tenpow",
  pi: "imaginary",
  sin: "asin",
  cos: "acos",
  tan: "atan",
  lparen: "lbrack",
  rparen: "rbrack",
  comma: "semicolon",
  neg: "ans",
  del: "clearline",
  var: "sto",
  eq: "relmenu",
  dot: "deg",
  xvar: "fact",
  div: "with",
  assign: "sto",
  left: "lineStart",
  right: "lineEnd",
  up: "pageUp",
  down: "pageDown",
  templates: "symbols",
};

const shiftLayer: Actions = { lparen: "lbrace", rparen: "rbrace" };

export function actionOf(key: string, layer: "ctrl" | "shift" | null): string {
  const actions = layer === "ctrl" ? ctrlLayer : layer === "shift" ? shiftLayer : {};
  const action = actions[key] ?? key;
  return action === "esc" ? "back" : action;
}

const templateKinds = [
  "pow",
  "sqrt",
  "root",
  "frac",
  "abs",
  "exp",
  "tenpow",
  "logb",
  "cder",
  "cint",
  "cdint",
  "csum",
  "cprod",
  "clim",
  "mixed",
] as const satisfies readonly TemplateKind[];

const sameSource = (names: Actions): [string, EditItem][] =>
  Object.entries(names).map(([action, text]) => [action, tokenItem(text)]);

export const ansItem = tokenItem("ans");
export const assignItem = tokenItem(":=");
/** In parentheses, or 𝑖 and x side by side would be read as the name ix. */
export const imaginaryItem = tokenItem("𝑖", "(i)");

/** What actions type, besides digits and letters. */
const typedItems: ReadonlyMap<string, EditItem> = new Map<string, EditItem>([
  ...sameSource({
    dot: ".",
    comma: ",",
    semicolon: ";",
    add: "+",
    div: "/",
    eq: "=",
    ne: "≠",
    lt: "<",
    gt: ">",
    le: "≤",
    ge: "≥",
    with: "|",
    sto: "→",
    lparen: "(",
    rparen: ")",
    lbrack: "[",
    rbrack: "]",
    lbrace: "{",
    rbrace: "}",
    sq: "²",
    pi: "π",
    fact: "!",
    deg: "°",
    transpose: "ᵀ",
    ee: "ᴇ",
    xvar: "x",
    theta: "θ",
    inf: "∞",
    space: " ",
    sin: "sin(",
    cos: "cos(",
    tan: "tan(",
    ln: "ln(",
    log: "log(",
  }),
  ["sub", tokenItem("−", "-")],
  ["mul", tokenItem("·", "*")],
  ["neg", tokenItem("-", "‾")],
  ["imaginary", tokenItem("i", imaginaryItem.s)],
  ["ans", ansItem],
  ["assign", assignItem],
  ["asin", tokenItem("sin⁻¹(", "asin(")],
  ["acos", tokenItem("cos⁻¹(", "acos(")],
  ["atan", tokenItem("tan⁻¹(", "atan(")],
  ...templateKinds.map((kind): [string, EditItem] => [kind, templateItem(kind)]),
]);

/**
 * Makes the ² before the cursor an exponent like any other. The engine would read a second ² with it as 22, and 3²^4
 * as 3^(2^4), which the line shows only then.
 */
export function settleSquare(editor: MathEditor): void {
  if (isToken(editor.before(), "²")) editor.replaceBefore(templateItem("pow", [[tokenItem("2")]]));
}

/** What an action types, or nothing. */
export function typedItem(action: string): EditItem | undefined {
  return typedItems.get(action) ?? (/^[0-9a-z]$/.test(action) ? tokenItem(action) : undefined);
}

/** A key's function or answer, such as ln( and ans. */
export const isWord = (item: EditItem): boolean => item.k === "tok" && /^\p{L}{2}/u.test(item.d);

/** A letter or a word, which letters right behind it would continue. */
export const isName = (item: EditItem | undefined): boolean =>
  item?.k === "tok" && /^[A-Za-zθ]+$/.test(item.d);

/** Whether a number stands before the cursor, not the digits of a name. */
export function endsNumber(editor: MathEditor): boolean {
  const { pos } = editor.cursor();
  const start = digitsStart(editor.slot(), pos);
  return start < pos && !isName(editor.slot()[start - 1]);
}

/** Whether minutes or seconds stand before the cursor, as in 35° 24. */
export function endsAngle(editor: MathEditor): boolean {
  const before = editor.allBefore().map((item) => (item.k === "tok" ? item.d : "("));
  return /°[\d., ]*\d$/.test(before.join(""));
}

/** Typed on an empty line, these go on from the last answer. */
export const continuesAnswer: ReadonlySet<string> = new Set("add sub mul div pow sq sto fact".split(" "));

/** Characters whose token has another source than display. */
const signs: Readonly<Record<string, EditItem>> = {
  "*": tokenItem("·", "*"),
  "×": tokenItem("·", "*"),
  "·": tokenItem("·", "*"),
  "-": tokenItem("−", "-"),
  "−": tokenItem("−", "-"),
  "÷": tokenItem("/"),
};

/** The e of 1e-5, a name with its opening parenthesis, a run of letters, or any other character. */
const piece =
  /(?<=(?<![A-Za-zθ_\d.])[\d.]+)(?<power>[eE])(?=[-−+]?\d)|[A-Za-zθ][A-Za-zθ\d_]*(?:⁻¹)?\(|[A-Za-zθ]+|ˣ√|⁻¹|./gsu;

/** A plain expression as the items that a person would type. */
export function textItems(text: string): EditItems {
  const items = [...text.matchAll(piece)].flatMap(({ 0: found, groups }) => {
    if (groups?.power) return [tokenItem("ᴇ")];
    if (found === "pi") return [tokenItem("π")];
    if (/^[A-Za-zθ]+$/.test(found)) return Array.from(found, (letter) => tokenItem(letter));
    return [signs[found] ?? tokenItem(/^\s$/.test(found) ? " " : found)];
  });
  return withRoots(items);
}
