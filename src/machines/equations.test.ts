/*
 * Solves the same tables of equations with the solvers of several calculator models and compares
 * the number on the display with the expected root. An entry of `solvers` creates a machine,
 * enters the equation in that model's own form with a first guess, and returns the machine;
 * `shownRoot` then reads a number or undefined from its screen. Stack models get the equation as a
 * program, which `stackSteps` derives from the parsed tree. The tables separate equations without
 * a solution, roots compared by ratio and roots that must match exactly.
 */
import { describe, expect, test } from "vitest";
import { createEnv, type ExprNode, parseInEnv } from "../numeric/index.ts";
import { create as casio991 } from "./casio991/index.ts";
import type { Machine } from "./contract.ts";
import { create as hp42s } from "./hp42s/index.ts";
import { create as hp48 } from "./hp48/index.ts";
import { play, screenTexts } from "./journeys.ts";
import { create as nspire } from "./nspire/index.ts";
import { create as ti84 } from "./ti84/index.ts";
import { typeKeysFor } from "./ti84/typeKeys.ts";

/** Far out the sides of many differ by less than their last digits. */
const unsolvable = `
2X+3=2X+5
3*(X+2)=3X+7
5X-(2X+3X)=7
0.1X+0.2X=0.3X+1
0.7X+0.1X=0.8X+2
0.06X-(7.8X-7.86X)=0.12X+9
100*(1-e^(-0.1X))=100
20+80*e^(-0.05X)=20
500/(1+e^(-0.2X))=500
1-e^(-X^2)=1
X/(X+1)=1
(X+1)/X=1
(X^2+4)/X^2=1
√(X+1)=√(X)
√(X^2+1)=X
ln(X+1)=ln(X)
ln(X)=X+1
X^2=-4
X^2+X+1=0
X^2+4E-14=0
X^4+2X^2+3=0
X+1/X=1
abs(X)=-2
abs(X-1)+abs(X+2)=1
√(X)=-1
e^(X)=0
e^(X)=-3
2^X=0
1/X=0
5/X^2=0
5/X^2=-5`;

/** An equation, a first guess and the root. */
const inUnits = `
1.6E-19*X=3.2E-15 | 1 | 20000
6.63E-34*X=3.3E-19 | 1E14 | 4.9774E14
1.38E-23*X=4.14E-21 | 1 | 300
6.02E23*X=1.5E22 | 1 | 0.024917
1.5E11/X=3E8 | 1 | 500
2.3E-28/X^2=1E-13 | 1E-8 | 4.7958E-8
2.3E-28/X^2=8.2E-8 | 1E-10 | 5.2961E-11
3.98E14/X^2=9.81 | 1E6 | 6.3695E6
X^2=2E20 | 1E10 | 1.4142E10
X^2=1E-14 | 1E-6 | 1E-7
4.6E-31*X^2=1.6E-17 | 1E6 | 5.8977E6
X^3=3.35E33 | 1E11 | 1.4963E11
X^3/1.33E20=2.5E13 | 1E11 | 1.4926E11
5.67E-8*X^4=1361 | 100 | 393.61
6.28*√(X/9.81)=2 | 1 | 0.99497
6.28*√(X*4.7E-9)=1E-6 | 1E-6 | 5.3949E-6
1.1E-7*√(X)=3.3E-4 | 1E6 | 9E6
1E15*e^(-X/8270)=2.5E14 | 1000 | 11465
4.7E-6*(1-e^(-X/0.0022))=3E-6 | 0.001 | 0.0022373
1/X+1/4700=1/1200 | 1000 | 1611.4
1/X+1/0.05=1/0.02 | 0.1 | 0.033333
X^2/(0.1-X)=1.8E-5 | 0.001 | 0.0013327
X^2+1.2E-7*X=1E-14 | 1E-7 | 5.6619E-8
4.9*X^2+3E5*X=6E8 | 1000 | 1938.6
3E-9*X+2E-6=5E-9*X | 100 | 1000
8E-7*(X-5E-7)^2=0 | 4E-7 | 5E-7
√(X^2+9E16)=5E8 | 1E8 | 4E8
ln(X/1E-12)=23 | 0.001 | 0.0097448
2.5E-12*1.05^X=1E-11 | 1 | 28.413
1E-9*abs(X-4E7)=0.02 | 1E8 | 6E7`;

