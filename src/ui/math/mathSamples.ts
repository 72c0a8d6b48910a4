/*
 * Holds sample math in two forms: lines of plain text, and trees of MathNode put together with
 * small helpers. Both mix ordinary formulas with awkward ones.
 */
import type { MathNode } from "../../base/mathNode.ts";

/**
 * Some are edge cases for tokenizeMath: "unbalanced (1/2" has no closing bracket and yields no
 * slash token, and "√" has nothing to stand over.
 */
export const sampleTexts: readonly string[] = [
  "x² + 5x + 6",
  "(2 × 4) / (3 × 5)",
  "m = (y₂ − y₁) / (x₂ − x₁)",
  "2 1/3",
  "x^(n+1)",
  "√(a² + b²)",
  "sin(θ)/cos(θ)",
  "(√3/2, 1/2)",
  "f(x)/g(x)",
  "a_n = a_1 + (n − 1)d",
  "e^(−x²/2)",
  "1/2 + 1/3 = 5/6",
  "√2/2",
  "√(√2 + 1)",
  "x = (−b ± √(b² − 4ac)) / (2a)",
  "A = πr²",
  "V = 4/3 πr³",
  "[[1, 2], [3, 4]]",
  "2^(1/2)",
  "(a+b)^2 = a² + 2ab + b²",
  "x^(a/b)",
  "(x + 1)/(x − 1)",
  "3x/(2y)",
  "100 / 4 = 25",
  "((2+3)/(4+5))/7",
  "unbalanced (1/2",
  "√",
  "a ^ b",
  "20% of 0.20",
  "−5 + 3",
  "log_2(8) = 3",
  "x_1^2",
];

const row = (...c: MathNode[]): MathNode => ({ t: "row", c });
const frac = (n: MathNode, d: MathNode): MathNode => ({ t: "frac", n, d });
const sup = (b: MathNode, e: MathNode): MathNode => ({ t: "sup", b, e });
const sqrt = (c: MathNode): MathNode => ({ t: "sqrt", c });
/**
 * The same object stands in three of the trees, so a change to it would show in all three.
 */
const cursor: MathNode = { t: "cursor" };

/**
 * Bounds are a sub around a sup: Σ carries 10 above and x=1 below. Long numbers stay strings
 * because a JavaScript number would lose their last digits.
 */
export const sampleTrees: readonly MathNode[] = [
  frac("3", "4"),
  row("2", frac("1", "3")),
  row("sin(", frac("π", "4"), ")"),
  sup("x", frac("1", "2")),
  sup("2", row("3", "+", frac("1", "2"))),
  sqrt("2"),
  sqrt(row("1+", sqrt("2"))),
  { t: "root", i: "3", c: "27" },
  sqrt(frac("a", row(sup("b", "2")))),
  row({ t: "abs", c: "x−3" }, "=", frac("1", "2")),
  frac(row("−b ± ", sqrt(row(sup("b", "2"), "−4ac"))), "2a"),
  frac(frac("1", "2"), frac("3", "4")),
  row("3", cursor),
  row(frac(cursor, ""), "+", frac("", "5")),
  row("1.2345678901234567890123456789×", sup("10", "12"), "+9876543210123456789"),
  row({ t: "sub", b: "x", s: "1" }, "+", { t: "sub", b: "x", s: row("n", "+1") }),
  row({ t: "sub", b: sup("∫", "3"), s: "0" }, "(", sup("x", "2"), ")dx"),
  row({ t: "sub", b: sup("Σ", "10"), s: row("x=", "1") }, "(", sup("x", "2"), ")"),
  sqrt(""),
  row("ans÷", frac("7", "8"), "=", "0.", cursor),
];
