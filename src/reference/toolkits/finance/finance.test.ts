/*
 * Checks the loan, savings and credit card calculations against fixed figures. Where a calculation
 * also returns an expression, most tests compile and evaluate it, so that the text and the number
 * can't drift apart. The rest covers edges: no interest, part years, goals already reached or out
 * of reach, and debts that don't end.
 */
import { expect, test } from "vitest";
import { compileFormula } from "../../formula/index.ts";
import { cardPayoff, fixedPayoffMonths } from "./creditCard.ts";
import { loanSchedule } from "./loan.ts";
import { depositForGoal, monthsToGoal, savingsGrowth } from "./savings.ts";

/**
 * The expressions need no variables, hence the empty object. The default is there because a plan's
 * expression is optional.
 */
const computed = (expr = "") => compileFormula(expr)({}).toNumber();

test("a loan", () => {
  const loan = loanSchedule(250000, 6.5, 30);
  expect(loan).toMatchObject({
    n: 360,
    payment: expect.closeTo(1580.17, 2),
    totalPaid: expect.closeTo(568861.22, 2),
    totalInterest: expect.closeTo(318861.22, 2),
    expr: "250000*(6.5/1200)/(1-(1+(6.5/1200))^(-360))",
  });
  expect(computed(loan.expr)).toBeCloseTo(loan.payment, 8);
  // The rows are running sums, so the last one must hold the whole principal and the total
  // interest.
  const end = loan.yearly.at(-1)!;
  expect(end).toMatchObject({
    year: 30,
    balance: expect.closeTo(0, 4),
    principal: expect.closeTo(250000, 4),
  });
  expect(end.interest).toBeCloseTo(loan.totalInterest, 4);
});

test("a loan without interest, and one that ends within a year", () => {
  expect(loanSchedule(12000, 0, 1)).toMatchObject({ payment: 1000, totalInterest: 0, expr: "12000/12" });
  // Thirty months give rows at 0, 12 and 24 and one more at the last month, which is year 2.5.
  expect(loanSchedule(5000, 4, 2.5).yearly.map(({ year }) => year)).toEqual([0, 1, 2, 2.5]);
});

// The contributions don't depend on compounding: 1000 + 200 * 240 = 49000, and 1000 + 200 * 30 =
// 7000 for two and a half years.
test.each([
  [12, 20, 108224.07, 49000],
  [365, 20, 108490.58, 49000],
  [4, 2.5, 7722.43, 7000],
])("savings with interest %d times a year for %d years", (compounding, years, fv, contributed) => {
  const savings = savingsGrowth(1000, 200, 7, years, compounding);
  expect(savings.fv).toBeCloseTo(fv, 2);
  expect(savings.contributed).toBe(contributed);
  expect(computed(savings.expr)).toBeCloseTo(savings.fv, 6);
  expect(savings.yearly.at(-1)).toMatchObject({ year: years, balance: savings.fv });
});

test("the deposit for a goal", () => {
  const plan = depositForGoal(20000, 1000, 4, 5);
  expect(plan.value).toBeCloseTo(283.25, 2);
  expect(plan.path.at(-1)).toEqual({ x: 60, y: expect.closeTo(20000, 6) });
  expect(computed(plan.expr)).toBeCloseTo(plan.value, 8);
});

// At 0 % the second row is 19000 / 300 = 63.33, so 64 whole months. The third is exactly 100 and
// must not be rounded up to 101.
test.each([
  [4, 1000, 300, 56.98, 57],
  [0, 1000, 300, 63.33, 64],
  [0, 1000, 190, 100, 100],
])("the months to a goal at %d %%", (rate, start, deposit, value, months) => {
  const plan = monthsToGoal(20000, start, rate, deposit);
  expect(plan.value).toBeCloseTo(value, 2);
  expect(plan.months).toBe(months);
  expect(computed(plan.expr)).toBeCloseTo(plan.value, 8);
});

test("a goal that is reached already, and one that never is", () => {
  const reached = monthsToGoal(20000, 25000, 4, 300);
  expect(reached).toMatchObject({ value: 0, months: 0 });
  expect(reached.expr).toBeUndefined();
  // With no start and no deposit there is nothing to earn interest on.
  expect(monthsToGoal(20000, 0, 4, 0)).toMatchObject({ value: Number.NaN, path: [] });
});

test("a credit card", () => {
  // The simulation takes 26 whole months where the formula below gives 25.43, because the last
  // payment is a partial one.
  const fixed = cardPayoff(5000, 22.9, { fixed: 250 });
  expect(fixed.months).toBe(26);
  expect(fixed.totalInterest).toBeCloseTo(1358.25, 2);
  expect(fixed.totalPaid).toBeCloseTo(6358.25, 2);
  const formula = fixedPayoffMonths(5000, 22.9, 250);
  expect(formula.value).toBeCloseTo(25.43, 2);
  expect(computed(formula.expr)).toBeCloseTo(formula.value, 8);
  expect(fixedPayoffMonths(5000, 0, 250)).toEqual({ value: 20, expr: "5000/250" });
});

// Each month's payment covers its interest and lowers the balance by the rest, so the difference
// of the totals is the starting debt.
test("what was paid is the debt and its interest, to the cent", () => {
  const { totalInterest, totalPaid } = cardPayoff(3000, 18, { minPct: 3, minFloor: 25 });
  expect(totalPaid - totalInterest).toBeCloseTo(3000, 6);
});

// The last column is the length of the path. The first month's interest is 95.42, more than 90 or
// 1 % of 5095.42, so those two stop at the starting point; the third has that point and 1200
// months.
test.each([
  ["a payment below the interest", { fixed: 90 }, 1],
  ["a minimum below the interest", { minPct: 1, minFloor: 25 }, 1],
  ["a minimum that takes over a hundred years", { minPct: 2, minFloor: 25 }, 1201],
])("%s never ends", (_, plan, points) => {
  const { months, path } = cardPayoff(5000, 22.9, plan);
  expect(months).toBe(Number.POSITIVE_INFINITY);
  expect(path).toHaveLength(points);
  expect(fixedPayoffMonths(5000, 22.9, 90).value).toBeNaN();
});
