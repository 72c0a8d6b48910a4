import { isRecord } from "../../base/checks.ts";
import type { CalcValue } from "../../numeric/index.ts";
import type { EditItems } from "./editor/items.ts";
import type { MathEditor } from "./editor/mathEditor.ts";
import { fromSavedValue } from "./savedValue.ts";

/** The record of a saved text; nothing when the text isn't a saved state. */
export function savedRecord(text: string): Readonly<Record<string, unknown>> | undefined {
  try {
    const stored: unknown = JSON.parse(text);
    return isRecord(stored) ? stored : undefined;
  } catch {
    return undefined;
  }
}

/** A stored result, or null where none was stored or it can't be read. */
export function readValue(stored: unknown): CalcValue | null {
  try {
    return fromSavedValue(stored);
  } catch {
    return null;
  }
}

/** Loads a line unless it is there already: the cursor of whoever is typing it stays. */
export function loadLine(editor: MathEditor, items: EditItems): void {
  if (JSON.stringify(editor.items()) !== JSON.stringify(items)) editor.load(items);
}
