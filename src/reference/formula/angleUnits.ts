import { closingBracket } from "../../base/closingBracket.ts";
import type { AngleUnit } from "../../machines/screen.ts";

const halfTurns: Readonly<Record<AngleUnit, string>> = { DEG: "180", RAD: "π", GRAD: "200" };

/** The same calculation for a calculator that is set to another unit than the one it is written in. */
export function inAngleUnit(text: string, written: AngleUnit, calculator: AngleUnit): string {
  const call = written === calculator ? null : /(a?)(?:sin|cos|tan)\(/.exec(text);
  if (!call) return text;
  const start = call.index + call[0].length;
  const end = closingBracket(text, start - 1, text.length);
  const argument = inAngleUnit(text.slice(start, end), written, calculator);
  const [own, other] = [halfTurns[written], halfTurns[calculator]];
  const converted = call[1]
    ? `(${call[0]}${argument})*${own}/${other})`
    : `${call[0]}(${argument})*${other}/${own})`;
  return text.slice(0, call.index) + converted + inAngleUnit(text.slice(end + 1), written, calculator);
}
