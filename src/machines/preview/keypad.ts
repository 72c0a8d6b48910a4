import type { KeyDef, KeyStyle, ModelPack } from "../../packs/pack.ts";

/** A pack without the name of its model. */
export type PreviewPack = Omit<ModelPack, "model" | "family" | "displayName">;

type KeyRow = readonly (
  | string
  | readonly [id: string, label: string, style: KeyStyle, shift?: string, alpha?: string]
)[];

/** A lone digit stands for its own key. */
export function keypad(rows: readonly KeyRow[]): KeyDef[][] {
  return rows.map((row) =>
    row.map((key) => {
      const [id, label, style, shift, alpha] = typeof key === "string" ? ([key, key, "num"] as const) : key;
      return { id, label, style, ...(shift && { shift }), ...(alpha && { alpha }) };
    }),
  );
}

export const arrowKeys = { up: "up", down: "down", left: "left", right: "right" } as const;

/** Keys that type the digit on them. */
export const digitTokens: readonly (readonly [key: string, token: string])[] = Array.from(
  "0123456789",
  (digit) => [digit, digit],
);
