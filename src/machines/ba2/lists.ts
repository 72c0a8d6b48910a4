import { toDec } from "../../numeric/index.ts";
import type { Ba2Machine } from "./machine.ts";
import { type Ba2State, MOST_POINTS } from "./state.ts";
import { showItemSafe } from "./worksheetKeys.ts";

const LARGEST = 1e100;
const STORED_DIGITS = 15;

const storedText = (value: number): string => toDec(value).toSignificantDigits(STORED_DIGITS).toString();

type NumberLists = Readonly<Record<string, readonly number[]>>;

const isUsable = (value: number | undefined): value is number =>
  value !== undefined && Math.abs(value) < LARGEST;

/** The data points as the lists X and Y. */
export function readLists({ x, y }: Ba2State["data"]): Record<string, number[]> {
  return { X: x.map(Number), Y: y.map(Number) };
}

function listNamed(lists: NumberLists, name: string): readonly number[] | undefined {
  return Object.entries(lists).find(([key]) => key.trim().toUpperCase() === name)?.[1];
}

/** Replaces the data points. A point without a usable x is left out; a missing y counts one occurrence. */
export function writeLists(machine: Ba2Machine, lists: NumberLists): void {
  const [x, y] = [listNamed(lists, "X"), listNamed(lists, "Y")];
  if (!x && !y) return;
  const present = readLists(machine.s.data);
  const ys = y ?? present.Y!;
  const points = (x ?? present.X!)
    .map((value, index) => ({ x: value, y: ys[index] }))
    .filter((point) => isUsable(point.x))
    .slice(0, MOST_POINTS);
  machine.s.data = {
    x: points.map((point) => storedText(point.x)),
    y: points.map((point) => storedText(isUsable(point.y) ? point.y : 1)),
  };
  // The point on the display is an old one.
  if (machine.ws?.id === "data") showItemSafe(machine);
}
