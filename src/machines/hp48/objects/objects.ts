import type { Expr } from "../../../cas/index.ts";
import { DecNum } from "../../../numeric/index.ts";
import type { Complex42, Matrix42, Real42, Text42 } from "../../value42/index.ts";
import { rplRaise } from "./errors.ts";
import { checkSize } from "./size.ts";

/** Everything that can stand on the stack or in a program. Objects never change, but for the map of a directory. */
export type RplObject =
  | Real42
  | Complex42
  | Text42
  | RealArray
  | ComplexArray
  | RplList
  | RplName
  | RplProgram
  | Algebraic
  | BinaryInteger
  | Tagged
  | Directory
  | CommandObject
  | Structure;

/** A vector is one row, shown in single brackets. */
export interface RealArray extends Matrix42 {
  readonly vec?: boolean;
}

export type RplArray = RealArray | ComplexArray;

/** Real and imaginary parts of the entries, row by row. */
export interface ComplexArray {
  readonly t: "cm";
  readonly r: number;
  readonly c: number;
  readonly re: readonly DecNum[];
  readonly im: readonly DecNum[];
  readonly vec?: boolean;
}

export interface RplList {
  readonly t: "l";
  readonly a: readonly RplObject[];
}

export interface RplName {
  readonly t: "n";
  readonly s: string;
  /** Unquoted in a program's text: evaluated, not pushed, when its turn comes. */
  readonly u?: boolean;
}

export interface RplProgram {
  readonly t: "p";
  readonly a: readonly RplObject[];
}

export interface Algebraic {
  readonly t: "a";
  readonly e: Expr;
}

export interface BinaryInteger {
  readonly t: "b";
  readonly v: bigint;
}

export interface Tagged {
  readonly t: "tag";
  readonly tag: string;
  readonly o: RplObject;
}

/** Its names stand in the order in which they were first stored. */
export interface Directory {
  readonly t: "dir";
  readonly v: Map<string, RplObject>;
}

export interface CommandObject {
  readonly t: "k";
  readonly s: string;
}

type Objects = readonly RplObject[];

/** What the control words of a program become. */
export type Structure = IfStructure | CaseStructure | ForLoop | WhileLoop | DoLoop | LocalStructure;

export interface IfStructure {
  readonly t: "if";
  readonly c: Objects;
  readonly th: Objects;
  readonly el?: Objects;
  /** IFERR: the test is whether its objects fail. */
  readonly err?: boolean;
}

export interface CaseStructure {
  readonly t: "case";
  readonly cl: readonly (readonly [test: Objects, body: Objects])[];
  readonly dflt?: Objects;
}

export interface ForLoop {
  readonly t: "for";
  /** START counts without a variable. */
  readonly v?: string;
  readonly body: Objects;
  readonly step?: boolean;
}

export interface WhileLoop {
  readonly t: "while";
  readonly c: Objects;
  readonly body: Objects;
}

export interface DoLoop {
  readonly t: "do";
  readonly body: Objects;
  readonly c: Objects;
}

export interface LocalStructure {
  readonly t: "loc";
  readonly names: readonly string[];
  readonly body: RplProgram | Algebraic | RplName;
}

export const rplReal = (x: DecNum | number): Real42 => ({ t: "r", v: new DecNum(x) });
export const rplString = (s: string): Text42 => checkSize({ t: "s", s });
export const rplList = (a: Objects): RplList => checkSize({ t: "l", a });
export const rplProgram = (a: Objects): RplProgram => checkSize({ t: "p", a });
export const quotedName = (s: string): RplName => ({ t: "n", s });
export const binaryInteger = (v: bigint): BinaryInteger => ({ t: "b", v });
export const truthValue = (flag: boolean): Real42 => rplReal(flag ? 1 : 0);

export function realArray(r: number, c: number, d: readonly DecNum[], vec?: boolean): RealArray {
  return checkSize(vec ? { t: "m", r, c, d, vec } : { t: "m", r, c, d });
}

export const realVector = (d: readonly DecNum[]): RealArray => realArray(1, d.length, d, true);

/** The object under any number of tags. */
export function untag(object: RplObject): Exclude<RplObject, Tagged> {
  let bare = object;
  while (bare.t === "tag") bare = bare.o;
  return bare;
}

export function realArg(object: RplObject): DecNum {
  const bare = untag(object);
  return bare.t === "r" ? bare.v : rplRaise("Bad Argument Type");
}

const structures: ReadonlySet<RplObject["t"]> = new Set(["if", "case", "for", "while", "do", "loc"]);

export const isStructure = (object: RplObject): object is Structure => structures.has(object.t);

export const isArray = (object: RplObject): object is RplArray => object.t === "m" || object.t === "cm";

const typeNumbers: Readonly<Record<RplObject["t"], number>> = {
  r: 0,
  c: 1,
  s: 2,
  m: 3,
  cm: 4,
  l: 5,
  n: 6,
  p: 8,
  a: 9,
  b: 10,
  tag: 12,
  dir: 15,
  k: 19,
  if: 8,
  case: 8,
  for: 8,
  while: 8,
  do: 8,
  loc: 8,
};

/** What TYPE answers. */
export const rplTypeNumber = (object: RplObject): number => typeNumbers[object.t];