/** Where doubles can't tell a root from what rounding leaves: ends of curves, flat, steep and far places. */
const delicate = `
√(X-2)=0 | 5 | 2
√(9-X^2)=0 | 1 | 3
abs(X^2-2)=0 | 1 | 1.4142
(X-11)^2=0 | 5 | 11
(X-11)^3=0 | 5 | 11
X^3-33X^2+363X-1331=0 | 5 | 11
e^(100*X)=7 | 1 | 0.019459
(1+0.05/525600)^(525600*X)=2 | 1 | 13.863
1/X+1/(X+7)=1/9 | 1 | 15.157`;

/** Roots without a stray last digit. */
const exact = `
5X-15=0 | 1 | 3
X^2-26X+169=0 | 12 | 13
X^3-33X^2+363X-1331=0 | 10 | 11
√(X-5)=0 | 6 | 5
e^(1000*(X-0.125))=1 | 0.1 | 0.125
1000*(1+X)^8=1000*1.25^8 | 0.1 | 0.25
2*(X+1)=2X+2 | 7 | 7
abs(X-5)=X-5 | 7 | 7`;

const lines = (table: string): string[] => table.trim().split("\n");
/**
 * The cast checks nothing: a row needs exactly three cells with " | " between them, or the root
 * arrives as undefined.
 */
const rows = (table: string) => lines(table).map((row) => row.split(" | ") as [string, string, string]);

/** The difference of the sides in the order in which a stack computes it. */
function stackSteps(node: ExprNode): string[] {
  // Operands come before their operator, and the equals sign becomes a subtraction: X/(X+1)=1
  // gives X X 1 + / 1 -. Any other kind of node is taken for the unknown, so the equations can't
  // use a second variable or a named constant.
  switch (node.t) {
    case "num":
      return [node.v.toUpperCase()];
    case "neg":
      return [...stackSteps(node.a), "neg"];
    case "bin":
      return [...stackSteps(node.a), ...stackSteps(node.b), node.op === "=" ? "-" : node.op];
    case "call":
      return [...node.args.flatMap(stackSteps), node.name];
    default:
      return ["X"];
  }
}

/**
 * Steps without an entry in `names`, such as numbers, stay as they are.
 */
const stackProgram = (equation: string, names: Readonly<Record<string, string>>): string[] =>
  stackSteps(parseInEnv(equation, createEnv())).map((step) => names[step] ?? step);

const hp48Names = { neg: "NEG", exp: "EXP", ln: "LN", sqrt: "√", abs: "ABS" };
const hp42sNames = {
  ...{ X: 'RCL "X"', neg: "+/-", "*": "×", "/": "÷", "^": "Y↑X" },
  ...{ exp: "E↑X", ln: "LN", sqrt: "SQRT", abs: "ABS" },
};

/**
 * The brackets apply the minus to the whole right side: 2X+3=2X+5 becomes 2X+3-(2X+5).
 */
const asDifference = (equation: string): string => `${equation.replace("=", "-(")})`;
/**
 * The negative exponents go first; otherwise their minus would be left behind as a subtraction.
 * 1.6E-19 becomes 1.6ᴇ~19.
 */
const ti84Keys = (text: string): string =>
  typeKeysFor(text.replaceAll("E-", "ᴇ~").replaceAll("E", "ᴇ")).join(" ");
/**
 * One key for each character: with the names for casio991, 1E-7 becomes "1 ee neg 7".
 */
const keysOf = (guess: string, names: Readonly<Record<string, string>>): string =>
  Array.from(guess, (sign) => names[sign] ?? sign).join(" ");

function typed(machine: Machine, text: string, keys = "enter"): Machine {
  machine.input?.(text);
  return play(machine, keys);
}

