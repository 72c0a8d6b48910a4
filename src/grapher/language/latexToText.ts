import { closingBracket } from "../../base/closingBracket.ts";

/** LaTeX commands and what they are in a typed line. */
const LATEX_MACROS: Readonly<Record<string, string>> = {
  cdot: "*",
  times: "*",
  div: "/",
  le: "≤",
  leq: "≤",
  ge: "≥",
  geq: "≥",
  lt: "<",
  gt: ">",
  infty: "∞",
  left: "",
  right: "",
  mathrm: "",
  operatorname: "",
  displaystyle: "",
  quad: " ",
  pm: "±",
  ",": " ",
  ";": " ",
  " ": " ",
  "!": "",
  sim: "~",
  vert: "|",
  lvert: "|",
  rvert: "|",
  ldots: "...",
  dots: "...",
  cdots: "...",
  lfloor: " floor(",
  rfloor: ")",
  lceil: " ceil(",
  rceil: ")",
};

type BigOperator = "sum" | "prod" | "int";

const operatorSigns: Readonly<Record<string, BigOperator>> = {
  Σ: "sum",
  "∑": "sum",
  "∏": "prod",
  "∫": "int",
};

/** A converted stretch and where the text after it begins. */
interface Converted {
  readonly text: string;
  readonly end: number;
}

/** What stands around a formula in a web page's source: $…$, \[…\], `…`, **…** and {\displaystyle …}. */
const wrappings: readonly RegExp[] = [
  /^\s*(\$\$?|\*\*|`)([^$`]+)\1[.,;]?\s*$/,
  /^\s*(\\\[)(.+)\\\][.,;]?\s*$/s,
  /^\s*(\{\\displaystyle)\b(.+)\}[.,;]?\s*$/s,
];

/** A formula without its wrapping. */
export const unwrapped = (line: string): string =>
  wrappings.reduce((text, wrapping) => wrapping.exec(text)?.[2] ?? text, line);

