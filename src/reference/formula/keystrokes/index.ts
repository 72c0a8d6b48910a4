import { toPostfix } from "../postfix.ts";
import { readTokens } from "../tokens.ts";
import { classicKeys } from "./classic.ts";
import { infixKeystrokes } from "./infix.ts";
import { naturalKeys } from "./natural.ts";
import { rpnKeystrokes } from "./rpn.ts";

export const keyFamilies = ["classic", "natural", "rpn"] as const;
export type KeyFamily = (typeof keyFamilies)[number];

/** The keys of one calculation, in the order in which they are pressed. */
export type Keystrokes = Readonly<Record<KeyFamily, readonly string[]>>;

/** Throws for a text that can't be read. */
export function formulaKeystrokes(text: string): Keystrokes {
  const tokens = readTokens(text);
  return {
    classic: infixKeystrokes(tokens, classicKeys),
    natural: infixKeystrokes(tokens, naturalKeys),
    rpn: rpnKeystrokes(toPostfix(tokens)),
  };
}
