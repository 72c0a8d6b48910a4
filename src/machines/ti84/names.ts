import type { TypedNames, TypingPlace } from "../screen.ts";
import { catalogTokens } from "./catalog.ts";
import { quotedTokens } from "./entryText.ts";
import { lineCommands } from "./extension.ts";
import { type KeyAction, keyTokens } from "./keys.ts";
import { menuDefs } from "./menus.ts";
import { kindOf } from "./programs/keywords.ts";
import type { Token } from "./tokens.ts";

/**
 * A lone letter is a shortcut (l2 is log 2) or a variable, R² has to do with a radius, and r2 is a root. [A] is typed sign by
 * sign, since in a matrix it is a row, and so is 10^(, which may go on a number.
 */
const isTypedOtherwise = /^(?:[A-Za-z]|R²|r\d|\[[A-J]\]|10\^\()$/;

/** Whatever a menu, the CATALOG or a key types: a new menu entry brings its name with it. */
function collectTokens(): readonly Token[] {
  const menuItems = Object.values(menuDefs).flatMap((menu) => menu.tabs().flatMap(({ items }) => items));
  const pasted = menuItems.flatMap(({ paste = [] }) => paste);
  const commands = [...lineCommands.values()].map(({ tok }) => tok);
  const tokens = new Set([...keyTokens, ...pasted, ...catalogTokens(), ...commands]);
  return [...tokens].filter((token) => !isTypedOtherwise.test(token));
}

const isCommand = (token: Token): boolean => kindOf(token) !== "expr" || lineCommands.has(token);

/** The machine takes the tokens themselves for keys. prgm is one already. */
const keyOf = (token: Token): string => (token === "prgm" ? "prgm…" : token);

const named = (tokens: readonly Token[], spelled = (token: Token): string => token): TypedNames =>
  Object.fromEntries(tokens.map((token) => [spelled(token), [keyOf(token)]]));

/** Collected when somebody types: the first picture doesn't wait for it. */
function once<Made>(make: () => Made): () => Made {
  let made: Made | undefined;
  return () => {
    made ??= make();
    return made;
  };
}

const tokens = once(collectTokens);
const commands = once(() => tokens().filter(isCommand));
const capitals: readonly Token[] = [..."ABCDEFGHIJKLMNOPQRSTUVWXYZ"];
/** They stand in no menu, and only in texts. */
const textSigns: readonly Token[] = [..."#$%&';@_|~"];
const tokensByKey = once(
  () => new Map([...tokens(), ...capitals, ...textSigns].map((token) => [keyOf(token), token])),
);

/** Nothing is stored in a number: 5>3 compares. */
const comparisons: TypedNames = Object.fromEntries([
  ...Array.from("0123456789", (digit) => [`>${digit}`, [">", digit]] as const),
  [">.", [">", "dot"]],
  [">-", [">", "sub"]],
  [">(", [">", "lparen"]],
]);

/** What can be typed by name in a formula, and where a statement begins. */
const formula = once(() => ({ ...named(tokens().filter((token) => !isCommand(token))), ...comparisons }));
const homeStatement = once(() => ({ ...named(commands()), ...formula() }));
/** In a program, 5!=3 compares: nobody needs a factorial there that equals something. */
const programFormula = once(() => ({ ...formula(), "!=": ["≠"] }));
const programStatement = once(() => ({
  ...named(commands(), (token) => (token.endsWith("(") ? token : `${token}:`)),
  ...programFormula(),
}));

const statementNames = {
  home: { start: homeStatement, inside: formula },
  program: { start: programStatement, inside: programFormula },
};

/** Where lines are statements, which may store something. Those of a program hold texts rather than formulas. */
export type StatementPlace = keyof typeof statementNames;

/** Functions and variables that are still read as such in a text, and look the same there. */
const text = once(() =>
  named(tokens().filter((token) => !isCommand(token) && /^[A-Z]\d$|[^ ]\($/.test(token))),
);
const formulaText = once(() => ({ ...text(), "e^": ["2nd", "div", "pow"], π: ["2nd", "pow"] }));

/** In texts and labels, where E is no power of ten and l no logarithm. The model has no small letters. */
const letters: TypedNames = Object.fromEntries([
  ...capitals.flatMap((letter) => [letter, letter.toLowerCase()].map((typed) => [typed, [letter]] as const)),
  ...[">", ...textSigns].map((sign) => [sign, [sign]] as const),
]);

/** What a name does that was typed. */
export function nameAction(key: string): KeyAction | undefined {
  const token = tokensByKey().get(key);
  return token === undefined ? undefined : { t: "tok", v: token, named: true };
}

/**
 * Whether a sign is compared with rather than stored by, as in (A>B) and sum(L1>A). On the home screen, the bracket of √2 has
 * come with its key and says nothing.
 */
function isInCondition(statement: readonly Token[], place: StatementPlace): boolean {
  const opening = statement.filter(
    (token) => token.endsWith("(") && (place === "program" || !keyTokens.includes(token)),
  );
  return opening.length > statement.filter((token) => token === ")").length;
}

/** What can be typed behind the tokens of a line. In an equation, the key X types the variable of the graph mode. */
export function typingPlace(
  before: readonly Token[],
  statements?: StatementPlace,
  isEquation = false,
): TypingPlace {
  const quoted = quotedTokens(before);
  const isQuoted = quoted.at(-1) === true;
  const last = before.at(-1) ?? "";
  // Behind a digit, an operator or a function, a text is a formula: "2π*X" for Y1.
  if (statements === "program" && isQuoted)
    return { names: /^[\d.+−*/^,²)]$|.\($/.test(last) ? formulaText() : text(), letters };
  const start = before.reduce((from, token, at) => (token === ":" && !quoted[at] ? at + 1 : from), 0);
  const statement = statements ? before.slice(start).filter((token) => token !== " ") : before;
  const kind = kindOf(statement[0]);
  if (kind === "lbl" || kind === "goto" || kind === "call") return { letters };
  const compares = !statements || isQuoted || kind !== "expr" || isInCondition(statement, statements);
  const names = statements ? statementNames[statements][statement.length > 0 ? "inside" : "start"] : formula;
  return {
    names: names(),
    letters: {
      ...(!/[\d.]$/.test(last) && { E: ["E"] }),
      ...(!isEquation && { X: ["X"] }),
      ...(compares && { ">": [">"] }),
    },
  };
}
