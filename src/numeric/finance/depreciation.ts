import { clamp } from "../../base/clamp.ts";
import { fail } from "./failure.ts";

export interface DepreciationSpec {
  /** Straight line, sum of the years' digits, declining balance. */
  readonly method: "SL" | "SYD" | "DB";
  readonly cost: number;
  readonly salvage: number;
  /** In years; may be fractional. */
  readonly life: number;
  /** The month of the first year in which the asset is first used: 1 when absent; may be fractional. */
  readonly startMonth?: number;
  /** The declining balance's rate in percent of the straight line's: 200 when absent. */
  readonly dbRate?: number;
}

export interface DepreciationRow {
  readonly year: number;
  readonly dep: number;
  /** Remaining book value. */
  readonly rbv: number;
  /** Remaining depreciable value: book value less salvage. */
  readonly rdv: number;
}

interface Plan {
  readonly cost: number;
  readonly salvage: number;
  readonly life: number;
  /** The part of the first calendar year in which the asset is used. */
  readonly firstYear: number;
  /** Calendar years that the asset's life touches. */
  readonly years: number;
}

/** How a method writes off: by the year, and what is left after many years without walking through them. */
interface WriteOff {
  amount(year: number, bookValue: number): number;
  bookValueAfter(years: number): number;
}

function planOf({ cost, salvage, life, startMonth = 1 }: DepreciationSpec): Plan {
  if (!(life > 0 && cost >= salvage && startMonth >= 1 && startMonth < 13)) fail("DOMAIN");
  const firstYear = (13 - startMonth) / 12;
  return { cost, salvage, life, firstYear, years: Math.ceil(life) + (firstYear < 1 ? 1 : 0) };
}

function straightLine({ cost, salvage, life, firstYear }: Plan): WriteOff {
  const base = cost - salvage;
  return {
    amount: (year) => (year === 1 ? firstYear : 1) * (base / life),
    bookValueAfter: (years) => cost - base * Math.min(1, (firstYear + years - 1) / life),
  };
}

function yearsDigits({ cost, salvage, life, firstYear }: Plan): WriteOff {
  const base = cost - salvage;
  const whole = Math.floor(life);
  const digitSum = ((whole + 1) * (whole + 2 * (life - whole))) / 2;
  // Years of the asset's own age; a calendar year takes the end of one and the start of the next.
  const digit = (age: number) => (age >= 1 && age < life + 1 ? life - age + 1 : 0);
  const digitsUntil = (age: number) => {
    const counted = Math.min(age, whole + 1);
    return (counted * (2 * life - counted + 1)) / 2;
  };
  const shared = (of: (age: number) => number, year: number) =>
    (base * (firstYear * of(year) + (1 - firstYear) * of(year - 1))) / digitSum;
  return {
    amount: (year) => shared(digit, year),
    bookValueAfter: (years) => cost - shared(digitsUntil, years),
  };
}

function decliningBalance(plan: Plan, dbRate: number): WriteOff {
  const { cost, salvage, life, firstYear } = plan;
  const rate = dbRate / 100 / life;
  const usedBefore = (year: number) => (year === 1 ? 0 : Math.min(life, firstYear + year - 2));
  const fraction = (year: number) => (year === 1 ? firstYear : Math.min(1, life - usedBefore(year)));
  const amount = (year: number, bookValue: number) => bookValue * rate * fraction(year);
  const lastWholeYear = Math.max(1, Math.floor(life + 1 - firstYear));
  return {
    amount,
    bookValueAfter(years) {
      let bookValue = cost - allowed(plan, cost, amount(1, cost));
      const wholeYears = Math.min(years, lastWholeYear) - 1;
      if (wholeYears > 0 && bookValue * rate > 0) {
        // A rate of 100 % or more takes all that it ever takes in one year.
        const kept = rate < 1 ? Math.exp(wholeYears * Math.log1p(-rate)) : 1 - rate;
        bookValue = Math.max(salvage, bookValue * kept);
      }
      // Beyond 2^53 a year plus one is the same year, so what is counted are the one or two years left.
      for (let left = years - lastWholeYear; left > 0; left--) {
        const year = years - left + 1;
        bookValue -= allowed(plan, bookValue, amount(year, bookValue));
      }
      return bookValue;
    },
  };
}

/** The book value never rises, and never falls below the salvage value. */
function allowed({ salvage }: Plan, bookValue: number, amount: number): number {
  return clamp(amount, 0, bookValue - salvage);
}

function writeOffOf(spec: DepreciationSpec, plan: Plan): WriteOff {
  if (spec.method === "SL") return straightLine(plan);
  if (spec.method === "SYD") return yearsDigits(plan);
  return decliningBalance(plan, spec.dbRate ?? 200);
}

function yearRow(plan: Plan, writeOff: WriteOff, year: number, bookValue: number): DepreciationRow {
  const { cost, salvage } = plan;
  const dep = allowed(plan, bookValue, writeOff.amount(year, bookValue));
  const left = bookValue - dep;
  // Thirds and sevenths leave a trace of rounding that would show as a book value of 1000.000000000001.
  const rbv = Math.abs(left - salvage) <= 1e-9 * Math.max(1, Math.abs(cost)) ? salvage : left;
  return { year, dep, rbv, rdv: rbv - salvage };
}

export function depreciationSchedule(spec: DepreciationSpec): DepreciationRow[] {
  const plan = planOf(spec);
  const writeOff = writeOffOf(spec, plan);
  const rows: DepreciationRow[] = [];
  let bookValue = plan.cost;
  for (let year = 1; year <= plan.years; year++) {
    const row = yearRow(plan, writeOff, year, bookValue);
    rows.push(row);
    bookValue = row.rbv;
  }
  return rows;
}

/** One year of the schedule at the same cost for any life; after its end nothing is written off any more. */
export function depreciationYear(spec: DepreciationSpec, year: number): DepreciationRow {
  const plan = planOf(spec);
  if (!Number.isInteger(year) || year < 1) fail("DOMAIN");
  const writeOff = writeOffOf(spec, plan);
  const shown = Math.min(year, plan.years);
  const row = yearRow(plan, writeOff, shown, shown === 1 ? plan.cost : writeOff.bookValueAfter(shown - 1));
  return year > plan.years ? { ...row, year, dep: 0 } : row;
}
