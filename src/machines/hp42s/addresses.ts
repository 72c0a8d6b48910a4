import { type Value42, v42Real, v42Round } from "../value42/index.ts";
import { fail } from "./errors.ts";
import type { Hp42s } from "./machine.ts";

/**
 * The argument of a command: a register ("05"), a variable ("\"X\"" in double quotes), a level of the stack
 * ("ST X"), or "IND " and one of these, which holds the number of the register or the name of the variable meant.
 */
type Address =
  | { readonly k: "register"; readonly number: number }
  | { readonly k: "variable"; readonly name: string }
  | { readonly k: "level"; readonly level: StackLevel };

const levels = { X: "x", Y: "y", Z: "z", T: "t", L: "lastX" } as const;

type StackLevel = (typeof levels)[keyof typeof levels];

const INDIRECT = "IND ";
const STACK = "ST ";
const LARGEST_REGISTER = 9999;

export const quoted = (name: string): string => `"${name}"`;

/** The name between double quotes, if that is what the argument is. */
export function quotedName(arg: string): string | undefined {
  return /^"(.*)"$/s.exec(arg)?.[1];
}

const registerText = (number: number): string => String(number).padStart(2, "0");

/** The argument itself, or the one that an indirect argument leads to. */
export function resolved(m: Hp42s, arg: string): string {
  if (!arg.startsWith(INDIRECT)) return arg;
  const value = getTarget(m, arg.slice(INDIRECT.length));
  if (value.t === "s") return quoted(value.s);
  if (value.t !== "r") return fail("Invalid Type");
  const number = value.v.abs().trunc();
  return number.gt(LARGEST_REGISTER) ? fail("Nonexistent") : registerText(number.toNumber());
}

function addressOf(m: Hp42s, arg: string | undefined): Address {
  const text = resolved(m, arg ?? "");
  const name = quotedName(text);
  if (name !== undefined) return { k: "variable", name };
  if (text.startsWith(STACK)) {
    const letter = text.slice(STACK.length);
    return Object.hasOwn(levels, letter)
      ? { k: "level", level: levels[letter as keyof typeof levels] }
      : fail("Nonexistent");
  }
  const number = /^\d+$/.test(text) ? Number(text) : Number.NaN;
  return number < m.regs.length ? { k: "register", number } : fail("Nonexistent");
}

/** The sums of the statistics keep more digits in their registers than the calculator's numbers have. */
const asRecalled = (value: Value42): Value42 => (value.t === "r" ? v42Real(v42Round(value.v)) : value);

export function getTarget(m: Hp42s, arg: string | undefined): Value42 {
  const address = addressOf(m, arg);
  switch (address.k) {
    case "register":
      return asRecalled(m.regs[address.number]!);
    case "variable":
      return m.vars.get(address.name) ?? fail("Nonexistent");
    case "level":
      return m.st[address.level];
  }
}

export function setTarget(m: Hp42s, arg: string | undefined, value: Value42): void {
  const address = addressOf(m, arg);
  switch (address.k) {
    case "register":
      m.regs[address.number] = value;
      break;
    case "variable":
      m.vars.set(address.name, value);
      break;
    case "level":
      m.st[address.level] = value;
  }
}

/** How messages name the place: "TOTAL", "X", "R05". */
export function targetName(m: Hp42s, arg: string | undefined): string {
  const text = resolved(m, arg ?? "");
  const name = quotedName(text);
  if (name !== undefined) return name;
  return text.startsWith(STACK) ? text.slice(STACK.length) : `R${text}`;
}

/** An argument that is a number in itself: of a flag, of digits, of registers. */
export function numberArgument(m: Hp42s, arg: string | undefined, largest: number): number {
  const text = resolved(m, arg ?? "");
  const number = /^\d+$/.test(text) ? Number(text) : Number.NaN;
  return number <= largest ? number : fail("Invalid Data");
}

export function variableArgument(m: Hp42s, arg: string | undefined): string {
  return quotedName(resolved(m, arg ?? "")) ?? fail("Invalid Type");
}
