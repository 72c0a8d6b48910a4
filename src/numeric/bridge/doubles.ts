import { raiseCalcError } from "../errors.ts";
import { expectReal } from "../language/index.ts";
import type { CalcValue, RealValue } from "../values.ts";
import { checkRange, listValue, noteDouble, realValue, toDec } from "../values.ts";

export function realToDouble(value: CalcValue | undefined): number {
  return expectReal(value).toNumber();
}

/** A double's last digit or two are rounding noise, so 15 digits enter the decimal world. */
export function doubleToValue(x: number): RealValue {
  noteDouble();
  if (Number.isNaN(x)) return raiseCalcError("DOMAIN");
  if (!Number.isFinite(x)) return raiseCalcError("OVERFLOW");
  return realValue(checkRange(toDec(x.toPrecision(15))));
}

/** fn of a real value, or of every item of a list. */
export function mapOverList(value: CalcValue | undefined, fn: (x: number) => number): CalcValue {
  if (value?.k === "list") return listValue(value.v.map((item) => doubleToValue(fn(realToDouble(item)))));
  return doubleToValue(fn(realToDouble(value)));
}
