/*
 * Draws a button for each entry of CELL_TYPES, in that order, and hands the chosen type to onAdd;
 * where the new cell goes is left to the owner.
 */
import { PlusIcon } from "../../ui/icons/index.ts";
import { translate } from "../../ui/services/texts.ts";
import { CELL_TYPES, type CellType } from "../document/notebook.ts";

export interface InsertBarProps {
  /**
   * Changes only the class; the buttons stay the same.
   */
  readonly isCompact?: boolean;
  readonly onAdd: (type: CellType) => void;
}

export function InsertBar({ isCompact = false, onAdd }: InsertBarProps) {
  return (
    <fieldset
      className={isCompact ? "nb-insert is-compact" : "nb-insert"}
      aria-label={translate("nb.addCell")}
    >
      <PlusIcon size={18} />
      {CELL_TYPES.map((type) => (
        <button key={type} type="button" onClick={() => onAdd(type)}>
          {translate(`nb.add.${type}`)}
        </button>
      ))}
    </fieldset>
  );
}
