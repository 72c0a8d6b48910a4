import { finishEntry } from "../entry.ts";
import type { Hp42s } from "../machine.ts";
import { closeEditor } from "../matrixEditor.ts";
import { isMenuOpen } from "./menuStack.ts";

/** An application ends when none of its menus is open any more. */
export function leaveApplications(m: Hp42s): void {
  if (!isMenuOpen(m, "edit")) closeEditor(m);
  if (m.base !== 10 && !isMenuOpen(m, "base", "hexdig", "logic")) {
    if (m.baseEntry !== null) finishEntry(m, false);
    m.base = 10;
  }
  if (!isMenuOpen(m, "solve.vars", "solve.sel")) m.solver = null;
  if (!isMenuOpen(m, "integ.vars", "integ.lim", "integ.sel")) m.integ = null;
}
