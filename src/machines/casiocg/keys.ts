import { commonItems, commonMathOrLine, type MathOrLine } from "../natural/commonItems.ts";
import { type EditItem, type TokenItem, templateItem, tokenItem } from "../natural/editor/items.ts";
import { typesLetter } from "../typedLetter.ts";

/** What is armed for the next key. A-LOCK keeps ALPHA on until one of the two is pressed again. */
export interface KeyLayers {
  readonly shift: boolean;
  readonly alpha: boolean;
  readonly alock: boolean;
}

const pairs = (text: string): ReadonlyMap<string, string> =>
  new Map(text.split(/\s+/).map((pair) => pair.split(">") as [string, string]));

const shifted = pairs(
  "f1>trace f2>zoom f3>vwin f4>sketch f5>gsolve f6>gt menu>setup exit>quit ac>off del>ins sq>sqrt pow>xroot " +
    "log>tenpow ln>epow sin>asin cos>acos tan>atan frac>mixed sd>abc lparen>cbrt rparen>xinv mul>lbrace " +
    "div>rbrace add>lbrack sub>rbrack ee>pi neg>ans xt>angle",
);

const letters = pairs(
  "xt>A log>B ln>C sin>D cos>E tan>F frac>G sd>H lparen>I rparen>J comma>K store>L 7>M 8>N 9>O 4>P 5>Q 6>R " +
    "mul>S div>T 1>U 2>V 3>W add>X sub>Y 0>Z pow>θ dot>= ee>i",
);

/** The letters of the variables, with their keys. On a computer, L and X press keys of their own. */
export const variableKeys: Readonly<Record<string, readonly string[]>> = Object.fromEntries(
  [...letters].flatMap(([key, letter]) => (/^[A-KM-WYZ]$/.test(letter) ? [[letter, ["alpha", key]]] : [])),
);

const plain = pairs("exe>enter ac>clear exit>back");

function alphaAction(key: string, typed: string | undefined): string {
  const letter = letters.get(key);
  if (!letter || !typesLetter(letter, typed)) return key;
  if (letter === "=") return "equals";
  return letter === "i" ? letter : `var:${letter}`;
}

/** What a key means under the armed layers, and the layers after it. A key that only changed them means nothing. */
export function readKey(
  key: string,
  { shift, alpha, alock }: KeyLayers,
  typed?: string,
): { readonly action?: string; readonly layers: KeyLayers } {
  if (key === "shift") return { layers: { shift: !shift, alpha, alock } };
  if (key === "alpha") {
    // Typed letters bring their own ALPHA, and a typed S is SHIFT: SI would lock the letters. A typed A is the key itself.
    const isLock = shift && (typed === undefined || typed === "A");
    if (isLock) return { layers: { shift: false, alpha: false, alock: !alock } };
    return { layers: { shift: false, alpha: !alock && !alpha, alock: false } };
  }
  const meant = shift ? (shifted.get(key) ?? key) : alpha || alock ? alphaAction(key, typed) : key;
  return { action: plain.get(meant) ?? meant, layers: { shift: false, alpha: false, alock } };
}

/** The blanks keep the name from joining the letters beside it. */
export const variableItem = (name: string): TokenItem => tokenItem(name, ` ${name} `, name);

const items: Readonly<Record<string, EditItem>> = {
  ...commonItems,
  equals: tokenItem("="),
  store: tokenItem("→"),
  lbrace: tokenItem("{"),
  rbrace: tokenItem("}"),
  lbrack: tokenItem("["),
  rbrack: tokenItem("]"),
  i: tokenItem("i"),
  angle: tokenItem("∠"),
  mixed: templateItem("mixed"),
};

const mathOrLine: MathOrLine = {
  ...commonMathOrLine,
  xroot: [templateItem("root"), tokenItem("ˣ√")],
  ee: [templateItem("e10"), tokenItem("ᴇ")],
};

/** What an action types, or nothing. `variable` is what the X,θ,T key stands for. */
export function typedItem(action: string, mathInput: boolean, variable: string): EditItem | null {
  if (action === "xt") return variableItem(variable);
  if (action.startsWith("var:")) return variableItem(action.slice(4));
  if (Object.hasOwn(mathOrLine, action)) return mathOrLine[action]![mathInput ? 0 : 1];
  return Object.hasOwn(items, action) ? items[action]! : null;
}
