/*
 * Relates two dates and the days between them: any of the three can be computed from the stored
 * other two. The day count switch decides how the days are counted.
 */
import {
  dateFromDayNumber,
  dayNumber,
  days360,
  daysBetween,
  type FinDate,
  toDec,
} from "../../../numeric/index.ts";
import { raise, wrapLibrary } from "../errors.ts";
import { type Ba2State, defaultState } from "../state.ts";
import { type DateItem, type FinancialWorksheet, numberItem, switchItem } from "./items.ts";

const FIRST_YEAR = 1950;
const LAST_YEAR = 2049;

export function datesSheet(state: Ba2State): FinancialWorksheet {
  const { date } = state;

  /** The date that lies DBD days after (1) or before (−1) another one. */
  const dateFrom = (start: FinDate, direction: 1 | -1): FinDate => {
    // Several dates can share one 360-day count, as the 30th and 31st may, so a date is computed
    // from actual days alone.
    if (date.d360) raise("date360");
    const days = toDec(date.dbd);
    if (!days.isInteger()) raise("invalid");
    // Counting 1 day on from 31 December 1990 gives 1 January 1991; direction −1 counts back.
    const found = dateFromDayNumber(wrapLibrary(() => dayNumber(start)) + direction * days.toNumber());
    // A count beyond the digits of a double lands on no year at all.
    return found.y >= FIRST_YEAR && found.y <= LAST_YEAR ? found : raise("invalidDate");
  };

  const dateItem = (id: string, key: "d1" | "d2", compute: () => FinDate): DateItem => ({
    id,
    label: id,
    kind: "date",
    get: () => date[key],
    set(entered) {
      date[key] = entered;
    },
    cpt() {
      // compute runs before the assignment, so an error keeps the stored date.
      date[key] = compute();
    },
  });

  return {
    items: [
      dateItem("DT1", "d1", () => dateFrom(date.d2, -1)),
      dateItem("DT2", "d2", () => dateFrom(date.d1, 1)),
      {
        ...numberItem("DBD", "DBD", date, "dbd"),
        cpt() {
          const count = date.d360 ? days360 : daysBetween;
          date.dbd = String(wrapLibrary(() => count(date.d1, date.d2)));
        },
      },
      switchItem("DAY", date, "d360", ["ACT", "360"]),
    ],
    clear() {
      state.date = defaultState().date;
    },
  };
}
