import { type DepreciationSpec, depreciationYear } from "../../numeric/index.ts";
import { hpFromNumber } from "../rpn/arithmetic.ts";
import { errorCodes, failingAs } from "./errors.ts";
import type { Hp12c } from "./machine.ts";

/** The amount written off in year X; Y receives what is left to write off. */
export function depreciate({ st, fin }: Hp12c, method: DepreciationSpec["method"]): void {
  const asset = {
    method,
    cost: fin.pv.toNumber(),
    salvage: fin.fv.toNumber(),
    life: fin.n.toNumber(),
    dbRate: fin.i.toNumber(),
  };
  st.pair((year) => {
    const { dep, rdv } = failingAs(errorCodes.finance, () => depreciationYear(asset, year.toNumber()));
    return [hpFromNumber(dep), hpFromNumber(rdv)];
  });
}
