import { analyzeDocument, type ItemError } from "../analysis/index.ts";
import { newExprItem } from "../document/items.ts";
import { type GraphToken, tokenizableText, tokenizeGraphLine } from "../language/index.ts";

/** What may stand raised behind these is often pasted as a plain number: y=x2. */
const raisedLetters = ["x", "y", "t", "r", "θ", ")"];

type Change = readonly [at: number, text: string, length?: number];

const isOp = (token: GraphToken | undefined, signs: string): boolean =>
  token?.t === "op" && signs.includes(token.v);

/** The place of the bracket that the one at `close` closes. */
function openingOf(tokens: readonly GraphToken[], close: number): number {
  let depth = 0;
  for (let place = close; place >= 0; place--) {
    if (isOp(tokens[place], ")]}")) depth++;
    else if (isOp(tokens[place], "([{") && --depth === 0) return place;
  }
  return -1;
}

const isComparison = ({ t, v }: GraphToken): boolean => t === "rel" && v !== "=" && v !== "~";

/** y=2x (0≤x≤5), where the condition is worth 0 outside. With a second one, the line is put together from pieces. */
function restriction(tokens: readonly GraphToken[], userFns: ReadonlySet<string>): readonly Change[] {
  const close = tokens.length - 2;
  if (!isOp(tokens[close], ")")) return [];
  const open = openingOf(tokens, close);
  const [before, inside] = [tokens[open - 1], tokens.slice(open + 1, close)];
  const isFactor =
    before && (["num", "const", "id"].includes(before.t) || isOp(before, ")]!|")) && !userFns.has(before.v);
  const isCondition = inside.some(isComparison) && !inside.some((token) => isOp(token, "([{,"));
  const isOnly = !tokens.slice(0, open).some((token, place) => isComparison(token) && place > 1);
  if (!isFactor || !isCondition || !isOnly) return [];
  return [
    [tokens[open]!.pos, "{", 1],
    [tokens[close]!.pos, "}", 1],
  ];
}

/**
 * log10(x), which is the logarithm of 10x, and sin2(x) and tan-1(x/2), which a copied sin²(x) and tan⁻¹(x/2) often
 * arrive as. In sin2(x-1) the number is a factor.
 */
function numberedFunctions(tokens: readonly GraphToken[]): readonly Change[] {
  return tokens.flatMap(({ t, v, pos, base }, place): readonly Change[] => {
    if (t !== "fn" || !/^(?:log|ln|sin|cos|tan)$/.test(v) || base !== undefined) return [];
    const isNegative = isOp(tokens[place + 1], "-");
    const [number, open, , close] = tokens.slice(place + (isNegative ? 2 : 1));
    const start = pos + v.length;
    const isBetween =
      number?.pos === start + Number(isNegative) && open?.pos === number.pos + number.v.length;
    if (number?.t !== "num" || !isBetween || !isOp(open, "(")) return [];
    if (v === "log" && !isNegative) return [[start, "_"]];
    return isNegative || isOp(close, ")") ? [[start, "^"]] : [];
  });
}

/** A number right behind a letter or a bracket. */
interface Attached {
  readonly letter: string;
  readonly number: GraphToken;
  /** The line begins with it, as in x2=5 and f2(x)=5. */
  readonly isDefined: boolean;
}

function attachedNumbers(line: string, tokens: readonly GraphToken[]): readonly Attached[] {
  return tokens.flatMap((number, place): readonly Attached[] => {
    const before = tokens[place - 1];
    if (number.t !== "num" || !before || !/^[\d.]+$/.test(number.v) || /\s/.test(line[number.pos - 1]!))
      return [];
    if (isOp(before, ")")) {
      const inside = tokens.slice(openingOf(tokens, place - 1), place);
      // In (1/2)3x the number is a factor, and so it is behind a condition.
      const isBase = inside.some(({ t }) => t === "id") && !inside.some(isComparison);
      return !isBase ? [] : [{ letter: ")", number, isDefined: false }];
    }
    if (before.t !== "id" || before.v.includes("_")) return [];
    const rest = line.slice(number.pos + number.v.length);
    return [{ letter: before.v, number, isDefined: place === 1 && /^\s*(?:\([\w\s,]*\)\s*)?=/.test(rest) }];
  });
}

function changed(line: string, changes: readonly Change[]): string {
  const sorted = [...changes].sort(([a], [b]) => b - a);
  return sorted
    .reduce((text, [at, sign, length = 0]) => text.slice(0, at) + sign + text.slice(at + length), line)
    .replace(/\s+/g, " ")
    .trim();
}

/** Whether the page could draw the line. `mayMiss`: its letters may have their values in other lines. */
export function canBeRead(line: string, mayMiss: boolean): boolean {
  const items = [newExprItem(line, [], { id: "line" })];
  const { byId } = analyzeDocument({ items, settings: { grid: true, axes: true, deg: false } });
  const { kind, missing } = byId.get("line")!;
  return kind !== "error" || (mayMiss && missing !== undefined);
}

/** Nobody raises to these. */
const isIndex = ({ number }: Attached): boolean => /^[01]$/.test(number.v);

const raised = ({ letter, number }: Attached): readonly Change[] =>
  raisedLetters.includes(letter) ? [[number.pos, "^"]] : [];

/** The line that somebody has most likely meant by one that is read as something else. */
export function meantLine(
  typed: string,
  error: ItemError | undefined,
  userFns: ReadonlySet<string>,
): string | undefined {
  const [line, tokens] = [tokenizableText(typed), tokenizeGraphLine(typed)];
  const isFit = tokens.some(({ t, v }) => t === "rel" && v === "~");
  const numbers = attachedNumbers(line, tokens);
  const indexed = new Set(numbers.filter(isIndex).map(({ letter }) => letter));
  const isName = ({ letter, number, isDefined }: Attached) =>
    letter !== ")" && (isFit || isDefined || indexed.has(letter) || userFns.has(`${letter}_${number.v}`));
  const lowered = ({ number: { pos, v } }: Attached): Change =>
    /\w/.test(line[pos + v.length] ?? "") ? [pos, `_{${v}}`, v.length] : [pos, "_"];

  const [first] = numbers;
  const powers = numbers.filter((number) => !isName(number)).flatMap(raised);
  const others = [
    ...numbers.filter((number) => isName(number) && number !== first).map(lowered),
    ...powers,
    ...restriction(tokens, userFns),
    ...numberedFunctions(tokens),
  ];
  const readings = [first && isName(first) ? [lowered(first), ...others] : others];
  // Calculators call their functions y1, y2 and so on. Beside lost exponents, that of y2 is more likely lost as well.
  if (first?.isDefined && first.letter === "y" && (isIndex(first) || powers.length === 0))
    readings.push([[first.number.pos, "", first.number.v.length], ...others]);
  if (first?.isDefined && !isIndex(first)) readings.push([...raised(first), ...others]);

  const mayMiss = isFit || error === undefined || error.key === "grapher.err.missing";
  return readings
    .filter((changes) => changes.length > 0)
    .map((changes) => changed(line, changes))
    .find((meant) => canBeRead(meant, mayMiss));
}
