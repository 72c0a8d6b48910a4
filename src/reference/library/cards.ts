/*
 * Holds the algebra cards as plain data: what a card is called, which variables it offers, the
 * formulas to evaluate and, for some, a curve to draw. Small helpers fill in what the entries have
 * in common, so that each entry states only its own values. Formulas exist twice, as LaTeX to be
 * read and as an expression to be calculated, and a change to one must be made to the other as
 * well. The names in an expression must match the keys of the card's variables, including upper
 * and lower case.
 */
import type { LabKeyPart } from "../strings/labText.ts";
import { type CardDef, type CardId, formula, tex, type VariableDef, type VariableUnit } from "./item.ts";

/**
 * Takes the unit first and returns a maker for variables of that unit. The numbers then follow in
 * the order default, min, max: plain("b", -3, -100, 100) starts at −3, runs from −100 to 100 and
 * is labelled by the text card.var.b. The default should lie within its limits. Because the key
 * completes a text key, its type admits only letters that have such a text.
 */
const variable =
  (unit: VariableUnit) =>
  (key: LabKeyPart<"card.var.">, value: number, min: number, max: number): VariableDef => ({
    key,
    label: `card.var.${key}`,
    unit,
    default: value,
    min,
    max,
  });

/**
 * For values that may be fractions, such as a rate of 0.05 or a coefficient.
 */
const plain = variable("plain");
/**
 * For the number of terms in the two series, where n counts from 1. Exponents named n are plain,
 * since they may be negative.
 */
const count = variable("count");
/**
 * Shared by both interest cards, so that they start from the same 1000 and can be compared. The
 * mark isAmount is added to the plain variable, whose unit stays "plain".
 */
const principal: VariableDef = { ...plain("P", 1000, 1, 10000), isAmount: true };

/** Where the letter's usual name, "slope" for m, would be wrong. */
const letter = (key: string, value: number, min: number, max: number): VariableDef => ({
  key,
  unit: "plain",
  default: value,
  min,
  max,
});

/**
 * The id also forms the text keys: "vertex" leads to card.vertex.name and card.vertex.note, so a
 * new or renamed card needs both texts. Category, name and note are left out of the parameter's
 * type, so an entry can't set them itself.
 */
const card = (id: CardId, rest: Omit<CardDef, "id" | "category" | "name" | "note">): CardDef => ({
  id,
  category: "algebra",
  name: `card.${id}.name`,
  note: `card.${id}.note`,
  ...rest,
});

/**
 * The defaults give results that are easy to check: the quadratic has b² − 4ac = 9 + 16 = 25 and
 * so the roots 4 and −1, and the geometric series has 2·(1 − 729)/(1 − 3) = 728. Cards for a law
 * calculate both sides, as in 2³·2⁴ = 8·16 = 128 and 2⁷ = 128, so that the two can be seen to
 * agree. Bases and arguments of logarithms start at 0.01, which keeps zero and negative numbers
 * out. In a graph, x is the running coordinate: compound interest writes x where its formula has
 * t, and simple interest draws the whole amount, not the interest alone.
 */
