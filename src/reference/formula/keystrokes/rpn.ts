import { FormulaDecimal } from "../formulaDecimal.ts";
import type { PostfixStep } from "../postfix.ts";
import type { BinarySign, FormulaFunction } from "../tokens.ts";

const stackLevels = 4;

const functionKeys: Readonly<Record<FormulaFunction, string>> = {
  sqrt: "√x",
  sin: "SIN",
  cos: "COS",
  tan: "TAN",
  asin: "g SIN⁻¹",
  acos: "g COS⁻¹",
  atan: "g TAN⁻¹",
  ln: "g LN",
  log: "g LOG",
  abs: "g ABS",
  exp: "eˣ",
};

const operatorKeys: Readonly<Record<BinarySign, string>> = {
  "+": "+",
  "-": "−",
  "*": "×",
  "/": "÷",
  "^": "yˣ",
};

/** The calculator ignores further digits, also where those before them are zeros. */
const typedDigits = 10;

const fits = (text: string): boolean => text.replace(".", "").length <= typedDigits;

/** A number that is too long for the display is typed with its power of ten. */
function numberKeys(text: string, isNegative: boolean): string[] {
  const sign = isNegative ? ["CHS"] : [];
  if (fits(text)) return [text, ...sign];
  const rounded = new FormulaDecimal(text).toSignificantDigits(typedDigits);
  if (fits(rounded.toFixed())) return [rounded.toFixed(), ...sign];
  const [mantissa, exponent] = rounded.toExponential().split("e") as [string, string];
  // Behind the power of ten, CHS would change the sign of the exponent.
  return [mantissa, ...sign, "EEX", exponent.slice(1), ...(exponent.startsWith("-") ? ["CHS"] : [])];
}

interface Depth {
  /** How much of the stack it takes to key left sides first, as people read. */
  readonly levels: number;
  /** How much it takes with each deeper side first. */
  readonly least: number;
}

type Operand = Depth &
  (
    | { readonly kind: "typed"; readonly text: string; readonly isNegative: boolean }
    | { readonly kind: "pi" }
    | { readonly kind: "changed"; readonly key: string; readonly of: Operand }
    | {
        readonly kind: "combined";
        readonly sign: BinarySign;
        readonly left: Operand;
        readonly right: Operand;
      }
  );

const flat: Depth = { levels: 1, least: 1 };

const typed = (text: string): Operand => ({ kind: "typed", text, isNegative: false, ...flat });

function change(key: string, of: Operand): Operand {
  if (key === "CHS" && of.kind === "typed") return { ...of, isNegative: !of.isNegative };
  return { kind: "changed", key, of, levels: of.levels, least: of.least };
}

function combine(left: Operand, sign: BinarySign, right: Operand): Operand {
  if (sign === "^" && right.kind === "typed" && right.text === "2" && !right.isNegative)
    return change("g x²", left);
  return {
    kind: "combined",
    sign,
    left,
    right,
    levels: Math.max(left.levels, right.levels + 1),
    least: left.least === right.least ? left.least + 1 : Math.max(left.least, right.least),
  };
}

/** The operands that are left at the end; more than one if the formula lacks an operator. */
function readOperands(steps: readonly PostfixStep[]): Operand[] {
  const stack: Operand[] = [];
  const take = (): Operand => {
    const operand = stack.pop();
    if (!operand) throw new Error("Missing operand");
    return operand;
  };
  for (const step of steps) {
    if (step.kind === "number") stack.push(typed(step.text));
    else if (step.kind === "variable") stack.push(typed(step.name));
    else if (step.kind === "pi") stack.push({ kind: "pi", ...flat });
    else if (step.kind === "negation") stack.push(change("CHS", take()));
    else if (step.kind === "function") stack.push(change(functionKeys[step.name], take()));
    else {
      const right = take();
      stack.push(combine(take(), step.sign, right));
    }
  }
  return stack;
}

export function rpnKeystrokes(steps: readonly PostfixStep[]): string[] {
  const keys: string[] = [];
  /** The calculator would add further digits to the number in its display. */
  let isTyping = false;

  const press = (key: string) => {
    keys.push(key);
    isTyping = false;
  };

  const write = (operand: Operand, room: number): void => {
    switch (operand.kind) {
      case "typed":
        if (isTyping) press("ENTER");
        keys.push(...numberKeys(operand.text, operand.isNegative));
        isTyping = true;
        break;
      case "pi":
        press("g π");
        break;
      case "changed":
        write(operand.of, room);
        press(operand.key);
        break;
      case "combined": {
        const { left, right, sign } = operand;
        // The stack would lose its lowest number.
        const deeperFirst = operand.levels > room && right.least > left.least;
        const [first, second] = deeperFirst ? [right, left] : [left, right];
        write(first, room);
        write(second, room - 1);
        if (deeperFirst && sign !== "+" && sign !== "*") press("x⇄y");
        press(operatorKeys[sign]);
      }
    }
  };

  for (const operand of readOperands(steps)) write(operand, stackLevels);
  return keys;
}
