/*
 * Checks the value42 functions through their index, largely with tables that pair a computation or
 * a number with the text expected for it. Short builders make operands from text, and shown turns
 * a value, a bare number or a Value42Error into one string, so that results and failures are
 * compared alike. The later tests cover systems too large for exact fractions, display formats,
 * polar form, 36-bit base numbers and the way through saved records.
 */
import { expect, test } from "vitest";
import { DecNum } from "../../numeric/index.ts";
import type { Value42, Value42Context, Value42Display } from "./index.ts";
import * as value42 from "./index.ts";

const all: Value42Display = { mode: "all", n: 0 };
/**
 * v42Real does not round, so an operand can carry more than 12 digits into a function; v42Complex
 * rounds both parts.
 */
const real = (text: string): Value42 => value42.v42Real(new DecNum(text));
const complex = (re: string, im: string): Value42 => value42.v42Complex(new DecNum(re), new DecNum(im));
/**
 * The column count follows from the entries: six of them in 2 rows make a 2×3 matrix.
 */
const matrix = (rows: number, text: string): Value42 & { t: "m" } => {
  const entries = text.split(/\s+/).map((entry) => new DecNum(entry));
  return value42.v42Matrix(rows, entries.length / rows, entries);
};
const text = (s: string): Value42 => ({ t: "s", s });
const degrees: Value42Context = { angle: "DEG", cpxres: true };
/**
 * Differs from degrees only in refusing complex results, so √−4 raises "Invalid Data" here instead
 * of giving 0 i2.
 */
const realOnly: Value42Context = { angle: "DEG", cpxres: false };
const radians: Value42Context = { angle: "RAD", cpxres: true };

/** The digits without grouping, matrices entry by entry, failures by their message. */
function shown(compute: () => Value42 | DecNum): string {
  try {
    const result = compute();
    // A bare DecNum has no t and is printed by toString, which is why 253! is expected as e+499
    // while formatted values show E-200.
    if (!("t" in result)) return result.toString();
    if (result.t === "m") return `${result.r}x${result.c}: ${result.d.join(" ")}`;
    return value42.v42Format(result, all, false, "DEG").replaceAll(",", "");
  } catch (thrown) {
    // Any other error is thrown on and fails the test, so a fault in the code can't pass for an
    // expected message.
    if (thrown instanceof value42.Value42Error) return thrown.message;
    throw thrown;
  }
}

const z = complex("1.5", "-.5");
const half = real(".5");
/**
 * The first and third rows add up to twice the second, so the determinant is 0.
 */
const singular = matrix(3, "1 2 3 4 5 6 7 8 9");

