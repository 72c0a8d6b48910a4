import { isText } from "../../base/checks.ts";
import { type CalcEnv, type CalcValue, createEnv, restoreEnv } from "../../numeric/index.ts";
import type { EditItems } from "./editor/items.ts";
import type { MathEditor } from "./editor/mathEditor.ts";
import { fromSavedValue } from "./savedValue.ts";

/** The stored environment with the model's own rules, or a new one where it can't be read. */
export function readEnvironment(stored: unknown, rules: Partial<CalcEnv>): CalcEnv {
  try {
    return restoreEnv(isText(stored) ? stored : "", rules);
  } catch {
    return createEnv(rules);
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
