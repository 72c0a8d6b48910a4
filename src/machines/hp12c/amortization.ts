import { DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import { normaliseHp } from "../rpn/arithmetic.ts";
import { hpFail } from "../rpn/errors.ts";
import type { RpnStack } from "../rpn/stack.ts";
import { errorCodes } from "./errors.ts";
import type { Hp12c } from "./machine.ts";

const MOST_PAYMENTS = 100_000;

function showThree(stack: RpnStack, x: DecNum, y: DecNum, z: DecNum): void {
  Object.assign(stack, { x, y, z, t: stack.y, lastX: stack.x, lift: true });
}

/** Interest and principal of the next X payments. Money is rounded as it is shown, as banks do. */
export function amortize(calculator: Hp12c): void {
  const { st, fin, disp, begin } = calculator;
  const payments = st.x;
  if (!payments.isInteger() || payments.lt(0) || payments.gt(MOST_PAYMENTS)) hpFail(errorCodes.finance);
  const decimals = disp.mode === "fix" ? disp.n : 9;
  const rate = fin.i.div(100);
  const payment = fin.pmt.toDecimalPlaces(decimals);
  let balance = fin.pv.toDecimalPlaces(decimals);
  let interestPaid = DEC_ZERO;
  let principalPaid = DEC_ZERO;
  for (let index = 0; payments.gt(index); index++) {
    const isFree = index === 0 && begin && !calculator.amortized;
    const interest = isFree ? DEC_ZERO : balance.times(rate).toDecimalPlaces(decimals).neg();
    const principal = payment.minus(interest);
    balance = balance.plus(principal);
    interestPaid = interestPaid.plus(interest);
    principalPaid = principalPaid.plus(principal);
  }
  const [interest, principal] = [normaliseHp(interestPaid), normaliseHp(principalPaid)];
  calculator.fin = { ...fin, pv: normaliseHp(balance), n: normaliseHp(fin.n.plus(payments)) };
  calculator.amortized ||= payments.gt(0);
  showThree(st, interest, principal, payments);
}

/** Interest of `n` days at the yearly rate `i`: for a year of 360 days in X, for one of 365 in Z. */
export function simpleInterest({ st, fin }: Hp12c): void {
  const yearly = fin.pv.neg().times(fin.i).div(100).times(fin.n);
  showThree(st, normaliseHp(yearly.div(360)), fin.pv.neg(), normaliseHp(yearly.div(365)));
}
