import { commonItems } from "../natural/commonItems.ts";
import { type EditItem, templateItem, tokenItem } from "../natural/editor/items.ts";

/** What keys do while 2nd is armed. A key that isn't listed does what it always does. */
const secondActions: Readonly<Record<string, string>> = {
  mode: "quit",
  delete: "insert",
  log: "tenpow",
  prb: "angle",
  data: "stat",
  ln: "epow",
  nd: "mixed",
  toggle: "fd",
  pi: "hyp",
  sin: "asin",
  cos: "acos",
  tan: "atan",
  div: "e",
  pow: "xroot",
  xinv: "abs",
  lparen: "percent",
  rparen: "cube",
  mul: "fact",
  sq: "sqrt",
  var: "recall",
  sto: "clrvar",
  0: "reset",
  dot: "comma",
  neg: "ans",
  enter: "approx",
  on: "off",
};

export function actionOf(key: string, isSecond: boolean): string {
  const action = (isSecond ? secondActions[key] : undefined) ?? key;
  return action === "delete" ? "del" : action;
}

/** Marks in a line that change how its result is shown. The evaluator never sees them. */
export const FD_TOKEN = "►F◄►D";
export const ND_TOKEN = "►n/d◄►Un/d";

/** What actions type. */
export const typedItems: Readonly<Record<string, EditItem>> = {
  ...commonItems,
  sto: tokenItem("→"),
  pow: templateItem("pow"),
  tenpow: templateItem("tenpow"),
  epow: templateItem("exp"),
  sqrt: templateItem("sqrt"),
  nd: templateItem("frac"),
  mixed: templateItem("mixed"),
  abs: templateItem("abs"),
  ee: templateItem("e10"),
  fd: tokenItem(FD_TOKEN, ""),
};

/** Typed on an empty line, these go on from the last answer. */
export const continuesAnswer: ReadonlySet<string> = new Set(
  "add sub mul div pow sq cube xinv sto fact percent fd".split(" "),
);

export const variableLetters = [..."xyztabcd"];

/** The blanks keep neighbouring variables apart: X and Y side by side are a product. */
export const variableItem = (letter: string): EditItem => {
  const name = letter.toUpperCase();
  return tokenItem(letter, ` ${name} `, name);
};

/** The variable that the key x yzt abcd gives when it is pressed again behind a variable. */
export function nextVariable(item: EditItem | undefined): EditItem | undefined {
  const place = item?.k === "tok" && item.v ? variableLetters.indexOf(item.d) : -1;
  return place < 0 ? undefined : variableItem(variableLetters[(place + 1) % variableLetters.length]!);
}
