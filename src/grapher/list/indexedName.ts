import { graphVariables, type ItemAnalysis, readLine } from "../analysis/index.ts";
import { freeVariables } from "../evaluate/index.ts";
import {
  BRACKETLESS_FUNCTIONS,
  GRAPH_BUILTINS,
  PREFIX_FUNCTIONS,
  tokenizeGraphLine,
} from "../language/index.ts";
import { canBeRead, meantLine } from "./meantLine.ts";

/** cost(x)=5x, speed(t)=5t, MC=2x+3 and KE=5 */
const namedLine = /^\s*([A-Za-z])([A-Za-z]+\d*)\s*(\([A-Za-z](?:\s*,\s*[A-Za-z])*\))?\s*=(.+)$/;

/** SIN(x)=1, ksin(x)=1 and, with a function f, af(x)=1. But distance(t)=60t is no equation that has a graph. */
function isEquation(line: string, name: string, userFns: ReadonlySet<string>): boolean {
  const last = tokenizeGraphLine(name.toLowerCase()).at(-2)!.v;
  const isUsual = PREFIX_FUNCTIONS.has(last) || BRACKETLESS_FUNCTIONS.has(last) || /lg$/i.test(name);
  return isUsual || userFns.has(name.at(-1)!) || (GRAPH_BUILTINS.has(last) && canBeRead(line, true));
}

/** Of ab=x and abx=5 comes a graph once a and b have values. */
const isProduct = (name: string): boolean =>
  /^[a-z]{2}$/.test(name) || (name.length < 4 && graphVariables.some((variable) => name.includes(variable)));

/** y=TC(x)/x as y=T_C(x)/x where a line defines T_C. */
export const withKnownNames = (line: string, userFns: ReadonlySet<string>): string =>
  line.replace(/(?<![A-Za-z_])([A-Za-z])([A-Za-z]+\d*)(?=\s*\()/g, (typed, first, others) =>
    userFns.has(`${first}_${others}`) ? `${first}_${others}` : typed,
  );

/**
 * A line that begins with a name of several letters, which is a product here, with that name as this page has it:
 * c_ost(x)=5x. Nothing where the letters may be meant as factors.
 */
export function withIndexedName(
  line: string,
  { error, missing }: Pick<ItemAnalysis, "error" | "missing">,
  userFns: ReadonlySet<string>,
): string | undefined {
  const [, first, others = "", inputs, right = ""] = namedLine.exec(line) ?? [];
  // With M_C in another line, MC(x)=MR(x) asks where both are equal.
  if (!first || userFns.has(`${first}_${others}`) || !readLine(right, userFns).node) return undefined;
  const name = first + others;
  const canBeProduct = missing !== undefined || error?.key === "grapher.err.nothingToGraph";
  if (inputs ? isEquation(line, name, userFns) : canBeProduct && isProduct(name)) return undefined;
  const value = withKnownNames(meantLine(right, undefined, userFns) ?? right.trim(), userFns);
  const { node } = readLine(value, userFns);
  const letters = node ? [...freeVariables(node)] : [];
  const unknown = letters.filter((letter) =>
    canBeProduct ? missing?.includes(letter) : !graphVariables.includes(letter),
  );
  const variable = ["x", "t"].find((letter) => letters.includes(letter));
  // Q_d(p)=100-2p has a graph. Nobody knows, though, whether PV=nRT is meant as P_V, and profit=TR-TC has more names.
  const isUnclear = canBeProduct || /[A-Z]{2}/.test(value);
  if (!inputs && !variable && unknown.length > 1 && isUnclear) return undefined;
  const input = variable ?? (unknown.length === 1 ? unknown[0] : undefined);
  const meant = `${first}_${others}${inputs ?? (input ? `(${input})` : "")}=${value}`;
  return canBeRead(meant, true) ? meant : undefined;
}
