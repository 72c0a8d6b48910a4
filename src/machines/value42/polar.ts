import { type AngleUnit, DEC_ONE, type DecNum, trigExact, unitToRad } from "../../numeric/index.ts";
import { argument, modulus } from "./complex.ts";
import { type Complex42, type ComplexParts, v42Complex, v42Guard, v42Round } from "./value.ts";

/** Radians in one unit of the angle. */
export function v42AngleUnit(angle: AngleUnit): DecNum {
  return unitToRad(DEC_ONE, angle);
}

/** A complex number from its parts, or from its modulus and argument. */
export function v42FromPolar(x: DecNum, y: DecNum, polar: boolean, angle: AngleUnit): Complex42 {
  if (!polar) return v42Complex(x, y);
  return v42Guard(() => v42Complex(x.times(trigExact("cos", y, angle)), x.times(trigExact("sin", y, angle))));
}

/** The two numbers that the display shows of a complex number. */
export function v42Parts(z: ComplexParts, polar: boolean, angle: AngleUnit): [DecNum, DecNum] {
  if (!polar) return [z.re, z.im];
  return [v42Round(modulus(z)), v42Round(argument(z).div(v42AngleUnit(angle)))];
}
