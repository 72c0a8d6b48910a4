import type { CalcValue, ExactForm } from "../../../numeric/index.ts";
import type { EditItem } from "../editor/items.ts";
import type { MathEditor } from "../editor/mathEditor.ts";

/** What the views need of the machine that shows them. */
export interface ViewHost {
  /** The text rows of the display. */
  readonly rows: number;
  /** Closes the view on top. */
  pop(): void;
  /** Whether the action leaves a view. */
  isBack(action: string): boolean;
  /** Moves, deletes or types in the editor; false when the action does none of it. */
  editAction(editor: MathEditor, action: string): boolean;
  /** What an action types. */
  itemFor(action: string, editor: MathEditor): EditItem | readonly EditItem[] | null;
  evalSrc(source: string): CalcValue;
  fmtShort(value: CalcValue): Pick<ExactForm, "text">;
}
