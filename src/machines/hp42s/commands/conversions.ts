/*
 * Converts angles, hours and coordinates, and gives factorials, combinations and random numbers.
 * Coordinate commands read the machine's angle mode; COMPLEX also follows its polar setting, while
 * →POL and →REC are polar regardless of it.
 */
import { DecNum, piInUse } from "../../../numeric/index.ts";
import { hmsToHours } from "../../rpn/functions.ts";
import { v42Comb, v42Fact, v42FromPolar, v42Gamma, v42Parts, v42Perm, v42Real } from "../../value42/index.ts";
import type { Hp42s } from "../machine.ts";
import { type CommandTable, ofElements, ofReal, ofReals, plain, realOf, realX, recorded } from "./command.ts";
import { hoursToHms } from "./hours.ts";

/** Two numbers become a complex one; a complex number becomes its two parts again. */
function complex(m: Hp42s): void {
  const { st, polar, angle } = m;
  if (st.x.t === "c") {
    const [first, second] = v42Parts(st.x, polar, angle);
    st.split(() => [v42Real(first), v42Real(second)]);
  } else {
    // Y gives the first part and X the second, the order in which the split above returns them. X
    // is checked first.
    st.binary((y, x) => {
      const second = realOf(x);
      return v42FromPolar(realOf(y), second, polar, angle);
    });
  }
}

const SEED_MODULUS = 2 ** 32;

/**
 * SEED ignores the sign of X, scales it by 1e9 and keeps the remainder below 2^32: 5 becomes
 * 5000000000 and then 705032704. RAN rounds to 12 significant digits before the number reaches the
 * stack.
 */
export const conversionCommands: CommandTable = {
  "→DEG": ofElements((x) => x.times(180).div(piInUse())),
  "→RAD": ofElements((x) => x.times(piInUse()).div(180)),
  "→HR": ofElements(hmsToHours),
  "→HMS": ofElements(hoursToHms),
  "→POL": recorded((m) =>
    m.st.pair((x, y) => {
      const [size, angle] = v42Parts({ re: realOf(x), im: realOf(y) }, true, m.angle);
      return [v42Real(size), v42Real(angle)];
    }),
  ),
  "→REC": recorded((m) =>
    m.st.pair((x, y) => {
      const { re, im } = v42FromPolar(realOf(x), realOf(y), true, m.angle);
      return [v42Real(re), v42Real(im)];
    }),
  ),
  COMPLEX: recorded(complex),
  "N!": ofReal(v42Fact),
  GAM: ofReal(v42Gamma),
  COMB: ofReals(v42Comb),
  PERM: ofReals(v42Perm),
  RAN: plain((m) => m.st.push(v42Real(new DecNum(m.rng.next().toPrecision(12))))),
  SEED: plain((m) => m.rng.seed(realX(m).abs().times(1e9).mod(SEED_MODULUS).toNumber())),
};