/** {\frac {1}{2}} as a group in parentheses. What follows ^ and _ keeps its braces, and so does a condition. */
function groupToText(text: string, start: number): Converted | undefined {
  if (
    !/^\{\\[a-z]/.test(text.slice(start, start + 3)) ||
    /[\^_] ?$/.test(text.slice(Math.max(0, start - 2), start))
  )
    return undefined;
  const end = closingBracket(text, start);
  const inner = text.slice(start + 1, end);
  return end < 0 || /[=<>≤≥,:]|\\[lg][et]/.test(inner)
    ? undefined
    : { text: `(${latexToText(inner)})`, end: end + 1 };
}

/** A pasted book would be searched for brackets for many seconds. */
const longestFormula = 5000;

/** A pasted LaTeX line as it would be typed. What can't be converted keeps its backslash, which no line accepts. */
export function latexToText(typed: string): string {
  const text = typed.replace(/([Σ∑∏∫])\s*(?=_)/g, (_, sign: string) => `\\${operatorSigns[sign]}`);
  if (!text.includes("\\") || text.length > longestFormula) return text;
  let result = "";
  for (let at = 0; at < text.length; ) {
    const sign = text[at];
    const converted =
      sign === "\\" ? convertCommand(text, at) : sign === "{" ? groupToText(text, at) : undefined;
    result += converted ? converted.text : sign;
    at = converted ? converted.end : at + 1;
  }
  return result;
}

function convertCommand(text: string, start: number): Converted | undefined {
  const command = /^(?:[A-Za-z]+|.)/s.exec(text.slice(start + 1))?.[0];
  if (command === undefined) return undefined;
  const end = start + 1 + command.length;
  if (command === "sum" || command === "prod" || command === "int") {
    const converted = bigOperatorToText(command, text, end);
    if (converted) return converted;
  }
  if (/^[dt]?frac$/.test(command)) return fractionToText(text, end);
  if (command === "sqrt") return rootToText(text, end);
  if (/^[{}|()[\]]$/.test(command)) return { text: command, end };
  if ((command === "operatorname" || command === "mathrm") && text[end] === "{") {
    const name = readArgument(text, end);
    if (name) return { text: ` ${name.text} `, end: name.end };
  }
  if (Object.hasOwn(LATEX_MACROS, command)) return { text: LATEX_MACROS[command]!, end };
  // A name keeps its subscript: \alpha_1.
  if (/^[A-Za-z]/.test(command)) return { text: ` ${command}${text[end] === "_" ? "" : " "}`, end };
  return undefined;
}

/** A group in braces, or a single character. */
function readArgument(text: string, from: number): Converted | undefined {
  let at = from;
  while (text[at] === " ") at++;
  const first = text[at];
  if (first === undefined || first === "\\") return undefined;
  if (first !== "{") return { text: first, end: at + 1 };
  const end = closingBracket(text, at);
  return end < 0 ? undefined : { text: text.slice(at + 1, end), end: end + 1 };
}

function fractionToText(text: string, from: number): Converted | undefined {
  const above = readArgument(text, from);
  const below = above && readArgument(text, above.end);
  if (!below) return undefined;
  const [numerator, denominator] = [latexToText(above.text), latexToText(below.text)];
  const variable = /^d([A-Za-zθ]|theta)$/.exec(denominator.replace(/\s/g, ""))?.[1];
  if (numerator.trim() === "d" && variable) {
    return { text: ` d/d${variable === "theta" ? "θ" : variable} `, end: below.end };
  }
  return { text: `((${numerator})/(${denominator}))`, end: below.end };
}

function rootToText(text: string, from: number): Converted | undefined {
  const indexEnd = text[from] === "[" ? text.indexOf("]", from) : -1;
  const radicand = readArgument(text, indexEnd < 0 ? from : indexEnd + 1);
  if (!radicand) return undefined;
  const inner = latexToText(radicand.text);
  if (indexEnd < 0) return { text: `sqrt(${inner})`, end: radicand.end };
  return { text: `nthroot(${inner}, ${latexToText(text.slice(from + 1, indexEnd))})`, end: radicand.end };
}

interface Limits {
  readonly lower: string;
  readonly upper: string;
  readonly end: number;
}

function readLimits(text: string, from: number): Limits | undefined {
  const found = new Map<string, string>();
  let at = from;
  while (found.size < 2) {
    const marker = /^\s*([_^])\s*/.exec(text.slice(at));
    if (!marker || found.has(marker[1]!)) return undefined;
    const start = at + marker[0].length;
    const command = /^\\[A-Za-z]+/.exec(text.slice(start))?.[0];
    const limit = command ? { text: command, end: start + command.length } : readArgument(text, start);
    if (!limit) return undefined;
    found.set(marker[1]!, limit.text);
    at = limit.end;
  }
  return { lower: found.get("_")!, upper: found.get("^")!, end: at };
}

/** `\,dx` and its like. A letter before the d makes it part of a command, as in `\mid x`. */
const DIFFERENTIAL = /(?:\\[,;! ]\s*)*(?<![A-Za-z])d\s*(\\theta|θ|[A-Za-z])(?![A-Za-z])/y;

interface Body {
  readonly text: string;
  readonly end: number;
  /** The variable of the differential that ended the body. */
  readonly variable?: string;
}

function readBody(operator: BigOperator, text: string, from: number): Body {
  let depth = 0;
  let at = from;
  for (; at < text.length; at++) {
    const character = text[at]!;
    if (")]}".includes(character) && --depth < 0) break;
    if ("([{".includes(character)) depth++;
    if (depth > 0) continue;
    if (operator === "int") {
      DIFFERENTIAL.lastIndex = at;
      const differential = DIFFERENTIAL.exec(text);
      if (differential) {
        const variable = differential[1]!.replace("\\theta", "θ");
        return { text: text.slice(from, at), end: DIFFERENTIAL.lastIndex, variable };
      }
    } else if (character === "+" || character === "-") {
      const before = text.slice(from, at).trimEnd();
      if (before !== "" && !/[\^_*/(]$/.test(before)) break;
    }
    // The comma of a spacing command separates nothing.
    if (character === "\\" && /[,;! ]/.test(text[at + 1] ?? "")) at++;
    else if ("=<>,~".includes(character)) break;
  }
  return { text: text.slice(from, at), end: at };
}

/** The n and the 1 of n = 1. */
function startOfLoop(limit: string): readonly (string | undefined)[] {
  const match = /^\s*([A-Za-z](?:_(?:\{[^{}]*\}|[A-Za-z0-9]+))?)\s*=(.*)$/s.exec(limit);
  return match?.slice(1) ?? [];
}

/** Σ, Π and ∫ with their limits as sum(…), prod(…) and int(…); `from` is the place after the command. */
function bigOperatorToText(operator: BigOperator, text: string, from: number): Converted | undefined {
  const limits = readLimits(text, from);
  if (!limits) return undefined;
  const body = readBody(operator, text, limits.end);
  const [variable, start] = operator === "int" ? [body.variable, limits.lower] : startOfLoop(limits.lower);
  // What follows an incomplete operator is met again: converted here as well, it would take twice the time for each.
  if (variable === undefined || start === undefined) return undefined;
  if (operator !== "int" && body.text.trim() === "") return undefined;
  const [inner, lower, upper] = [body.text, start, limits.upper].map(latexToText) as [string, string, string];
  return { text: ` ${operator}((${inner.trim()}), ${variable}, ${lower}, ${upper}) `, end: body.end };
}
