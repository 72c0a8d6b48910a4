import { openers } from "../../openers.ts";

/** Classic Financial II: twelve payments and twelve interest periods a year. */
export const MONTHLY_PY_KEYS = "2nd iy 1 2 enter 2nd cpt";

/** Empty money keys, and a payment at the end of every month. */
export const monthlyPayments = {
  ba2: `2nd fv 2nd pmt 2nd clr ${MONTHLY_PY_KEYS}`,
  hp12c: `${openers.hp12c.moneyKeys} ${openers.hp12c.paymentsAtEnd}`,
} as const;
