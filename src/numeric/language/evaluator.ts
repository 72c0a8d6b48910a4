import { DecNum } from "../decimal.ts";
import { CalcError, limitNesting, raiseCalcError } from "../errors.ts";
import { checkTimeBudget, EVALUATION_MILLISECONDS, withTimeBudget } from "../timeBudget.ts";
import type { CalcValue, NumericValue, RealValue, ValueHint } from "../values.ts";
import {
  addDec,
  checkRange,
  DEC_ONE,
  DEC_ZERO,
  divDec,
  eInUse,
  listValue,
  matrixValue,
  mulDec,
  piInUse,
  realValue,
  roundValue,
  stringValue,
  stripHint,
  subDec,
  withAllDigits,
  withHint,
} from "../values.ts";
import type { CalcEnv, YFunction } from "./environment.ts";
import { MAX_LIST_LENGTH, MAX_MATRIX_SIZE } from "./environment.ts";
import { expectInteger, expectNumeric, expectReal } from "./expectations.ts";
import type {
  BinaryNode,
  CallNode,
  ConstantName,
  ConversionName,
  ConversionNode,
  ExprNode,
  IndexNode,
  ListNode,
  MatrixNode,
  SequenceNode,
  YReferenceNode,
} from "./nodes.ts";
import { binary, negate, postfix } from "./operators.ts";
import { parseInEnv } from "./parser.ts";
import { storeValue } from "./stores.ts";
import { expectYFunction, independentVariable, parsedBody } from "./yFunctions.ts";

const MAX_Y_NESTING = 48;
const ZERO: RealValue = { k: "real", v: DEC_ZERO };

const IMAGINARY_UNIT: NumericValue = { k: "cplx", re: DEC_ZERO, im: DEC_ONE };

const CONSTANTS: Record<ConstantName, () => NumericValue> = {
  π: () => realValue(piInUse()),
  e: () => realValue(eInUse()),
  i: () => IMAGINARY_UNIT,
};

const CONVERSIONS: Record<ConversionName, { hint: ValueHint; kinds: readonly CalcValue["k"][] }> = {
  Frac: { hint: "frac", kinds: ["real", "cplx", "list", "mat"] },
  Dec: { hint: "dec", kinds: ["real", "cplx", "list", "mat"] },
  DMS: { hint: "dms", kinds: ["real", "list"] },
  Rect: { hint: "rect", kinds: ["real", "cplx", "list"] },
  Polar: { hint: "polar", kinds: ["real", "cplx", "list"] },
};

/** Reading a number's digits costs as much as adding two numbers, and a graph or a program reads it often. */
const literals = new Map<string, RealValue>();
const MAX_LITERALS = 1000;

function literalValue(text: string): RealValue {
  let literal = literals.get(text);
  if (!literal) {
    if (literals.size >= MAX_LITERALS) literals.clear();
    literal = realValue(new DecNum(text));
    literals.set(text, literal);
  }
  // Each time: a search for a root goes beyond the calculator's range, and what follows it doesn't.
  const inRange = checkRange(literal.v);
  return inRange === literal.v ? literal : realValue(inRange);
}

function expectDefined<Value>(value: Value | undefined): Value {
  return value === undefined ? raiseCalcError("UNDEFINED") : value;
}

function expectWithinLimits(value: CalcValue): CalcValue {
  const tooLarge =
    (value.k === "list" && value.v.length > MAX_LIST_LENGTH) ||
    (value.k === "mat" && (value.v.length > MAX_MATRIX_SIZE || (value.v[0]?.length ?? 0) > MAX_MATRIX_SIZE));
  return tooLarge ? raiseCalcError("INVALID DIM") : value;
}

/** One evaluation. Functions receive it to evaluate their arguments and to bind variables. */
export class Evaluator {
  readonly env: CalcEnv;
  /** How many Y-functions are being evaluated inside each other. */
  depth = 0;

  /** Makes of a result what is handed out and stored. */
  readonly settle: (value: CalcValue) => CalcValue;

  constructor(env: CalcEnv, settle: (value: CalcValue) => CalcValue = roundValue) {
    this.env = env;
    this.settle = settle;
  }

  /** The value of a node. An error keeps the place of the innermost node that failed. */
  ev(node: ExprNode): CalcValue {
    try {
      return this.ev0(node);
    } catch (thrown) {
      if (thrown instanceof CalcError) thrown.pos ??= node.pos;
      throw thrown;
    }
  }

  private ev0(node: ExprNode): CalcValue {
    switch (node.t) {
      case "num":
        return literalValue(node.v);
      case "var":
        return this.env.vars[node.name] ?? ZERO;
      case "bin":
        return this.binaryValue(node);
      case "neg":
        return negate(this.ev(node.a));
      case "post":
        return postfix(node.op, this.ev(node.a), this.env);
      case "call":
        return this.callValue(node);
      case "const":
        return CONSTANTS[node.name]();
      case "ans":
        return this.env.ans;
      case "str":
        return stringValue(node.v);
      case "listref":
        return listValue([...expectDefined(this.env.lists[node.name])]);
      case "matref":
        return matrixValue(expectDefined(this.env.mats[node.name]).map((row) => [...row]));
      case "strref":
        return stringValue(expectDefined(this.env.strs[node.name]));
      case "yref":
        return this.callY(node);
      case "index":
        return this.element(node);
      case "list":
        return this.listLiteral(node);
      case "matlit":
        return this.matrixLiteral(node);
      case "conv":
        return this.conversion(node);
      case "store":
        return storeValue(this, this.ev(node.a), node.target);
      case "seq":
        return this.sequence(node);
    }
  }

