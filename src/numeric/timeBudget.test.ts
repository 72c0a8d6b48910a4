import { expect, test } from "vitest";
import { createEnv, evaluateSource } from "./language/index.ts";
import { withTimeBudget } from "./timeBudget.ts";

test("a billion terms end with an error instead of freezing the page", () => {
  const endless = "sum(seq(sum(seq(sum(seq(A*B*C,A,1,999)),B,1,999)),C,1,999))";
  const evaluate = () => withTimeBudget(30, () => evaluateSource(endless, createEnv()));
  expect(evaluate).toThrow("ITERATIONS");
});
