import { type DecNum, toDec } from "../../../numeric/index.ts";
import { ba2Normalize } from "../arithmetic.ts";
import { type FinancialWorksheet, type NumberItem, numberItem } from "./items.ts";

export interface SolvableField<K extends string> {
  readonly id: K;
  readonly label?: string;
  /** The field from all the others. Without it the field can only be entered. */
  readonly solve?: (values: Readonly<Record<K, DecNum>>) => DecNum | number;
}

/** A worksheet of related quantities, each of which can be computed from the others. */
export function solveForAnySheet<K extends string>(
  record: Record<K, string>,
  fields: readonly SolvableField<K>[],
  defaults: Readonly<Record<K, string>>,
): FinancialWorksheet {
  const values = () =>
    Object.fromEntries(fields.map(({ id }) => [id, toDec(record[id])])) as Record<K, DecNum>;
  return {
    items: fields.map(({ id, label = id, solve }): NumberItem => {
      const item = numberItem(id, label, record, id);
      if (!solve) return item;
      return {
        ...item,
        cpt() {
          record[id] = ba2Normalize(solve(values())).toString();
        },
      };
    }),
    clear() {
      Object.assign(record, defaults);
    },
  };
}
