/*
 * Holds the parser to its grammar through tables of lines. Accepted lines go through parseLine,
 * and infix flattens the resulting tree into a fully bracketed string that is compared with the
 * expected one. Refused lines must throw a GraphParseError with the right key and variables. Both
 * tables pass the same set of function names, while the last test gives raw lines to
 * userFunctionSignatures, the step that finds such names.
 */
import { expect, test } from "vitest";
import { type GraphNode, GraphParseError, parseLine, userFunctionSignatures } from "./index.ts";

/**
 * Operators, signs and factorials each get their own parentheses, so precedence and associativity
 * show in the string: 2^3^2 prints as (2^(3^2)), and -2^2 as (-(2^2)). Relations get none, which
 * keeps 1<x≤3 a flat chain.
 */
const infix = (node: GraphNode): string => {
  // Joins without a blank after the comma, so expected strings must have none either. An empty
  // list prints as nothing between its brackets.
  const list = (nodes: readonly GraphNode[]) => nodes.map(infix).join(",");
  // There is no default branch: under strict null checks, a node kind without a case is a type
  // error here rather than an "undefined" in the string.
  switch (node.k) {
    case "num":
      return String(node.v);
    case "const":
    case "id":
      return node.name;
    case "neg":
      return `(-${infix(node.a)})`;
    case "fact":
      return `(${infix(node.a)}!)`;
    case "member":
      return `${infix(node.a)}.${node.prop}`;
    case "bin":
      return `(${infix(node.a)}${node.op}${infix(node.b)})`;
    case "call":
      return `${node.name}${node.base ? `_${infix(node.base)}` : ""}(${list(node.args)})`;
    case "prime":
      return `${node.name}${"'".repeat(node.order)}(${list(node.args)})`;
    case "deriv":
      return `d/d${node.v}(${infix(node.a)})`;
    case "point":
      return `(${infix(node.a)},${infix(node.b)})`;
    case "list":
      return `[${list(node.items)}]`;
    case "range":
      return `[${infix(node.start)}${node.second ? `,${infix(node.second)}` : ""}...${infix(node.end)}]`;
    case "index":
      return `${infix(node.a)}<${infix(node.i)}>`;
    case "piece": {
      const cases = node.cases.map(({ cond, val }) => (val ? `${infix(cond)}:${infix(val)}` : infix(cond)));
      return `{${[...cases, ...(node.other ? [infix(node.other)] : [])].join(",")}}`;
    }
    case "rel":
      return node.terms.map((term, i) => infix(term) + (node.ops[i] ?? "")).join("");
    case "comp":
      return `[${infix(node.body)} for ${node.binds.map(({ v, list }) => `${v}=${infix(list)}`)}]`;
    case "loop":
      return `${node.op}(${infix(node.body)},${node.v},${infix(node.lo)},${infix(node.hi)})`;
  }
};

/**
 * Names are spelled as the tokenizer gives them, with a subscript but no braces. The letter h is
 * left out because rows below depend on it: h(x+1) has to be a product, and h'(2) has to be
 * refused.
 */
const userFns = new Set(["f", "g_1"]);