// Several rows sit right at a limit. 9.9999999999996e499 rounds to 1e500 at 12 digits, one power
// too high, and 1e-300 · 1e-200 falls below 1e-499 and becomes 0. The entries of matrix^60 are
// Fibonacci numbers; the first, 2504730781961, has 13 digits and so ends in 60 after rounding.
// Complex operands give radians even with the degrees context, as atan 2i shows with
// 1.57079632679. In the determinant after a swap, the 0 in the top left corner forces an exchange
// of rows: −(2 · 3 · 1) = −6.
test.each<[string, () => Value42 | DecNum, string]>([
  ["1 ÷ 3", () => value42.v42Div(real("1"), real("3")), "0.333333333333"],
  ["1 ÷ 0", () => value42.v42Div(real("1"), real("0")), "Divide by 0"],
  ["rounding up out of range", () => value42.v42Mul(real("9.9999999999996e499"), real("1")), "Out of Range"],
  ["underflow", () => value42.v42Mul(real("1e-300"), real("1e-200")), "0"],
  ["complex quotient", () => value42.v42Div(complex("1", "2"), complex("3", "-4")), "-0.2 i0.4"],
  ["text in a sum", () => value42.v42Add(real("1"), text("A")), "Alpha Data Is Invalid"],
  ["matrix and complex", () => value42.v42Add(singular, z), "Invalid Type"],
  ["number ÷ matrix", () => value42.v42Div(real("2"), matrix(2, "0 1 2 0")), "2x2: 0 1 2 0"],
  ["√−4", () => value42.v42Sqrt(real("-4"), degrees), "0 i2"],
  ["√−4, real only", () => value42.v42Sqrt(real("-4"), realOnly), "Invalid Data"],

  ["0^0", () => value42.v42Pow(real("0"), real("0"), degrees), "Invalid Data"],
  ["0^2", () => value42.v42Pow(real("0"), real("2"), degrees), "0"],
  ["(−8)^(1/3)", () => value42.v42Pow(real("-8"), real(".33333333333333333"), degrees), "1 i1.73205080757"],
  ["(1+i)^4", () => value42.v42Pow(complex("1", "1"), real("4"), degrees), "-4 i0"],
  ["z^(2+i)", () => value42.v42Pow(z, complex("2", "1"), degrees), "3.38977529429 -i0.635610212454"],
  ["10^500.5", () => value42.v42Pow(real("10"), real("500.5"), degrees), "Out of Range"],
  [
    "matrix^60",
    () => value42.v42Pow(matrix(2, "1 1 1 0"), real("60"), degrees),
    "2x2: 2504730781960 1548008755920 1548008755920 956722026041",
  ],

  ["sin 180°", () => value42.v42Sin(real("180"), degrees), "0"],
  ["tan 90°", () => value42.v42Tan(real("90"), degrees), "Invalid Data"],
  ["sin of a tiny angle", () => value42.v42Sin(real("1e-200"), radians), "1.E-200"],
  ["atan of a tiny number", () => value42.v42Atan(real("1e-200"), radians), "1.E-200"],
  ["sin z", () => value42.v42Sin(z, degrees), "1.12480124706 -i0.0368608237128"],
  ["cos z", () => value42.v42Cos(z, degrees), "0.0797651053065 i0.519789954773"],
  ["tan z", () => value42.v42Tan(z, degrees), "0.255149221814 -i2.12479912774"],
  ["asin z", () => value42.v42Asin(z, degrees), "1.17115725946 -i1.06931104316"],
  ["acos z", () => value42.v42Acos(z, degrees), "0.399639067337 i1.06931104316"],
  ["atan z", () => value42.v42Atan(z, degrees), "1.0172219679 -i0.146946666226"],
  ["atan i", () => value42.v42Atan(complex("0", "1"), degrees), "Invalid Data"],
  ["atan 2i", () => value42.v42Atan(complex("0", "2"), degrees), "1.57079632679 i0.549306144334"],
  ["sinh z", () => value42.v42Sinh(z), "1.86861851918 -i1.12780524681"],
  ["cosh z", () => value42.v42Cosh(z), "2.06443365676 -i1.0208309496"],
  ["tanh z", () => value42.v42Tanh(z), "0.944372986423 -i0.079324454804"],
  ["asinh z", () => value42.v42Asinh(z), "1.22645687125 -i0.273487290142"],
  ["acosh z", () => value42.v42Acosh(z, degrees), "1.06931104316 -i0.399639067337"],
  ["acosh .5", () => value42.v42Acosh(half, degrees), "0 i1.0471975512"],
  ["atanh z", () => value42.v42Atanh(z, degrees), "0.641237339365 -i1.27679502502"],
  ["atanh 1", () => value42.v42Atanh(real("1"), degrees), "Invalid Data"],
  ["atanh of a huge number", () => value42.v42Atanh(complex("0", "1e10"), degrees), "0 i1.57079632669"],
  ["ln −1", () => value42.v42Ln(real("-1"), degrees), "0 i3.14159265359"],
  ["log z", () => value42.v42Log(z, degrees), "0.198970004336 -i0.139734490324"],
  ["log of a matrix", () => value42.v42Log(matrix(1, "10 100 1000"), degrees), "1x3: 1 2 3"],
  ["log of a matrix, complex", () => value42.v42Log(matrix(1, "10 -100"), degrees), "Invalid Type"],
  ["10^z", () => value42.v42Alog(z), "12.8801880772 -i28.8808025355"],
  ["e^1152", () => value42.v42Exp(real("1152")), "Out of Range"],
  ["e^−1153", () => value42.v42Exp(real("-1153")), "0"],
  ["tanh 41", () => value42.v42Tanh(real("41")), "1"],

  ["253!", () => value42.v42Fact(new DecNum(253)), "5.17346099264e+499"],
  ["254!", () => value42.v42Fact(new DecNum(254)), "Out of Range"],
  ["Γ(.25)", () => value42.v42Gamma(new DecNum(".25")), "3.62560990822"],
  ["Γ beside a pole", () => value42.v42Gamma(new DecNum("-5.00000000001")), "833333333.319"],
  ["Γ(200.5)", () => value42.v42Gamma(new DecNum("200.5")), "5.5731689448e+373"],
  ["Γ(−171.5)", () => value42.v42Gamma(new DecNum("-171.5")), "1.93162654317e-310"],
  ["choices", () => value42.v42Comb(new DecNum(52), new DecNum(5)), "2598960"],
  ["too many chosen", () => value42.v42Comb(new DecNum(5), new DecNum(6)), "Invalid Data"],
  ["orders", () => value42.v42Perm(new DecNum(10), new DecNum(3)), "720"],

  ["singular system", () => value42.v42MatInv(singular), "Singular Matrix"],
  ["determinant of decimals", () => value42.v42Det(matrix(2, ".1 .2 .3 .7")), "0.01"],
  ["determinant after a swap", () => value42.v42Det(matrix(3, "0 2 0 3 0 0 0 0 1")), "-6"],
  ["determinant of 2×3", () => value42.v42Det(matrix(2, "1 2 3 4 5 6")), "Dimension Error"],
  ["system", () => value42.v42Solve(matrix(2, "2 1 1 3"), matrix(2, "5 10")), "2x1: 1 3"],
  ["transposed", () => value42.v42Transpose(matrix(2, "1 2 3 4 5 6")), "3x2: 1 4 2 5 3 6"],
  ["cross product", () => value42.v42Cross(matrix(1, "1 2 3"), matrix(3, "4 5 6")), "1x3: -3 6 -3"],
  ["unit vector", () => value42.v42Uvec(matrix(2, "3 4")), "2x1: 0.6 0.8"],
])("%s", (_name, compute, expected) => {
  expect(shown(compute)).toBe(expected);
});

