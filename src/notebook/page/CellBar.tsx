/*
 * Draws the bar of a cell: its type, its marks and the buttons that act on it. It keeps no state.
 * Each button passes the cell's id to a handler, and the bar changes only when the owner hands
 * down new props. Which buttons appear depends on the type: the engine switch is for math alone,
 * and running is offered for everything but text.
 */
import { IconButton } from "../../ui/controls/pageBar.tsx";
import { ChevronDownIcon, ChevronUpIcon, PlayIcon, TrashIcon } from "../../ui/icons/index.ts";
import { translate } from "../../ui/services/texts.ts";
import type { NotebookCell } from "../document/notebook.ts";
import { AdvancedBadge } from "../render/AdvancedLineOutput.tsx";
import type { CellHandlers } from "./cellHandlers.ts";

export interface CellBarProps {
  readonly cell: NotebookCell;
  /**
   * The bar doesn't know the cell's place; moving up and down is blocked by these two flags alone,
   * so a sole cell needs both.
   */
  readonly isFirst: boolean;
  readonly isLast: boolean;
  readonly isStale: boolean;
  readonly handlers: CellHandlers;
}

export function CellBar({ cell, isFirst, isLast, isStale, handlers }: CellBarProps) {
  const { id, type } = cell;
  // A cell that names no engine counts as not advanced. The switch sends the opposite of this
  // value, not a bare toggle.
  const isAdvanced = cell.engine === "advanced";
  return (
    <div className="nb-cell-bar">
      <span className="nb-cell-type">{translate(`nb.add.${type}`)}</span>
      {isAdvanced && <AdvancedBadge />}
      {isStale && <span className="nb-stale">{translate("nb.stale")}</span>}
      <span className="nb-cell-tools">
        {type === "math" && (
          <button
            type="button"
            className="nb-engine"
            aria-pressed={isAdvanced}
            title={translate(isAdvanced ? "adv.toggleOff" : "adv.toggleOn")}
            onClick={() => handlers.switchEngine(id, !isAdvanced)}
          >
            {translate("adv.toggle")}
          </button>
        )}
        {type !== "text" && (
          <IconButton
            label={translate("nb.run")}
            title={`${translate("nb.run")} (Shift+Enter)`}
            onClick={() => handlers.run(id)}
          >
            <PlayIcon size={18} />
          </IconButton>
        )}
        <IconButton label={translate("nb.moveUp")} disabled={isFirst} onClick={() => handlers.move(id, -1)}>
          <ChevronUpIcon size={18} />
        </IconButton>
        <IconButton label={translate("nb.moveDown")} disabled={isLast} onClick={() => handlers.move(id, 1)}>
          <ChevronDownIcon size={18} />
        </IconButton>
        <IconButton label={translate("nb.delete")} onClick={() => handlers.remove(id)}>
          <TrashIcon size={18} />
        </IconButton>
      </span>
    </div>
  );
}
