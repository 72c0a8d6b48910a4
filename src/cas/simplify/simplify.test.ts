/*
 * Runs the simplifier on written input and compares the displayed result. Most cases are tables
 * handed to check, which parses, simplifies and prints the left side of each row under the wanted
 * settings. The last tests work on built input instead: a long product, a numeric comparison of
 * values before and after, and deeply nested roots.
 */
import { expect, test } from "vitest";
import { toDisplayText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import { type Expr, flt } from "../tree/expr.ts";
import { type CasSettings, withSettings } from "../tree/settings.ts";
import { mapChildren } from "../tree/traversal.ts";
import { evalComplex, evalReal } from "../values/evaluate.ts";
import { autoSimplify } from "./autoSimplify.ts";

/**
 * Replaces a _dec call with the float that its argument evaluates to, and otherwise goes down into
 * the children. It must run before autoSimplify, so that rows such as 2x+0.5x are calculated with
 * floats.
 */
const withFloats = (x: Expr): Expr =>
  x.k === "fn" && x.f === "_dec" ? flt(evalReal(x.a[0]!)) : mapChildren(x, withFloats);

/** Each line: input ==> its simplified form, or the message of its failure. */
function check(table: string, settings: Partial<CasSettings> = {}): void {
  // A thrown failure becomes the text of the result, so a row can expect "Data type" just as it
  // expects a value.
  const simplified = (text: string): string => {
    try {
      // Parsing, simplifying and printing all happen inside withSettings, so the three steps see
      // the same settings.
      return withSettings(settings, () => toDisplayText(autoSimplify(withFloats(parse(text)))));
    } catch (failure) {
      return (failure as Error).message;
    }
  };
  const lines = table.trim().split("\n");
  // The rows are rebuilt from their left sides and compared as one array, so a single failure
  // shows all rows that differ. The text must match exactly, with one space on either side of the
  // arrow.
  const results = lines.map(
    (line) => `${line.split("==>")[0]!.trim()} ==> ${simplified(line.split("==>")[0]!)}`,
  );
  expect(results).toEqual(lines.map((line) => line.trim()));
}

// Besides the merging, the rows fix where it stops: sin² and cos² with unequal coefficients stay
// apart, a product of two symbolic sums isn't expanded, and logarithms to different symbolic bases
// aren't divided.
test("sums and products collect what is alike", () => {
  check(`
    2x+3x ==> 5·x
    x-x ==> 0
    2x+0.5x ==> 2.5·x
    3*sin(x)^2+3*cos(x)^2+y ==> y+3
    sin(x)^2+2*cos(x)^2 ==> 2·(cos(x))^2+(sin(x))^2
    x+∞ ==> ∞
    ∞-∞ ==> undef
    3-∞ ==> -∞
    0*∞ ==> undef
    x*x^(-1) ==> 1
    2(x+1) ==> 2·x+2
    (x+1)*(x+2) ==> (x+1)·(x+2)
    √2*√3*√6 ==> 6
    √12+√27 ==> 5·√3
    (1+√2)*(1-√2) ==> -1
    (2+i)*(3-i) ==> 7+i
    ln(8)/ln(2) ==> 3
    log(32)/log(2) ==> 5
    log(9,a)/log(3,b) ==> log(9,a)/log(3,b)
    log(0) ==> -∞
    {1,2}+3 ==> {4,5}
    {1,2}+{1,2,3} ==> Dimension mismatch
    "a"+1 ==> Data type
  `);
});

// Rows with huge powers and factorials check that these cancel without passing through a double:
// 2000!/1999! is 2000, though either factorial alone would overflow.
test("powers pull out what is whole and keep reduced surds", () => {
  check(`
    x^0 ==> 1
    0^0 ==> undef
    0^π ==> 0
    ∞^(-2) ==> 0
    12^(1/2) ==> 2·√3
    (1/2)^(1/2) ==> √2/2
    72^(1/3) ==> 2·3^(2/3)
    (1/8)^(2/3) ==> 1/4
    √(1000003*1000033) ==> √1000036000099
    √(x^2) ==> |x|
    (x^2)^(3/2) ==> |x|^3
    (√x)^2 ==> x
    (4x)^(1/2) ==> 2·√x
    (-8x)^(1/3) ==> -2·root(x,3)
    (-8)^(1/3) ==> -2
    (-4)^(1/2) ==> Non-real result
    (-8.)^(1/3) ==> -2.
    √(3+2*√2) ==> √2+1
    ∛(2+√5) ==> √5/2+1/2
    1/(1+√2) ==> √2-1
    (1+√2)^2 ==> 2·√2+3
    e^(2*ln(x)) ==> x^2
    e^(x+ln(y)) ==> y·e^x
    10^(log(7)) ==> 7
    2^(3*log(5,2)) ==> 125
    1.5*10^400/10^399 ==> 15
    2000!/1999! ==> 2000
    150.! ==> 5.71338E262
    200.! ==> 200.!
    5000!-5000! ==> 0
    2^20000/2^19999 ==> 2
    (2/3)^20000 ==> 2^20000/3^20000
    √(2^20000)/2^10000 ==> 1
    √(10^100)/10^50 ==> 1
    1.05^20000 ==> 1.05^20000
    (1+10^(-17))^(10^17) ==> 2.71828
    {x,y}^{2,3} ==> {x^2,y^3}
    [1,2;3,4]^(-1) ==> [[-2,1][3/2,-1/2]]
  `);
  // With complex results allowed, a root is the principal one: (-8)^(1/3) is 1+√3·i here, but -2
  // in the table above. √((x+i)^2) has to stay, because |x+i| would be a different value.
  check(
    `
    (-4)^(1/2) ==> 2·i
    (-8)^(1/3) ==> 1+√3·i
    √(2i) ==> 1+i
    i^i ==> e^(-π/2)
    e^(i*π/2) ==> i
    (1+i)^10 ==> 32·i
    1/(2+i) ==> 2/5-i/5
    √(π-8) ==> i·√(8-π)
    √(x^3) ==> √(x^3)
    √((x+i)^2) ==> √((x+i)^2)
    |x+i|^2 ==> |x+i|^2
    imag(√x) ==> imag(√x)
    imag(√(x^2+1)) ==> 0
  `,
    { complex: "rect" },
  );
});

// Some rows lie where a double decides wrongly. e^(π*√163) is less than 1e-12 below an integer, so
// its floor must end in 743 and not 744. The mod rows show the sign rule: mod(-7,3) is 2 while
// remain(-7,3) is -1, and a modulus of 0 returns the number itself.
test("the rules of the built-in functions", () => {
  check(`
    ln(1/8) ==> -ln(8)
    ln(-1) ==> Non-real result
    ln(-2.) ==> 0.693147+3.14159·i
    asin(2.) ==> Non-real result
    log(1000) ==> 3
    log(2,8) ==> 1/3
    log(10^400) ==> 400
    floor(log(1000!)) ==> 2567
    log(5) ==> log(5)
    |-2x| ==> 2·|x|
    |x^2+1| ==> x^2+1
    |1-√2| ==> √2-1
    |3+4i| ==> 5
    |e^i| ==> 1
    |floor(i)| ==> |floor(i)|
    real((x+i)^2) ==> x^2-1
    imag(1/(x+i)) ==> -1/(x^2+1)
    real(ln(i+x)) ==> real(ln(x+i))
    angle(1+i) ==> π/4
    sign(10^(-20)) ==> 1
    floor(-7/2) ==> -4
    floor(e^(π*√163)) ==> 262537412640768743
    ceiling(√2+√3-√(5+2*√6)) ==> 0
    round(-5/2) ==> -3
    round(1/3,2) ==> 0.33
    round(1.005,2) ==> 1.01
    fpart(-7/2) ==> -1/2
    (-1)! ==> undef
    ncr(x,2) ==> x·(x-1)/2
    npr(5,2) ==> 20
    gcd(1/2,1/3) ==> 1/6
    lcm(4,6) ==> 12
    mod(-7,{3,0}) ==> {2,-7}
    mod(2790^2753,3233) ==> 65
    mod(1-5*3^1000000,7) ==> 2
    mod(3^1000000/2,7) ==> mod(3^1000000/2,7)
    remain(-7,3) ==> -1
    max(1/3,√2/4) ==> √2/4
    max(2^20000,3^20000,∞-1) ==> ∞
    max(2^20000,3^20000) ==> 3^20000
    when(x<2,1,2) ==> when(x<2,1,2)
    piecewise(1,2<1,x,x>0,3,true,4) ==> piecewise(x,x>0,3)
  `);
});

// Inverse functions answer within their own range: 2 lies beyond π/2, so asin(sin(2)) is π-2,
// which has the same sine. A factor of 0 doesn't hide a failure, as the row with acos(√2) shows.
test("exact trigonometric values and moved angles", () => {
  check(`
    sin(7π/6) ==> -1/2
    sin(3π/10) ==> √5/4+1/4
    sin(π/120) ==> sin(π/120)
    tan(π/2) ==> undef
    cot(π/2) ==> 0
    tan(3π/8) ==> √2+1
    sin(25π/7) ==> sin(11·π/7)
    cos(x+π/2) ==> -sin(x)
    sin(x+5π/3) ==> sin(x-π/3)
    tan(x+5π/4) ==> tan(x+π/4)
    csc(-x) ==> -1/sin(x)
    asin(√5/4-1/4) ==> π/10
    atan(√2-1) ==> π/8
    asin(1/3) ==> sin⁻¹(1/3)
    asin(sin(2)) ==> π-2
    acos(cos(4)) ==> 2·π-4
    atan(tan(3)) ==> 3-π
    acos(cos(x)) ==> cos⁻¹(cos(x))
    asin(2) ==> Non-real result
    0*acos(√2) ==> Non-real result
  `);
  check("sin(30) ==> 1/2\nsin(x+90) ==> cos(x)\nangle(1+i) ==> 45\natan(1) ==> 45", { angle: "DEG" });
  check("asin(2) ==> π/2-i·ln(√3+2)\nasin(2.) ==> 1.5708-1.31696·i", { complex: "rect" });
});

// Multiplying by -2 turns < into >, but the unknown sign of a leaves the relation unmultiplied.
// x<x isn't decided, since only relations between constants are.
test("relations between constants are decided, and an inequality turns under a negative factor", () => {
  check(`
    2<3 ==> true
    √2+√3=√(5+2*√6) ==> true
    1+i=1+i ==> true
    1+i<2 ==> 1+i<2
    x<x ==> x<x
    {1,2}={1,3} ==> {true,false}
    (x=1)*2 ==> 2·x=2
    (x<1)*(-2) ==> -2·x>-2
    (x<1)*a ==> (x<1)·a
    not (not (x<2)) or x<2 ==> x<2
    x>1 and 2<1 ==> false
  `);
});

// Thirty factors of two radicals each, beginning with (√2+√3)*(√6+√7), could expand to 2^30 terms.
// The result must still be a product.
test("a product of sums of radicals doesn't double with every factor", () => {
  const sums = Array.from({ length: 30 }, (_, k) => `(√${4 * k + 2}+√${4 * k + 3})`);
  expect(autoSimplify(parse(sums.join("*"))).k).toBe("mul");
});

// Ten pieces in ordered pairs, three shapes and three points give 900 comparisons. The points lie
// on both sides of 1 and 3, so |x-1| and x-3 are met with either sign.
test("simplifying never changes the value", () => {
  const pieces = [
    "x",
    "(x-3)",
    "√(x+2)",
    "(2/3)",
    "√6",
    "sin(x)",
    "e^(x/2)",
    "|x-1|",
    "(x^2)^(1/3)",
    "ln(x+1)",
  ];
  for (const a of pieces) {
    for (const b of pieces) {
      for (const text of [`${a}*${b}-${b}/${a}`, `(${a}+${b})^2*${a}^(-3)`, `√(${a}^2*${b}^2)+${b}^3`]) {
        const tree = parse(text);
        const simple = autoSimplify(tree);
        for (const x of [0.37, 1.83, 5.21]) {
          const at = new Map([["x", x]]);
          // The quotient of the two values is compared with 1, which makes the tolerance relative
          // to their size.
          expect(evalComplex(simple, at).re / evalComplex(tree, at).re, `${text} at ${x}`).toBeCloseTo(1, 8);
        }
      }
    }
  }
});

// Three hundred nested roots around something without a sign must come back unchanged, and the
// sign question mustn't multiply from level to level.
test("a truth value has no sign, however many roots ask for it", () => {
  const nested = (inner: string): string => `${"√(".repeat(300)}${inner}${")".repeat(300)}`;
  for (const inner of ["false", "ln(true)", '"a"'])
    expect(toDisplayText(autoSimplify(parse(nested(inner))))).toBe(nested(inner));
});
