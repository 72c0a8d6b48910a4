import { expect, test } from "vitest";
import { DecNum } from "../decimal.ts";
import { listValue, makeComplex, matrixValue, realValue, withHint } from "../values.ts";
import { formatNumberMath } from "./exactForms.ts";
import type { NumberFormat } from "./numberFormat.ts";
import { CASIO_FORMAT, formatComplex, formatNumber, formatValue, TI_FORMAT } from "./numberFormat.ts";

test("numbers read as on the calculator's screen", () => {
  const third = new DecNum(1).div(3);
  const cases: [DecNum | number | string, Partial<NumberFormat>, string][] = [
    [0.5, {}, ".5"],
    [third, {}, ".3333333333"],
    [third.times(2), {}, ".6666666667"],
    [1234567890, {}, "1234567890"],
    [12345678901, {}, "1.23456789E10"],
    [0.001, {}, ".001"],
    [0.000999, { neg: "⁻" }, "9.99E⁻4"],
    [-2, { neg: "⁻" }, "⁻2"],
    ["0.0012345678912", {}, ".0012345679"],
    [123.456, { fix: 2 }, "123.46"],
    [0, { fix: 2 }, ".00"],
    [9.999, { mode: "sci", fix: 2 }, "1.00E1"],
    [0, { mode: "sci", fix: 2 }, "0.00E0"],
    [12345, { mode: "eng" }, "12.345E3"],
    [0.00012, { mode: "eng" }, "120E-6"],
    [999.99, { mode: "eng", fix: 1 }, "1.0E3"],
    ["333333.33333333", { fix: 9 }, "333333.33333333"],
    [0.5, CASIO_FORMAT, "0.5"],
    [0.005, CASIO_FORMAT, "5×10^-3"],
  ];
  for (const [x, format, text] of cases) expect(formatNumber(x, format)).toBe(text);
  expect(formatNumberMath("1.5e-7", CASIO_FORMAT)).toEqual({
    t: "row",
    c: ["1.5", "×", { t: "sup", b: "10", e: "-7" }],
  });
});

test("values follow their hints", () => {
  const angle = (x: number | string) => realValue(x, "dms");
  const [re, im] = [new DecNum(1), new DecNum(1)];
  const mixed = { frac: { ...TI_FORMAT.frac, mixed: true } };
  expect(formatValue(realValue(1.75, "frac"))).toBe("7/4");
  expect(formatValue(realValue(-1.75, "frac"), mixed)).toBe("-1 3/4");
  expect(formatValue(realValue(Math.PI, "frac"))).toBe("3.141592654");
  expect(formatValue(realValue("2e50", "frac"))).toBe("2E50");
  expect(formatValue(angle(12.5125))).toBe("12°30'45\"");
  expect(formatValue(angle("1.999999999999"))).toBe("2°0'0\"");
  expect(formatValue(makeComplex(new DecNum(3), new DecNum(-4)))).toBe("3-4i");
  expect(formatValue(makeComplex(new DecNum(0), new DecNum(-1)))).toBe("-i");
  expect(formatComplex(makeComplex(re, im), {}, "polar")).toBe("1.414213562e^(.7853981634i)");
  expect(formatComplex(makeComplex(re, im), { polar: "angle", angle: "DEG" }, "polar")).toBe(
    "1.414213562∠45",
  );
  expect(formatValue(withHint(listValue([realValue(0.5), realValue(2)]), "frac"))).toBe("{1/2 2}");
  const rows = [
    [1, 22],
    [333, 4],
  ].map((row) => row.map((entry) => new DecNum(entry)));
  expect(formatValue(matrixValue(rows))).toBe("[[  1 22]\n [333  4]]");
});
