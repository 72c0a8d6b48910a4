import { useState } from "react";
import { parseLabAmount, parseLabNumber } from "../../widgets/index.ts";

/** The number fields of a tab, those for money named: what was typed, and the numbers that it means. */
export function useNumbers<Name extends string>(
  start: Readonly<Record<Name, string>>,
  amounts: readonly NoInfer<Name>[],
) {
  const [texts, setTexts] = useState(start);
  const names = Object.keys(start) as Name[];
  const readerOf = (name: Name) => (amounts.includes(name) ? parseLabAmount : parseLabNumber);
  return {
    numbers: Object.fromEntries(names.map((name) => [name, readerOf(name)(texts[name])])) as Record<
      Name,
      number
    >,
    field: (name: Name) => ({
      value: texts[name],
      read: readerOf(name),
      onChange: (text: string) => setTexts((current) => ({ ...current, [name]: text })),
    }),
  };
}

export const isRate = (rate: number): boolean => rate >= 0 && rate < 100;

/** Without a whole month there is nothing to pay. */
export const isTerm = (years: number, most: number): boolean => Math.round(years * 12) >= 1 && years <= most;