test.each([
  ["1/2x", "((1/2)*x)"],
  ["2^3^2", "(2^(3^2))"],
  ["-2^2", "(-(2^2))"],
  ["2^-3x", "((2^(-3))*x)"],
  ["2^x!", "(2^(x!))"],
  ["x^{2}!", "((x^2)!)"],
  ["1e5", "((1*e)*5)"],
  ["6.02E23x + 1.5ᴇ⁻7", "((6.02e+23*x)+1.5e-7)"],
  ["2E3.5 + [1E2...3E2]", "(((2*E)*3.5)+[100...300])"],
  ["⁻5⁻2 - x²⁻3", "(((-5)*(-2))-((x^2)*(-3)))"],
  ["sin⁻¹(x) + x⁻¹² + x²y", "((arcsin(x)+(x^(-12)))+((x^2)*y))"],
  ["³√8 + x³√8", "(cbrt(8)+((x^3)*sqrt(8)))"],
  ["y(x)=2x", "y=(2*x)"],
  ["r(theta)=2", "r=2"],
  ["y(x+1)=3", "(y*(x+1))=3"],
  ["2=y(x)", "2=(y*x)"],
  ["2.x + .5", "((2*x)+0.5)"],
  ["a_1b + x_{12}", "(a_1b+x_12)"],
  ["5 − 2·3 ÷ x²", "(5-((2*3)/(x^2)))"],
  ["5 – 2⋅3", "(5-(2*3))"],
  ["（ｘ+1）²－２x", "(((x+1)^2)-(2*x))"],
  ["١٬٢٥٠xˆ2。", "(1250*(x^2))"],
  ["٣x + ۴ − ५", "(((3*x)+4)-5)"],
  ["f’(𝑥) + f´(ℎ)", "(f'(x)+f'(h))"],
  ["2xsın(x) + SİN(x)", "(((2*x)*sin(x))+sin(x))"],
  ["x₀ + a₁₂ + log₂(8)", "((x_0+a_12)+log_2(8))"],
  ["½x + 2¾x² + 12 000½", "((((1/2)*x)+((2+(3/4))*(x^2)))+(12000+(1/2)))"],
  ["x^2 ½ + x^2½", "(((x^2)*(1/2))+(x^(2+(1/2))))"],
  ["12 000.5x + 1 000E3", "((12000.5*x)+1000000)"],
  ["1 000 2 000 + x^2 345", "((1000*2000)+((x^2)*345))"],
  ["[12 000, 1 500] + [100 200]", "([12000,1500]+[(100*200)])"],
  ["[1 000...5 000]", "[1000...5000]"],
  ["sinx", "sin(x)"],
  ["pix", "(π*x)"],
  ["theta_1 + asinh 2", "(θ_1+arcsinh(2))"],
  ["sin 2x cos x", "(sin((2*x))*cos(x))"],
  ["sin x {x > 0}", "(sin(x)*{x>0})"],
  ["sin^2 x", "(sin(x)^2)"],
  ["sin²(x) + 1", "((sin(x)^2)+1)"],
  ["sin^-1 x + arcsin^{-1}(x)", "(arcsin(x)+sin(x))"],
  ["log_2^2 8", "(log_2(8)^2)"],
  ["log_b(x)", "log_b(x)"],
  ["√2x", "(sqrt(2)*x)"],
  ["7 mod (3)", "mod(7,3)"],
  ["7 mod(3, 2)", "(7*mod(3,2))"],
  ["|x||y|", "(abs(x)*abs(y))"],
  ["|2(|x|-1)|", "abs((2*(abs(x)-1)))"],
  ["f(x+1) f''(2)", "(f((x+1))*f''(2))"],
  ["h(x+1)", "(h*(x+1))"],
  ["d/dx x^2 + 1", "(d/dx((x^2))+1)"],
  ["(1, 2).x", "(1,2).x"],
  ["[1...10]", "[1...10]"],
  ["[1, 3 ... 11][2]", "[1,3...11]<2>"],
  ["sort(L)[1]", "(sort(L)*[1])"],
  ["L[L > 3]", "L<L>3>"],
  ["[n^2 for n = [1...5]]", "[(n^2) for n=[1...5]]"],
  ["1 < x <= 3", "1<x≤3"],
  ["{x < 0: -x, x > 5, x}", "{x<0:(-x),x>5,x}"],
  ["sum(n^2, n, 1, 10) + sum([1, 2])", "(sum((n^2),n,1,10)+total([1,2]))"],
  [String.raw`\frac12x + \frac{1}{\sqrt[3]{x}}`, "(((1/2)*x)+(1/nthroot(x,3)))"],
  [String.raw`\frac{d}{d\theta}\theta^2`, "d/dθ((θ^2))"],
  [String.raw`\left|x\right| \cdot \sin^{-1}(\alpha_1)`, "(abs(x)*arcsin(α_1))"],
  [String.raw`\sum_{n=1}^{10} n\,x + 1`, "(sum((n*x),n,1,10)+1)"],
  [String.raw`\int_0^{\pi} \frac{x}{2}\,dx`, "int((x/2),x,0,π)"],
  ["∑_{n=1}^3 n", "sum(n,n,1,3)"],
  [String.raw`6\times {10}^{-12} + \frac{1}{{x}^{2}}`, "((6*(10^(-12)))+(1/(x^2)))"],
  [String.raw`\cos {(x)}^{2} + {log}_{2}(8)`, "((cos(x)^2)+log_2(8))"],
  [String.raw`{\displaystyle y={\frac {1}{2}}e^{-{\frac {x}{2}}}}`, "y=((1/2)*(e^(-(x/2))))"],
  [String.raw`\[ f(x) = 2x \]`, "f(x)=(2*x)"],
  ["$x**2$", "(x^2)"],
  [String.raw`y = \left\{x > 0: 1\right\}`, "y={x>0:1}"],
])("%s is read as %s", (text, tree) => {
  // Numbers are compared as JavaScript prints them, so 1 000E3 is expected as 1000000 and 6.02E23
  // as 6.02e+23.
  expect(infix(parseLine(text, { userFns }))).toBe(tree);
});

