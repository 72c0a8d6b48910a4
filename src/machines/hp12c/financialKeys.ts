import type { DecNum } from "../../numeric/index.ts";
import { hpFromNumber } from "../rpn/arithmetic.ts";
import { errorCodes, failingAs } from "./errors.ts";
import type { FinancialKey } from "./keys.ts";
import type { Hp12c } from "./machine.ts";
import { solveTvm12c } from "./timeValue.ts";

/** A financial key stores X, or computes its value when it comes right after another one. */
export function financialKey(calculator: Hp12c, key: FinancialKey): void {
  const { st, fin, finFlag, begin, compound } = calculator;
  calculator.lastTvmComputed = finFlag;
  if (!finFlag) {
    calculator.setFinancial(key, st.x);
    st.lift = true;
    return;
  }
  const registers = {
    n: fin.n.toNumber(),
    i: fin.i.toNumber(),
    pv: fin.pv.toNumber(),
    pmt: fin.pmt.toNumber(),
    fv: fin.fv.toNumber(),
  };
  const solution = failingAs(errorCodes.finance, () => solveTvm12c(key, registers, begin, compound));
  const value = hpFromNumber(solution);
  calculator.setFinancial(key, value);
  st.push(value);
}

/** 12× and 12÷: turns years into months, or a yearly rate into a monthly one, and stores it. */
export function storeMonthly(calculator: Hp12c, key: "n" | "i", convert: (x: DecNum) => DecNum): void {
  calculator.st.unary(convert);
  calculator.setFinancial(key, calculator.st.x);
}
