import { commonItems, commonMathOrLine, type MathOrLine } from "../natural/commonItems.ts";
import {
  type EditItem,
  type EditItems,
  isDigitItem,
  isToken,
  templateItem,
  tokenItem,
} from "../natural/editor/items.ts";
import type { MathEditor } from "../natural/editor/mathEditor.ts";
import type { MenuChoice } from "../natural/namedItems.ts";
import { typedItems as itemsOfText } from "../natural/typedText.ts";
import { isVariableName, variableItem, variableOfLetter } from "./variables.ts";

/** What an action types, whichever way the entry is written. */
const items: Readonly<Record<string, EditItem>> = {
  ...commonItems,
  i: tokenItem("i"),
  angle: tokenItem("∠"),
  preans: tokenItem("PreAns", "nsPreAns(0)"),
  equals: tokenItem("="),
  xroot: templateItem("root"),
  mixed: templateItem("mixed"),
  logb: templateItem("logb"),
  int: templateItem("int"),
  deriv: templateItem("deriv"),
  sum: templateItem("sum"),
  ee: templateItem("e10"),
  npr: tokenItem("P", "nPr"),
  ncr: tokenItem("C", "nCr"),
  pol: tokenItem("Pol(", "nsPol("),
  rec: tokenItem("Rec(", "nsRec("),
  // With its own parentheses, or Ran#(3) would be a list of three.
  ran: tokenItem("Ran#", "rand()"),
  ranint: tokenItem("RanInt#(", "randInt("),
};

/** Keys whose names people spell out. */
export const keyChoices = [
  ["PreAns", items.preans!],
  ["Ran#", items.ran!],
  ["RanInt", items.ranint!],
] as const satisfies readonly MenuChoice[];

const mathOrLine: MathOrLine = {
  ...commonMathOrLine,
  abs: [templateItem("abs"), tokenItem("Abs(", "abs(")],
};

const vectorLength = tokenItem("Abs(", "nsNorm(");

const DMS_SOURCES = ["°", "'", '"'] as const;

/** A typed text on this model, whose variables and angle marks are its own. */
export const textItems = (text: string): EditItems =>
  itemsOfText(text, variableOfLetter).map((item) =>
    item.k === "tok" && /^['"]$/.test(item.d) ? tokenItem("°", item.d) : item,
  );

/** One key types degrees, minutes and seconds in turn; all three look like the degree sign. */
function angleMark(before: EditItems): EditItem {
  let marks = 0;
  for (let at = before.length - 1; isDigitItem(before[at]) || isToken(before[at], "°"); at--) {
    if (isToken(before[at], "°")) marks++;
  }
  return tokenItem("°", DMS_SOURCES[Math.min(marks, 2)]);
}

interface EntryStyle {
  readonly mathInput: boolean;
  readonly app: string;
}

/** The item that an action types into an editor, or nothing. */
export function typedItem(
  action: string,
  editor: MathEditor,
  { mathInput, app }: EntryStyle,
): EditItem | null {
  if (action === "dms") return angleMark(editor.allBefore());
  if (action === "abs" && app === "vector") return vectorLength;
  const [kind, name = ""] = action.split(":");
  if (kind === "var" && isVariableName(name)) return variableItem(name);
  if (kind === "hex") return tokenItem(name);
  if (Object.hasOwn(mathOrLine, action)) return mathOrLine[action]![mathInput ? 0 : 1];
  return Object.hasOwn(items, action) ? items[action]! : null;
}