// Each row has a line, the key without its grapher.err. prefix and, where the message has any, its
// variables. Some rows are about size: 400 nines overflow to Infinity and are refused as a number,
// and 1999 open parentheses must end in an ordinary parse error. An integral without its dx stays
// unconverted, so the underscore of its limits is the character reported.
test.each([
  ["  ", "empty"],
  ["2 # 3", "char", { c: "#" }],
  [String.raw`\int_0^1 x^2`, "char", { c: "_" }],
  [String.raw`\int_0^1`.repeat(40), "char", { c: "_" }],
  ["1.234.567", "number"],
  ["2x + 1.5.2", "number"],
  ["a_", "subscript"],
  ["a_{1", "brace"],
  ["(1", "paren"],
  ["[1", "bracket"],
  ["{x > 1", "brace"],
  ["y =", "incomplete"],
  ["2^", "incomplete"],
  ["(1]", "expected", { what: ")" }],
  ["[1...5, 7]", "expected", { what: "]" }],
  ["2 * / 3", "unexpected", { what: "/" }],
  ["2)", "parenExtra"],
  ["|x", "abs"],
  ["9".repeat(400), "number"],
  ["1 < x > 0", "chain"],
  ["x = y = 1", "chain"],
  ["= 3", "relStart", { what: "=" }],
  ["d/dx(1, 2)", "comma"],
  ["(1, 2, 3)", "point3"],
  ["()", "emptyParen"],
  ["{}", "emptyBrace"],
  ["{-x, x > 0}", "condition"],
  ["{x > 0: 1, 2, 3}", "otherwiseLast"],
  ["[1, 2, 3...10]", "range"],
  ["[a, b for n = L]", "for"],
  ["sqrt", "noArgs", { name: "sqrt" }],
  ["mean 3", "callParen", { name: "mean" }],
  ["ln^-1 x", "fnPower", { name: "ln" }],
  ["sin^(2) x", "fnPower", { name: "sin" }],
  ["sum(n, n)", "loopArgs", { name: "sum" }],
  ["int(x, 2, 0, 1)", "loopVar", { name: "int" }],
  ["h'(2)", "primeFn", { name: "h" }],
  ["(".repeat(1999), "generic"],
  ["}^{(", "unexpected", { what: "}" }],
])("%.20s is refused as %s", (text, key, vars?: object) => {
  // Wrapped in a function because toThrow has to make the call itself. Both expectations below
  // call it, so the line is parsed twice and must fail alike each time.
  const read = () => parseLine(text, { userFns });
  // The class is checked separately, since the next expectation would accept any thrown object
  // with a matching key and vars.
  expect(read).toThrow(GraphParseError);
  // A row without variables expects an empty object, so a variable that turns up unannounced fails
  // the test too.
  expect(read).toThrow(expect.objectContaining({ key: `grapher.err.${key}`, vars: vars ?? {} }));
});

// Three of these lines count as definitions. The others fail for different reasons: x is a
// reserved name, 2 is no parameter name, a occurs twice, and == and <= do not define anything.
test("functions are found before their lines are read", () => {
  const lines = [
    "f(x) = x^2",
    " g_{1}(a, theta) = a",
    String.raw`p\left(x\right)=x^{2}`,
    "x(t) = 2",
    "f(2) = 3",
    "h(a, a) = a",
    "h(x) == 2",
    "h(x) <= 2",
  ];
  // A Map is spread in insertion order, so the order of the lines is tested as well. That f keeps
  // its parameter x shows that the later f(2) = 3 did not replace it.
  expect([...userFunctionSignatures(lines)]).toEqual([
    ["f", ["x"]],
    ["g_1", ["a", "θ"]],
    ["p", ["x"]],
  ]);
});