  private binaryValue({ op, a, b }: BinaryNode): CalcValue {
    const left = this.ev(a);
    const right = this.ev(b);
    // Nearly every operation is one of these four on two real numbers.
    if (left.k === "real" && right.k === "real") {
      if (op === "*") return { k: "real", v: mulDec(left.v, right.v) };
      if (op === "+") return { k: "real", v: addDec(left.v, right.v) };
      if (op === "-") return { k: "real", v: subDec(left.v, right.v) };
      if (op === "/") return { k: "real", v: divDec(left.v, right.v) };
    }
    return expectWithinLimits(binary(op, left, right, this.env));
  }

  private callValue(node: CallNode): CalcValue {
    const { name, args } = node;
    const spec = expectDefined(this.env.functions.getFunction(name));
    if (args.length < spec.min || args.length > spec.max) return raiseCalcError("ARGUMENT");
    const result = spec.lazy
      ? spec.impl(args, this, node)
      : spec.impl(
          args.map((argument) => this.ev(argument)),
          this,
          node,
        );
    return expectWithinLimits(result);
  }

  private element({ target, args }: IndexNode): CalcValue {
    const indices = args.map((argument) => expectInteger(this.ev(argument)));
    const [first = 0, second = 0] = indices;
    if (target.t === "listref") {
      const items = expectDefined(this.env.lists[target.name]);
      if (indices.length !== 1) return raiseCalcError("ARGUMENT");
      return items[first - 1] ?? raiseCalcError("INVALID DIM");
    }
    const rows = expectDefined(this.env.mats[target.name]);
    if (indices.length !== 2) return raiseCalcError("ARGUMENT");
    return realValue(rows[first - 1]?.[second - 1] ?? raiseCalcError("INVALID DIM"));
  }

  private listLiteral({ items }: ListNode): CalcValue {
    if (items.length > MAX_LIST_LENGTH) return raiseCalcError("INVALID DIM");
    return listValue(items.map((item) => stripHint(expectNumeric(this.ev(item)))));
  }

  private matrixLiteral({ rows }: MatrixNode): CalcValue {
    const columns = rows[0]?.length ?? 0;
    const isRagged = rows.some((row) => row.length !== columns);
    if (isRagged || rows.length > MAX_MATRIX_SIZE || columns > MAX_MATRIX_SIZE) {
      return raiseCalcError("INVALID DIM");
    }
    return matrixValue(rows.map((row) => row.map((entry) => expectReal(this.ev(entry)))));
  }

  private conversion({ to, a }: ConversionNode): CalcValue {
    const value = this.ev(a);
    const { hint, kinds } = CONVERSIONS[to];
    return kinds.includes(value.k) ? withHint(value, hint) : raiseCalcError("DATA TYPE");
  }

  private sequence({ items }: SequenceNode): CalcValue {
    let last: CalcValue = ZERO;
    for (const item of items) {
      last = this.settle(this.ev(item));
      if (last.k !== "done") this.env.ans = last;
    }
    return last;
  }

  private callY({ name, arg }: YReferenceNode): CalcValue {
    // Functions that call each other twice or more can ask for hours of work without binding a variable.
    checkTimeBudget();
    const definition = expectYFunction(this.env, name);
    const input = arg && this.ev(arg);
    if (this.depth >= MAX_Y_NESTING) return raiseCalcError("INVALID");
    this.depth++;
    try {
      const body = () => this.evY(definition);
      return input ? this.withVar(independentVariable(name, definition), input, body) : body();
    } finally {
      this.depth--;
    }
  }

  /** An error in the function's text has no place in the line that calls it, so the call's place is shown. */
  private evY(definition: YFunction): CalcValue {
    try {
      return this.ev(parsedBody(definition, this.env));
    } catch (thrown) {
      if (thrown instanceof CalcError) thrown.pos = undefined;
      throw thrown;
    }
  }

  /** Runs an action with a variable bound to a value, and gives the variable its old value back. */
  withVar<Result>(name: string, value: CalcValue, action: () => Result): Result {
    // Sums and sequences come through here for every term, so none can run on for hours.
    checkTimeBudget();
    const { vars } = this.env;
    const before = vars[name];
    // A list may be bound too: Y1(L1) evaluates the function at every item. It never outlives the action.
    vars[name] = value as NumericValue;
    try {
      return action();
    } finally {
      if (before) vars[name] = before;
      else delete vars[name];
    }
  }
}

/** The value of a tree with all its 32 digits. */
export function evalTree(node: ExprNode, env: CalcEnv, settle?: Evaluator["settle"]): CalcValue {
  return limitNesting(() => new Evaluator(env, settle).ev(node));
}

export interface EvaluationOptions {
  /** False leaves `env.ans` as it was, also after several statements. */
  readonly setAns?: boolean | undefined;
  /** For models that show 1/3 as a fraction: what they hand out and store is 1/3 in all 32 digits. */
  readonly allDigits?: boolean | undefined;
}

/** Evaluates an entry line: the result has the 14 digits that are shown and stored, and becomes Ans. */
export function evaluateSource(text: string, env: CalcEnv, options: EvaluationOptions = {}): CalcValue {
  const tree = parseInEnv(text, env);
  // A sequence rounds what its statements give, keeps it as Ans, and has a place for what overflows by that.
  const line: ExprNode = tree.t === "seq" ? tree : { t: "seq", items: [tree], pos: tree.pos };
  const before = env.ans;
  try {
    return withTimeBudget(EVALUATION_MILLISECONDS, () =>
      evalTree(line, env, options.allDigits ? withAllDigits : undefined),
    );
  } finally {
    if (options.setAns === false) env.ans = before;
  }
}
