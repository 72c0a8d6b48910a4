import type { TextScreen } from "../../screen.ts";
import { quotedTokens } from "../entryText.ts";
import type { MenuId } from "../extension.ts";
import { functionNames } from "../functionNames.ts";
import { keysOfCommand } from "../keys.ts";
import { menuDefs } from "../menus.ts";
import { numberKey } from "../screens/menu.ts";
import type { Token } from "../tokens.ts";
import { typeKeysFor } from "../typeKeys.ts";
import { kindOf } from "./keywords.ts";

/** The menus from which programs are written. */
const programMenus = ["prgm", "test"] as const satisfies readonly MenuId[];

/** Signs that a computer's keyboard lacks. */
const plainForms: Readonly<Record<Token, readonly string[]>> = {
  "≥": [">="],
  "≤": ["<="],
  "≠": ["!=", "<>"],
};

type Name = readonly [text: string, keys: readonly string[]];

const namesIn = (menu: MenuId): Name[] =>
  menuDefs[menu].tabs().flatMap(({ items }, tab) =>
    items.flatMap((item, index) => {
      if (typeof item.paste !== "string") return [];
      const turns = Array.from({ length: tab }, () => "right");
      const keys = [...keysOfCommand(menu), ...turns, ...typeKeysFor(numberKey(item, index))];
      const spellings = [item.paste, item.paste.toLowerCase(), ...(plainForms[item.paste] ?? [])];
      return spellings.map((text): Name => [text, keys]);
    }),
  );

let allNames: readonly Name[] | undefined;

/** In texts and labels, where E is no power of ten and l no logarithm. The model has no small letters. */
const letters: TextScreen["names"] = Object.fromEntries(
  Array.from("ABCDEFGHIJKLMNOPQRSTUVWXYZ").flatMap((letter) =>
    [letter, letter.toLowerCase()].map((typed) => [typed, typeKeysFor(letter)]),
  ),
);

/** What can be typed by name behind the tokens of a program's line. */
export function typedNames(before: readonly Token[]): TextScreen["names"] {
  const quoted = quotedTokens(before);
  if (quoted.at(-1)) return letters;
  const start = before.reduce((from, token, at) => (token === ":" && !quoted[at] ? at + 1 : from), 0);
  const statement = before.slice(start).filter((token) => token !== " ");
  const kind = kindOf(statement[0]);
  if (kind === "lbl" || kind === "goto" || kind === "call") return letters;
  const opened = statement.filter((token) => token.endsWith("(")).length;
  const isInGroup = opened > statement.filter((token) => token === ")").length;
  allNames ??= [...Object.entries(functionNames), ...programMenus.flatMap(namesIn)];
  const names = allNames.filter(([text]) => {
    // Elsewhere I, S and > are a product that is compared.
    if (/^[ID]S[<>]/i.test(text)) return statement.length === 0;
    // 5>A stores, as on the home screen.
    return text !== ">" || kind !== "expr" || isInGroup;
  });
  return Object.fromEntries(names);
}
