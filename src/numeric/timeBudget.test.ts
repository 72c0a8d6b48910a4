/*
 * Checks that evaluations far too long for 30 milliseconds end with ITERATIONS, whether many quick
 * steps or a few slow ones use up the time.
 */
import { expect, test } from "vitest";
import { createEnv, evaluateSource } from "./language/index.ts";
import { withTimeBudget } from "./timeBudget.ts";

test.each([
  ["a billion terms", "sum(seq(sum(seq(sum(seq(A*B*C,A,1,999)),B,1,999)),C,1,999))"],
  ["a billion function calls", "Y1"],
  ["a few terms that each take long", "seq(det(identity(99)^255),X,1,999)"],
])("%s end with an error instead of freezing the page", (_name, endless) => {
  const env = createEnv();
  // Each function calls the next 16 times, so Y1 would evaluate Y9 16^8 times, over four billion.
  for (let n = 1; n < 9; n++) env.yfuncs[`Y${n}`] = { src: `${`Y${n + 1}+`.repeat(16)}1` };
  env.yfuncs.Y9 = { src: "X" };
  expect(() => withTimeBudget(30, () => evaluateSource(endless, env))).toThrow("ITERATIONS");
});
