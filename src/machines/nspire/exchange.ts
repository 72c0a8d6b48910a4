import { type CasContext, type Expr, ratToNumber, withPowersOfTen } from "../../cas/index.ts";
import type { ProgramText } from "../contract.ts";
import { NothingStored } from "../nothingStored.ts";
import { typedProgram } from "../typedProgram.ts";
import { UnusableProgram } from "../unusableProgram.ts";
import type { NspireMachine } from "./machine.ts";
import { sourceText } from "./numberText.ts";

const numberOf = (item: Expr): number | undefined =>
  item.k === "num" ? ratToNumber(item.q) : item.k === "flt" ? item.v : undefined;

/** Every variable that is a list of numbers. */
export function getLists({ vars }: CasContext): Record<string, number[]> {
  const lists = [...vars].flatMap(([name, value]): [string, number[]][] => {
    if (name === "ans" || value.k !== "list" || value.a.length === 0) return [];
    const numbers = value.a.map(numberOf);
    return numbers.every((number) => number !== undefined) ? [[name, numbers]] : [];
  });
  return Object.fromEntries(lists);
}

const LIST_NAME = /^[a-zθ][a-z\dθ_]{0,15}$/;

/** 15 digits, as the engine reads them: 0.1+0.2 arrives as 0.3. */
const digitsOf = (x: number): string => String(Number(x.toPrecision(15))).replace("e", "E");

export function setLists(machine: NspireMachine, lists: Readonly<Record<string, readonly number[]>>): void {
  for (const [given, numbers] of Object.entries(lists)) {
    const name = given.trim().toLowerCase();
    if (LIST_NAME.test(name)) machine.run(`${name}:={${numbers.filter(Number.isFinite).map(digitsOf)}}`);
  }
}

export const definition = (name: string, params: readonly string[], body: Expr): string =>
  `Define ${name}(${params})=${sourceText(body)}`;

/** Every function that was defined, as the line that defines it. */
export const getPrograms = ({ fns }: CasContext): ProgramText[] =>
  [...fns].map(([name, { params, body }]) => ({ name, text: definition(name, params, body) }));

const COMMENT = "©";

/** Func … EndFunc, which would define the function as the name "func". */
const BLOCK = /(?:^|[=:]) *(Func|Prgm) *(?::|$)|\b([Ee]nd(?:[Ff]unc|[Pp]rgm))\b/m;

/** Evaluates the lines one by one. Those that fail are reported together at the end; some line must store something. */
export function runProgram(machine: NspireMachine, text: string): void {
  const lines = typedProgram(text)
    .split(/\r\n?|\n/)
    .map((line) => line.trim())
    .filter((line) => line !== "" && !line.startsWith(COMMENT));
  const [, begin, end] = BLOCK.exec(lines.join("\n").replace(/"[^"]*"/g, "")) ?? [];
  if (begin ?? end) throw new UnusableProgram("block", (begin ?? end)!);
  let hasStored = false;
  const failed = lines.filter((line) => {
    try {
      const { vars, fns } = machine.cas;
      const source = withPowersOfTen(line, (name) => vars.has(name) || fns.has(name));
      hasStored = machine.run(source).stored !== undefined || hasStored;
      return false;
    } catch {
      return true;
    }
  });
  if (failed.length > 0) throw new Error(failed.join("\n"));
  if (!hasStored) throw new NothingStored();
}