// Size 45 lies above both limits for exact work, so solving and the determinant go straight to
// decimal elimination.
test("large systems are solved in decimals, and singular ones still recognised", () => {
  // The second differences of 0 … n+1 squared are 2.
  const size = 45;
  const entries = Array.from({ length: size * size }, (_, place) => {
    // The distance from the diagonal picks the entry: −2 on it, 1 right beside it and 0 further
    // away.
    const distance = Math.abs(Math.floor(place / size) - (place % size));
    return new DecNum([-2, 1][distance] ?? 0);
  });
  const second = value42.v42Matrix(size, size, entries);
  // The solution is to be 1, 4, 9 … 45². The last row lacks its right neighbour 46², which moves
  // to the other side: 2 − 2116 = −2114. The first row lacks only 0² and keeps 2.
  const sides = Array.from(
    { length: size },
    (_, row) => new DecNum(row === size - 1 ? 2 - (size + 1) ** 2 : 2),
  );
  const solution = value42.v42Solve(second, value42.v42Matrix(size, 1, sides));
  expect(shown(() => solution)).toBe(
    `45x1: ${Array.from({ length: size }, (_, row) => (row + 1) ** 2).join(" ")}`,
  );
  // Its determinant is (−1)^n·(n + 1).
  expect(shown(() => value42.v42Det(second))).toBe("-46");
  // Every row is 0 to 44, so the rows are equal and no inverse exists.
  const equalRows = value42.v42Matrix(
    size,
    size,
    entries.map((_, place) => new DecNum(place % size)),
  );
  expect(shown(() => value42.v42MatInv(equalRows))).toBe("Singular Matrix");
});

