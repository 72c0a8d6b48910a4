import type { Dpad } from "../../packs/pack.ts";
import type { PlacedKey } from "../geometry.ts";
import { type KeypadMetrics, keyBox, type PixelRect } from "../keyMetrics.ts";

interface KeyBox extends PixelRect {
  readonly id: string;
}

const steps: Readonly<Record<string, readonly [x: number, y: number]>> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
};

/**
 * The arrow keys share one disc. Each counts as a little to its side of the middle, so that they are nearer to each
 * other than to the keys around them.
 */
function arrowBoxes(ids: Dpad, disc: PixelRect): KeyBox[] {
  const shift = disc.width / 10;
  return [
    { ...disc, id: ids.up, top: disc.top - shift },
    { ...disc, id: ids.right, left: disc.left + shift },
    { ...disc, id: ids.down, top: disc.top + shift },
    { ...disc, id: ids.left, left: disc.left - shift },
  ];
}

export function isNavigationKey(name: string): boolean {
  return name === "Home" || name === "End" || Object.hasOwn(steps, name);
}

/** A drawn keypad. */
export interface DrawnKeys {
  readonly keys: readonly PlacedKey[];
  readonly metrics: KeypadMetrics;
  readonly dpad?: { readonly ids: Dpad; readonly disc: PixelRect } | undefined;
}

/** In document order. */
const boxesOf = ({ keys, metrics, dpad }: DrawnKeys): readonly KeyBox[] => [
  ...keys.map((placed) => ({ id: placed.key.id, ...keyBox(placed, metrics) })),
  ...(dpad ? arrowBoxes(dpad.ids, dpad.disc) : []),
];

/** The key that Home, End or an arrow moves the focus to. */
export function nextKey(drawn: DrawnKeys, from: string, name: string): string | undefined {
  const boxes = boxesOf(drawn);
  if (name === "Home") return boxes[0]?.id;
  if (name === "End") return boxes.at(-1)?.id;
  const start = boxes.find((box) => box.id === from);
  const step = steps[name];
  if (!start || !step) return undefined;
  const [stepX, stepY] = step;
  let best: { id: string; cost: number } | undefined;
  for (const box of boxes) {
    const x = box.left + box.width / 2 - (start.left + start.width / 2);
    const y = box.top + box.height / 2 - (start.top + start.height / 2);
    const forward = x * stepX + y * stepY;
    const sideways = Math.abs(x * stepY) + Math.abs(y * stepX);
    const cost = forward + 2.5 * sideways;
    if (box.id !== from && forward > 1 && (!best || cost < best.cost)) best = { id: box.id, cost };
  }
  return best?.id;
}
