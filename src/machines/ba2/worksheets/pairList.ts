import { DEC_ZERO } from "../../../numeric/index.ts";
import { raise } from "../errors.ts";
import { type NumberItem, numberItem, type ValueCheck } from "./items.ts";

interface PairList {
  /** The letters before the line numbers: C01 and F01. */
  readonly letters: readonly [string, string];
  readonly first: string[];
  readonly second: string[];
  readonly most: number;
  readonly checkSecond?: ValueCheck;
}

/**
 * The lines of a list of pairs: a first and a second number for each entry, then an empty line that takes
 * the next entry. A new entry's second number is 1: one flow, one occurrence.
 */
export function pairListItems({ letters, first, second, most, checkSecond }: PairList): NumberItem[] {
  const name = (letter: string, index: number): [id: string, label: string] => {
    const number = String(index + 1);
    return [letter + number, letter + number.padStart(2, "0")];
  };
  const insert = (index: number, value: string) => {
    if (first.length >= most) raise("listFull");
    first.splice(index, 0, value);
    second.splice(index, 0, "1");
  };
  const remove = (index: number) => {
    first.splice(index, 1);
    second.splice(index, 1);
  };

  const entries = first.flatMap((_, index): NumberItem[] => [
    {
      ...numberItem(...name(letters[0], index), first, index),
      edit: { del: () => remove(index), ins: () => insert(index, "0") },
    },
    numberItem(...name(letters[1], index), second, index, checkSecond),
  ]);
  if (first.length >= most) return entries;
  const end = first.length;
  const [id, label] = name(letters[0], end);
  return [
    ...entries,
    { id, label, kind: "num", get: () => DEC_ZERO, set: (value) => insert(end, value.toString()) },
  ];
}
