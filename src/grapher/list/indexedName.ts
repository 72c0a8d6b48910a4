import { graphVariables, readLine } from "../analysis/index.ts";
import { freeVariables } from "../evaluate/index.ts";
import {
  BRACKETLESS_FUNCTIONS,
  GRAPH_BUILTINS,
  PREFIX_FUNCTIONS,
  tokenizeGraphLine,
} from "../language/index.ts";
import { canBeRead } from "./meantLine.ts";

/** cost(x)=5x, speed(t)=5t, MC=2x+3 and KE=5 */
const namedLine = /^\s*([A-Za-z])([A-Za-z]+\d*)\s*(\([A-Za-z](?:\s*,\s*[A-Za-z])*\))?\s*=(.+)$/;

/** SIN(x)=1, ksin(x)=1 and, with a function f, af(x)=1. But distance(t)=60t is no equation that has a graph. */
function isEquation(line: string, name: string, userFns: ReadonlySet<string>): boolean {
  const last = tokenizeGraphLine(name.toLowerCase()).at(-2)!.v;
  const isUsual = PREFIX_FUNCTIONS.has(last) || BRACKETLESS_FUNCTIONS.has(last) || /lg$/i.test(name);
  return isUsual || userFns.has(name.at(-1)!) || (GRAPH_BUILTINS.has(last) && canBeRead(line, true));
}

/**
 * A line that begins with a name of several letters, which is a product here, with that name as this page has it:
 * c_ost(x)=5x. Nothing where the letters may be meant as factors.
 */
export function withIndexedName(line: string, userFns: ReadonlySet<string>): string | undefined {
  const [, first, others = "", inputs, right = ""] = namedLine.exec(line) ?? [];
  if (!first) return undefined;
  const name = first + others;
  // Of ab=x and abx=5 comes a graph once a and b have values.
  const isProduct =
    /^[a-z]{2}$/.test(name) ||
    (name.length < 4 && graphVariables.some((variable) => name.includes(variable)));
  if (inputs ? isEquation(line, name, userFns) : isProduct) return undefined;
  const { node } = readLine(right, userFns);
  const variable = node && ["x", "t"].find((letter) => freeVariables(node).has(letter));
  const meant = `${first}_${others}${inputs ?? (variable ? `(${variable})` : "")}=${right.trim()}`;
  return canBeRead(meant, inputs !== undefined || variable !== undefined) ? meant : undefined;
}
