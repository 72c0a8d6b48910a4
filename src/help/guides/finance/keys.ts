import { openers } from "../../writing/openers.ts";

/** Empty money keys, and a payment at the end of every month. */
export const monthlyPayments = {
  ba2: `2nd fv 2nd pmt 2nd clr ${openers.ba2.monthlyPeriods}`,
  hp12c: `${openers.hp12c.moneyKeys} ${openers.hp12c.paymentsAtEnd}`,
} as const;
