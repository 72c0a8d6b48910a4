import type { TypedNames } from "../screen.ts";
import { type EditItem, type EditItems, type TokenItem, tokenItem } from "./editor/items.ts";
import { isMarkSign } from "./editor/operands.ts";
import { type TemplateKind, templateFacts } from "./editor/templates.ts";

/** What an entry of a menu types, with its label there. */
export type MenuChoice = readonly [label: string, item: EditItem];

/** What can be typed by name, and the names as the screen offers them. */
export interface NamedItems {
  readonly items: ReadonlyMap<string, EditItem | EditItems>;
  readonly names: TypedNames;
}

const untilBracket = (text: string): string => text.slice(0, text.indexOf("(") + 1);

/** Σ, ∫ and d/dx as functions, since a typed comma leads to no other slot: d/dx(X²,3). */
function callOf(kind: TemplateKind): TokenItem {
  const { slots, text, source } = templateFacts(kind);
  const empty = Array.from({ length: slots }, () => "");
  return tokenItem(untilBracket(text(...empty)), untilBracket(source(...empty)));
}

/** What the display shows of a typed name, and what that types; nothing for templates that nobody writes in one line. */
function typedBy([label, item]: MenuChoice):
  | readonly [shown: string, typed: EditItem | EditItems]
  | undefined {
  if (item.k === "tok") return [item.d, item];
  const { slots, functionOfX } = templateFacts(item.kind);
  if (functionOfX !== undefined) {
    const call = callOf(item.kind);
    return [call.d, call];
  }
  // The bracket of abs( leads out of the template, once it is closed.
  return slots === 1 ? [`${label.replace("(", "")}(`, [item, tokenItem("(")]] : undefined;
}

/**
 * Everything that the entries type, by what the display then shows and by the word in the menu: Median( and Med. Where two
 * have the same name, the first counts.
 */
export function namedItems(choices: readonly MenuChoice[]): NamedItems {
  const items = new Map<string, EditItem | EditItems>();
  const words = new Set<string>();
  const add = (name: string, typed: EditItem | EditItems) => {
    const word = name.replace(/(?: |(?<=\p{L})\()$/u, "");
    if (!words.has(word)) items.set(name, typed);
    words.add(word);
  };
  for (const choice of choices) {
    const [label] = choice;
    const [shown, typed] = typedBy(choice) ?? [];
    if (!shown || !typed) continue;
    add(shown, typed);
    if (/^\p{L}{2,}$/u.test(label)) add(label + /[ (]?$/.exec(shown)![0], typed);
  }
  // A bracket may follow commands such as Int, too.
  const offered = (name: string) => name.replace(/(?<=^\S.*) $/, " :");
  return { items, names: Object.fromEntries([...items.keys()].map((name) => [offered(name), [name]])) };
}

/** Marks, conversions and operators such as nCr, which need a value before them. */
export const standsBehindValue = (item: EditItem | EditItems | undefined): boolean =>
  item !== undefined && "d" in item && (isMarkSign(item.d) || /^[ ►]/.test(item.d));