export const CARDS: readonly CardDef[] = [
  card("quadratic", {
    icon: "x²",
    latex: tex`x = \dfrac{-b \pm \sqrt{b^2 - 4ac}}{2a}`,
    variables: [plain("a", 1, -20, 20), plain("b", -3, -100, 100), plain("c", -4, -100, 100)],
    graph: { src: "a*x^2+b*x+c", xmin: -10, xmax: 10 },
    formulas: [
      formula("x1", "root1", tex`x_1 = \dfrac{-b + \sqrt{b^2 - 4ac}}{2a}`, "(-b+sqrt(b^2-4*a*c))/(2*a)"),
      formula("x2", "root2", tex`x_2 = \dfrac{-b - \sqrt{b^2 - 4ac}}{2a}`, "(-b-sqrt(b^2-4*a*c))/(2*a)"),
    ],
  }),
  card("discriminant", {
    icon: "Δ",
    latex: tex`\Delta = b^2 - 4ac`,
    variables: [plain("a", 1, -20, 20), plain("b", 2, -100, 100), plain("c", 5, -100, 100)],
    graph: { src: "a*x^2+b*x+c", xmin: -10, xmax: 10 },
    formulas: [formula("disc", "discriminant", tex`\Delta = b^2 - 4ac`, "b^2-4*a*c")],
  }),
  card("slope", {
    icon: "m",
    latex: tex`m = \dfrac{y_2 - y_1}{x_2 - x_1}`,
    variables: [
      plain("x1", 1, -100, 100),
      plain("y1", 2, -100, 100),
      plain("x2", 5, -100, 100),
      plain("y2", 8, -100, 100),
    ],
    graph: { src: "y1+(y2-y1)/(x2-x1)*(x-x1)", xmin: -10, xmax: 10 },
    formulas: [formula("slope", "slope", tex`m = \dfrac{y_2 - y_1}{x_2 - x_1}`, "(y2-y1)/(x2-x1)")],
  }),
  card("slope-intercept", {
    icon: "mx",
    latex: tex`y = m x + b`,
    variables: [plain("m", 2, -10, 10), plain("b", 1, -10, 10), plain("x", 3, -10, 10)],
    graph: { src: "m*x+b", xmin: -10, xmax: 10 },
    formulas: [formula("y", "yValue", tex`y = m x + b`, "m*x+b")],
  }),
  card("point-slope", {
    icon: "y₁",
    latex: tex`y - y_1 = m (x - x_1)`,
    variables: [
      plain("m", 2, -10, 10),
      plain("x1", 1, -10, 10),
      plain("y1", 3, -10, 10),
      plain("x", 4, -10, 10),
    ],
    graph: { src: "m*(x-x1)+y1", xmin: -10, xmax: 10 },
    formulas: [
      formula("y", "yValue", tex`y = m (x - x_1) + y_1`, "m*(x-x1)+y1"),
      formula("yint", "yIntercept", tex`b = y_1 - m x_1`, "y1-m*x1"),
    ],
  }),
  card("standard-form", {
    icon: "Ax",
    latex: tex`A x + B y = C`,
    variables: [plain("A", 2, -10, 10), plain("B", 3, -10, 10), plain("C", 6, -30, 30)],
    graph: { src: "(C-A*x)/B", xmin: -10, xmax: 10 },
    formulas: [
      formula("slope", "slope", tex`m = -\dfrac{A}{B}`, "-A/B"),
      formula("xint", "xIntercept", tex`x\text{-int} = \dfrac{C}{A}`, "C/A"),
      formula("yint", "yIntercept", tex`y\text{-int} = \dfrac{C}{B}`, "C/B"),
    ],
  }),
  card("distance", {
    icon: "d",
    latex: tex`d = \sqrt{(x_2 - x_1)^2 + (y_2 - y_1)^2}`,
    variables: [
      plain("x1", 1, -100, 100),
      plain("y1", 2, -100, 100),
      plain("x2", 4, -100, 100),
      plain("y2", 6, -100, 100),
    ],
    formulas: [
      formula("d", "distance", tex`d = \sqrt{(x_2 - x_1)^2 + (y_2 - y_1)^2}`, "sqrt((x2-x1)^2+(y2-y1)^2)"),
    ],
  }),
  card("midpoint", {
    icon: "M",
    latex: tex`M = \left(\dfrac{x_1 + x_2}{2},\ \dfrac{y_1 + y_2}{2}\right)`,
    variables: [
      plain("x1", 1, -100, 100),
      plain("y1", 2, -100, 100),
      plain("x2", 5, -100, 100),
      plain("y2", 8, -100, 100),
    ],
    formulas: [
      formula("mx", "midX", tex`M_x = \dfrac{x_1 + x_2}{2}`, "(x1+x2)/2"),
      formula("my", "midY", tex`M_y = \dfrac{y_1 + y_2}{2}`, "(y1+y2)/2"),
    ],
  }),
  card("pythagorean", {
    icon: "c²",
    latex: tex`a^2 + b^2 = c^2`,
    variables: [plain("a", 3, 0.01, 100), plain("b", 4, 0.01, 100), plain("c", 5, 0.01, 100)],
    formulas: [
      formula("hyp", "hypotenuse", tex`c = \sqrt{a^2 + b^2}`, "sqrt(a^2+b^2)"),
      formula("leg", "leg", tex`a = \sqrt{c^2 - b^2}`, "sqrt(c^2-b^2)"),
    ],
  }),
  card("exp-product", {
    icon: "aᵐ·aⁿ",
    latex: tex`a^m \cdot a^n = a^{m+n}`,
    variables: [plain("a", 2, 0.01, 20), letter("m", 3, -10, 10), plain("n", 4, -10, 10)],
    formulas: [
      formula("lhs", "leftSide", tex`a^m \cdot a^n`, "a^m*a^n"),
      formula("rhs", "rightSide", tex`a^{m+n}`, "a^(m+n)"),
    ],
  }),
  card("exp-quotient", {
    icon: "aᵐ/aⁿ",
    latex: tex`\dfrac{a^m}{a^n} = a^{m-n}`,
    variables: [plain("a", 2, 0.01, 20), letter("m", 5, -10, 10), plain("n", 2, -10, 10)],
    formulas: [
      formula("lhs", "leftSide", tex`\dfrac{a^m}{a^n}`, "a^m/a^n"),
      formula("rhs", "rightSide", tex`a^{m-n}`, "a^(m-n)"),
    ],
  }),
  card("exp-power", {
    icon: "(aᵐ)ⁿ",
    latex: tex`(a^m)^n = a^{mn}`,
    variables: [plain("a", 2, 0.01, 20), letter("m", 3, -10, 10), plain("n", 2, -10, 10)],
    formulas: [
      formula("lhs", "leftSide", tex`(a^m)^n`, "(a^m)^n"),
      formula("rhs", "rightSide", tex`a^{mn}`, "a^(m*n)"),
    ],
  }),
  card("exp-zero", {
    icon: "a⁰",
    latex: tex`a^0 = 1\quad (a \neq 0)`,
    variables: [plain("a", 7, 0.01, 50)],
    formulas: [formula("r", "result", tex`a^0`, "a^0")],
  }),
  card("exp-negative", {
    icon: "a⁻ⁿ",
    latex: tex`a^{-n} = \dfrac{1}{a^n}`,
    variables: [plain("a", 2, 0.01, 20), plain("n", 3, -10, 10)],
    formulas: [
      formula("lhs", "leftSide", tex`a^{-n}`, "a^(-n)"),
      formula("rhs", "rightSide", tex`\dfrac{1}{a^n}`, "1/a^n"),
    ],
  }),
  card("log-product", {
    icon: "log xy",
    latex: tex`\log(xy) = \log x + \log y`,
    variables: [plain("x", 20, 0.01, 1000), plain("y", 5, 0.01, 1000)],
    formulas: [
      formula("lhs", "leftSide", tex`\log(xy)`, "log(x*y)"),
      formula("rhs", "rightSide", tex`\log x + \log y`, "log(x)+log(y)"),
    ],
  }),
  card("log-quotient", {
    icon: "log x/y",
    latex: tex`\log\dfrac{x}{y} = \log x - \log y`,
    variables: [plain("x", 200, 0.01, 1000), plain("y", 4, 0.01, 1000)],
    formulas: [
      formula("lhs", "leftSide", tex`\log\dfrac{x}{y}`, "log(x/y)"),
      formula("rhs", "rightSide", tex`\log x - \log y`, "log(x)-log(y)"),
    ],
  }),
  card("log-power", {
    icon: "log xᵖ",
    latex: tex`\log(x^p) = p \log x`,
    variables: [plain("x", 5, 0.01, 1000), plain("p", 3, -10, 10)],
    formulas: [
      formula("lhs", "leftSide", tex`\log(x^p)`, "log(x^p)"),
      formula("rhs", "rightSide", tex`p \log x`, "p*log(x)"),
    ],
  }),
  card("log-change-base", {
    icon: "logᵦ",
    latex: tex`\log_b x = \dfrac{\ln x}{\ln b}`,
    variables: [plain("x", 64, 0.01, 1000), plain("b", 2, 0.01, 100)],
    formulas: [
      formula("ln", "viaLn", tex`\dfrac{\ln x}{\ln b}`, "ln(x)/ln(b)"),
      formula("log", "viaLog", tex`\dfrac{\log x}{\log b}`, "log(x)/log(b)"),
    ],
  }),
  card("compound-interest", {
    icon: "A=P(1+r/n)",
    latex: tex`A = P\left(1 + \dfrac{r}{n}\right)^{nt}`,
    variables: [principal, plain("r", 0.05, 0, 1), plain("n", 12, 1, 365), plain("t", 10, 0, 50)],
    graph: { src: "P*(1+r/n)^(n*x)", xmin: 0, xmax: 30 },
    formulas: [
      formula("A", "finalAmount", tex`A = P\left(1 + \dfrac{r}{n}\right)^{nt}`, "P*(1+r/n)^(n*t)"),
      formula("I", "interestEarned", tex`I = A - P`, "P*(1+r/n)^(n*t)-P"),
    ],
  }),
  card("simple-interest", {
    icon: "I=Prt",
    latex: tex`I = P r t`,
    variables: [principal, plain("r", 0.05, 0, 1), plain("t", 3, 0, 50)],
    graph: { src: "P*(1+r*x)", xmin: 0, xmax: 30 },
    formulas: [
      formula("I", "interestEarned", tex`I = P r t`, "P*r*t"),
      formula("A", "finalAmount", tex`A = P(1 + r t)`, "P*(1+r*t)"),
    ],
  }),
  card("vertex", {
    icon: "V",
    latex: tex`h = -\dfrac{b}{2a},\quad k = c - \dfrac{b^2}{4a}`,
    variables: [plain("a", 1, -20, 20), plain("b", -4, -100, 100), plain("c", 3, -100, 100)],
    graph: { src: "a*x^2+b*x+c", xmin: -10, xmax: 10 },
    formulas: [
      formula("h", "vertexX", tex`h = -\dfrac{b}{2a}`, "-b/(2*a)"),
      formula("k", "vertexY", tex`k = c - \dfrac{b^2}{4a}`, "c-b^2/(4*a)"),
    ],
  }),
  card("arithmetic-series", {
    icon: "Σ",
    latex: tex`S_n = \dfrac{n}{2}\,\bigl(2a_1 + (n-1)d\bigr)`,
    variables: [plain("a1", 3, -100, 100), plain("d", 4, -50, 100), count("n", 10, 1, 100)],
    formulas: [
      formula("S", "seriesSum", tex`S_n = \dfrac{n}{2}\,\bigl(2a_1 + (n-1)d\bigr)`, "n/2*(2*a1+(n-1)*d)"),
      formula("an", "nthTerm", tex`a_n = a_1 + (n-1)d`, "a1+(n-1)*d"),
    ],
  }),
  card("geometric-series", {
    icon: "Σr",
    latex: tex`S_n = a_1\,\dfrac{1 - r^n}{1 - r}`,
    variables: [plain("a1", 2, -100, 100), plain("r", 3, -5, 5), count("n", 6, 1, 30)],
    formulas: [
      formula("S", "seriesSum", tex`S_n = a_1\,\dfrac{1 - r^n}{1 - r}`, "a1*(1-r^n)/(1-r)"),
      formula("an", "nthTerm", tex`a_n = a_1 r^{n-1}`, "a1*r^(n-1)"),
    ],
  }),
];
