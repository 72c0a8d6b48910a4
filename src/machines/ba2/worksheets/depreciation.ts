/*
 * Works out one year of an asset's depreciation by the chosen method. The lines edit stored texts,
 * and the depreciation and the two remaining values each compute the year's row again when shown.
 * The straight line and sum of the years' digits come from the library, the declining balance from
 * this model's own routine.
 */
import { type DecNum, type DepreciationRow, depreciationYear } from "../../../numeric/index.ts";
import { raise, wrapLibrary } from "../errors.ts";
import { type Ba2State, defaultState } from "../state.ts";
import { type Asset, decliningBalanceYear } from "./decliningBalance.ts";
import {
  autoItem,
  choiceItem,
  type FinancialWorksheet,
  numberItem,
  positive,
  wholeInRange,
} from "./items.ts";

const LONGEST_LIFE = 1000;
const LAST_YEAR = 9999;

interface Method {
  readonly name: string;
  readonly row: (asset: Asset, year: number) => DepreciationRow;
  /** Shows the line for the declining balance's rate. */
  readonly hasRate?: boolean;
}

/**
 * The stored method number is an index into this list, so a new order would change the meaning of
 * stored states.
 */
const methods: readonly Method[] = [
  { name: "SL", row: (asset, year) => depreciationYear({ ...asset, method: "SL" }, year) },
  {
    // The first year counts whole months, the one of the purchase included.
    name: "SLF",
    // Dropping the fraction makes a start of 3.5 count as month 3.
    row: (asset, year) =>
      depreciationYear({ ...asset, method: "SL", startMonth: Math.floor(asset.startMonth) }, year),
  },
  { name: "SYD", row: (asset, year) => depreciationYear({ ...asset, method: "SYD" }, year) },
  { name: "DB", row: (asset, year) => decliningBalanceYear(asset, year, false), hasRate: true },
  { name: "DBX", row: (asset, year) => decliningBalanceYear(asset, year, true), hasRate: true },
];

export const DEPRECIATION_METHODS = methods.length;

const lifetime = (value: DecNum): void => {
  positive(value);
  if (value.gt(LONGEST_LIFE)) raise("invalid");
};

const startMonth = (value: DecNum): void => {
  // Fractions of a month are allowed up to, but not including, 13: 12.5 is accepted.
  if (value.lt(1) || value.gte(13)) raise("invalid");
};

export function depreciationSheet(state: Ba2State): FinancialWorksheet {
  const { depr } = state;
  // Read once for each build. After M is switched the sheet must be built again, or the rate line
  // and the results would still follow the former method.
  const method = methods[depr.m]!;
  const life = numberItem("LIF", "LIF", depr, "lif", lifetime);
  const month = numberItem("M01", "M01", depr, "m01", startMonth);
  const year = numberItem("YR", "YR", depr, "yr", (value) => wholeInRange(value, 1, LAST_YEAR));

  // By DB, a cost of 10000 without salvage, life 5, start month 1 and rate 200 give 4000 for year
  // 1 and leave 6000.
  const shownRow = (): DepreciationRow => {
    // A stored state may hold what the lines themselves would refuse.
    lifetime(life.get());
    startMonth(month.get());
    const [cost, salvage] = [Number(depr.cst), Number(depr.sal)];
    // Cost and salvage are entered on separate lines in any order, so they are compared here and
    // not on entry.
    if (cost < salvage) raise("invalid");
    const asset: Asset = {
      cost,
      salvage,
      life: Number(depr.lif),
      startMonth: Number(depr.m01),
      dbRate: Number(depr.db),
    };
    return wrapLibrary(() => method.row(asset, wholeInRange(depr.yr, 1, LAST_YEAR)));
  };

  return {
    items: [
      choiceItem(
        "M",
        depr,
        "m",
        methods.map(({ name }) => name),
      ),
      life,
      month,
      ...(method.hasRate ? [numberItem("DB", "DB", depr, "db", positive)] : []),
      numberItem("CST", "CST", depr, "cst"),
      numberItem("SAL", "SAL", depr, "sal"),
      { ...year, cpt: () => year.set(year.get().plus(1)), counter: true },
      autoItem("DEP", "DEP", () => shownRow().dep),
      autoItem("RBV", "RBV", () => shownRow().rbv),
      autoItem("RDV", "RDV", () => shownRow().rdv),
    ],
    clear() {
      state.depr = defaultState().depr;
    },
  };
}
