import { useState } from "react";
import { parseLabNumber } from "../../widgets/index.ts";

/** The number fields of a tab: what was typed, and the numbers that it means. */
export function useNumbers<Name extends string>(start: Readonly<Record<Name, string>>) {
  const [texts, setTexts] = useState(start);
  const names = Object.keys(start) as Name[];
  return {
    numbers: Object.fromEntries(names.map((name) => [name, parseLabNumber(texts[name])])) as Record<
      Name,
      number
    >,
    field: (name: Name) => ({
      value: texts[name],
      onChange: (text: string) => setTexts((current) => ({ ...current, [name]: text })),
    }),
  };
}

export const isRate = (rate: number): boolean => rate >= 0 && rate < 100;

/** Without a whole month there is nothing to pay. */
export const isTerm = (years: number, most: number): boolean => Math.round(years * 12) >= 1 && years <= most;
