import { promptKind } from "../commands/promptKinds.ts";
import type { Hp42s } from "../machine.ts";
import { shortLabel } from "./shortLabels.ts";

export type ItemAction =
  | { readonly k: "ins"; readonly op: string }
  | { readonly k: "prompt"; readonly op: string }
  | { readonly k: "sub"; readonly id: string }
  /** `typing` tells whether a number was being typed. */
  | { readonly k: "act"; readonly run: (m: Hp42s, typing: boolean) => void };

/** What one menu key offers. */
export interface SoftItem {
  readonly label: string;
  readonly action?: ItemAction;
  /** The choice that is in force. */
  readonly isMarked?: (m: Hp42s) => boolean;
}

export type MenuRow = readonly SoftItem[];

export const blank: SoftItem = { label: "" };

/** A command, by its name; its argument is asked for where it takes one. */
export function item(op: string, label = shortLabel(op)): SoftItem {
  return { label, action: { k: promptKind(op) ? "prompt" : "ins", op } };
}

export function submenu(id: string, label: string): SoftItem {
  return { label: shortLabel(label), action: { k: "sub", id } };
}

export function operation(label: string, run: (m: Hp42s, typing: boolean) => void): SoftItem {
  return { label: shortLabel(label), action: { k: "act", run } };
}

export const marked = (entry: SoftItem, isMarked: (m: Hp42s) => boolean): SoftItem => ({
  ...entry,
  isMarked,
});
