import type { DecNum } from "../../../numeric/index.ts";
import type { Ti84Machine } from "../machine.ts";
import { SCREEN_COLUMNS } from "../tokenLine.ts";
import { cellCount } from "../tokens.ts";

type Coordinate = number | DecNum | null | undefined;

const VALUE_WIDTH = 11;
/** The second name stands in the display's right half, or one blank behind a long first value. */
const SECOND_COLUMN = 13;

/** Two named values on one line: `X=1.5        Y=2.25`. A missing value leaves its place empty. */
export function coordLine(
  machine: Ti84Machine,
  firstName: string,
  first: Coordinate,
  secondName: string,
  second: Coordinate,
): string {
  const fitted = (value: Coordinate, width: number): string =>
    value === null || value === undefined ? "" : machine.numFit(value, width);
  const start = `${firstName}=${fitted(first, VALUE_WIDTH)}`;
  const left = start + " ".repeat(Math.max(1, SECOND_COLUMN - cellCount(start)));
  const room = SCREEN_COLUMNS - cellCount(left) - cellCount(secondName) - 1;
  return `${left}${secondName}=${fitted(second, Math.min(VALUE_WIDTH, room))}`;
}
