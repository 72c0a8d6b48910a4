import type { ProgramText } from "../contract.ts";
import { typedProgram } from "../typedProgram.ts";
import { UnusableProgram } from "../unusableProgram.ts";
import { lookupCommand } from "./commands/table.ts";
import { parseRpl } from "./language/parser.ts";
import { isName } from "./objects/names.ts";
import { type RplObject, rplProgram } from "./objects/objects.ts";
import { sourceText } from "./objects/text.ts";
import { normalizeRplError } from "./runtime/errors.ts";
import type { RplRuntime } from "./runtime/runtime.ts";

/** The programs of the current directory. */
export function listPrograms({ dirs, modes }: RplRuntime): ProgramText[] {
  return [...dirs.current]
    .filter(([, object]) => object.t === "p")
    .map(([name, object]) => ({ name, text: sourceText(object, modes.base) }));
}

/** A comment reaches to the next @ or to the end of its line. */
const withoutComments = (text: string): string =>
  text.replace(/"[^"]*"|@[^@\r\n]*@?/g, (found) => (found.startsWith("@") ? " " : found));

/** How plain text and the keys write the signs of programs. */
const spellings: Readonly<Record<string, string>> = {
  "\\<<": "«",
  "\\>>": "»",
  "\\->": "→",
  "\\pi": "π",
  "\\v/": "√",
  "\\GS": "Σ",
  "\\<=": "≤",
  "\\>=": "≥",
  "\\=/": "≠",
  "×": "*",
  "÷": "/",
  "−": "-",
};

const withProgramSigns = (text: string): string =>
  text.replace(/"[^"]*"|\\(?:<<|>>|->|pi|v\/|GS|[<>]=|=\/)|[×÷−]/g, (found) => spellings[found] ?? found);

/** Whether the name, typed alone, means the variable: QUAD is a command, and FOR begins a loop. */
function callsVariable(name: string): boolean {
  try {
    return parseRpl(name, lookupCommand, 10)[0]?.t === "n";
  } catch {
    return false;
  }
}

/** Textbooks print a program with what stores it, « SQ » 'AREA' STO. As its body, that would replace the program when it runs. */
function isStoredProgram(objects: readonly RplObject[]): boolean {
  const [program, name, store] = objects;
  const stores = name?.t === "n" && !name.u && store?.t === "k" && store.s === "STO";
  return program?.t === "p" && (objects.length === 1 || (objects.length === 3 && stores));
}

/** Stores a program from its text, which may leave out the brackets around it. */
export function readProgram({ dirs, modes }: RplRuntime, name: string, text: string): void {
  if (!isName(name)) throw new Error(`Invalid name: ${name}`);
  if (!callsVariable(name)) throw new UnusableProgram("command", name);
  try {
    const typed = withProgramSigns(withoutComments(typedProgram(text)));
    const objects = parseRpl(typed, lookupCommand, modes.base);
    const [first] = objects;
    dirs.store(name, first && isStoredProgram(objects) ? first : rplProgram(objects));
  } catch (thrown) {
    throw new Error(`${normalizeRplError(thrown).message} in program ${name}`);
  }
}