// The columns are mode, digits, number and expected text. Rounding can carry: 999.999 gains a
// whole digit, and 999999999999.6 would need 13 digits, so it changes to an exponent. So does
// −.00001, which four decimals would show as zero. No more than 12 digits appear: fix 11 leaves
// 99999.9999999 its 7 decimals, and sci 20 shows 11.
test.each<[Value42Display["mode"], number, string, string]>([
  ["fix", 4, "0", "0.0000"],
  ["fix", 4, "1234.5", "1,234.5000"],
  ["fix", 4, "-.00001", "-1.0000E-5"],
  ["fix", 2, "999.999", "1,000.00"],
  ["fix", 0, "12", "12."],
  ["fix", 11, "99999.9999999", "99,999.9999999"],
  ["fix", 2, "999999999999.6", "1.00E12"],
  ["sci", 2, "123456", "1.23E5"],
  ["sci", 20, "1", "1.00000000000E0"],
  ["eng", 2, "123456", "123.E3"],
  ["eng", 2, ".00123", "1.23E-3"],
  ["eng", 1, "999999", "1.0E6"],
  ["all", 0, "12", "12"],
  ["all", 0, "1234567.5", "1,234,567.5"],
  ["all", 0, "1e15", "1.E15"],
  ["all", 0, "1.25e-12", "1.25E-12"],
])("%s %i shows %s as %s, and rounds to it", (mode, n, number, expected) => {
  const x = new DecNum(number);
  expect(value42.v42FormatNumber(x, { mode, n })).toBe(expected);
  // The rounded number must show the same text again: 999.999 in fix 2 has to become a number that
  // still reads 1,000.00.
  const rounded = value42.v42RoundDisplay(x, { mode, n });
  expect(value42.v42FormatNumber(rounded, { mode, n })).toBe(expected);
});

test("complex numbers show their parts or modulus and angle", () => {
  const fix: Value42Display = { mode: "fix", n: 4 };
  expect(value42.v42Format(complex("1", "-2"), fix, false, "DEG")).toBe("1.0000 -i2.0000");
  expect(value42.v42Format(complex("0", "-2"), fix, true, "DEG")).toBe("2.0000 ∠-90.0000");
  // The cosine of 90° has to be exactly 0, since rounding to 12 significant digits would keep a
  // tiny remainder.
  expect(value42.v42FromPolar(new DecNum(2), new DecNum(90), true, "DEG")).toEqual(complex("0", "2"));
});

test("base numbers have 36 bits", () => {
  // −1 is shown as 2^36 − 1, which is nine digits F, and the next check reads the same digits back
  // as −1.
  expect(value42.v42BaseText(real("-1"), 16)).toBe("FFFFFFFFF");
  expect(value42.v42ParseBase("FFFFFFFFF", 16)).toBe(-1n);
  // 2^35 is one more than the largest number and sets the sign bit, so wrapping gives the
  // smallest.
  expect(value42.v42Wrap36(2n ** 35n)).toBe(-(2n ** 35n));
  // This is 2^35, the first positive number out of range.
  expect(value42.v42BaseText(real("34359738368"), 2)).toBeUndefined();
  expect(() => value42.v42ToInt(real("1.5"))).toThrow("Invalid Data");
  // A 1 with nine zeros is 16^9 = 2^36, the first total that is refused.
  expect(() => value42.v42ParseBase("1000000000", 16)).toThrow("Out of Range");
});

test("stored values come back with every digit", () => {
  // One value of each kind, sent through real JSON text so that anything JSON can't carry would
  // show up as a difference.
  for (const value of [real("1.23456789012e-300"), z, singular, text("Γ ▒")]) {
    expect(value42.v42Load(JSON.parse(JSON.stringify(value42.v42Save(value))))).toEqual(value);
  }
  expect(value42.v42Load({ t: "r" })).toEqual(value42.v42Zero);
  expect(() => value42.v42Load({ t: "c", re: "1", im: "x" })).toThrow();
});