/** Solves an equation from a guess, as a person does. */
const solvers: Readonly<Record<string, (equation: string, guess: string) => Machine>> = {
  "ti84 solve(": (equation, guess) => typed(ti84(), `solve(${asDifference(equation)},X,${guess})`),
  "ti84 solver": (equation, guess) =>
    play(ti84(), `math up enter ${ti84Keys(asDifference(equation))} enter ${ti84Keys(guess)} alpha enter`),
  casio991: (equation, guess) =>
    typed(casio991(), equation, `shift calc ${keysOf(guess, { ".": "dot", E: "ee", "-": "neg" })} eq`),
  nspire: (equation, guess) => typed(nspire(), `nSolve(${equation},X=${guess})`.replaceAll("X", "x")),
  "hp48 equation": (equation, guess) => {
    // This model's equation has EXP( for the power of e, and function names in capitals.
    const written = equation.replaceAll("e^(", "EXP(").replace(/abs|ln/g, (name) => name.toUpperCase());
    return typed(hp48(), `'${written}' 'X' ${guess} ROOT`);
  },
  "hp48 program": (equation, guess) =>
    typed(hp48(), `« ${stackProgram(equation, hp48Names).join(" ")} » 'X' ${guess} ROOT`),
  hp42s: (equation, guess) => {
    const machine = hp42s();
    const program = ['LBL "F"', 'MVAR "X"', "SCI 05", ...stackProgram(equation, hp42sNames)];
    machine.setProgram?.("F", program.join("\n"));
    // The sign key follows the digits of the exponent, so the minus is cut out and pressed last:
    // 1E-6 becomes "1 eex 6 chs".
    const [digits, sign] = guess.split("-");
    const keys = keysOf(sign ? digits + sign : guess, { ".": "dot", E: "eex" });
    return play(machine, `shift 7 sigma ${keys} ${sign ? "chs" : ""} sigma sigma`);
  },
};

/** The root on the display, or nothing where it says that there is none. */
function shownRoot(machine: Machine): number | undefined {
  const texts = screenTexts(machine.screen()).map((text) => text.trim());
  // A message counts as a refusal even if a number stands beside it. That covers a capitalised
  // word alone or before another capital, and a `left−rt=` line that shows anything but 0.
  const isRefused = texts.some((text) => /ERR|Error|Can't|^[A-Z][a-z]+( [A-Z]|$)|left−rt=(?!0$)/.test(text));
  // Only a text that is a number as a whole counts, apart from a prefix such as "X=" or "1:". The
  // pattern has no leading minus, so the tables hold positive roots only.
  const numbers = texts.flatMap(
    (text) => /^(?:■?X=|x=|1: *)?([\d.,]+(?:(?:E|ᴇ|×10\^)[-⁻]?\d+)?)$/.exec(text)?.[1] ?? [],
  );
  // The last number on the screen is taken, and its exponent is put into the form that `Number`
  // reads: 4.7958×10^⁻8 becomes 4.7958E-8.
  const plain = numbers
    .at(-1)
    ?.replaceAll(",", "")
    .replace(/ᴇ|×10\^/, "E")
    .replace("⁻", "-");
  return isRefused || plain === undefined ? undefined : Number(plain);
}

describe.each(Object.entries(solvers))("%s", (_name, solve) => {
  test.each(lines(unsolvable))("%s has no solution", (equation) => {
    expect(shownRoot(solve(equation, "1"))).toBeUndefined();
  });

  // The tables can be joined directly because the second begins with a line break.
  test.each(rows(inUnits + delicate))("%s, from %s", (equation, guess, root) => {
    const found = shownRoot(solve(equation, guess));
    expect(found).toBeDefined();
    // The ratio makes the tolerance relative, so tiny and huge roots are judged alike: it allows a
    // deviation of less than 0.00005, which for 20000 is less than 1.
    expect(found! / Number(root)).toBeCloseTo(1, 4);
  });

  // In the last two rows the guess already solves the equation, so it has to come back unchanged.
  test.each(rows(exact))("%s, from %s, is exactly %s", (equation, guess, root) => {
    expect(shownRoot(solve(equation, guess))).toBe(Number(root));
  });
});
