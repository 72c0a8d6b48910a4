/*
 * Offers the choices for a line's colour, style, width, label and folder. It holds no state: the
 * current choice is worked out from the item on each render, and choosing sends an update through
 * the list at once. The button at the end therefore has nothing to save and only closes the menu.
 * Points get a label switch where other kinds get a line style.
 */
import { ChoiceGroup } from "../../ui/controls/index.ts";
import { translate } from "../../ui/services/texts.ts";
import type { ItemKind } from "../analysis/index.ts";
import { shownColor } from "../canvas/colors.ts";
import { USUAL_WIDTH } from "../canvas/layers/curves.ts";
import { GRAPH_PALETTE } from "../document/colors.ts";
import type { ExprItem } from "../document/graphDocument.ts";
import type { RowList } from "./listControl.ts";

interface LineSettingsMenuProps {
  readonly item: ExprItem;
  readonly kind: ItemKind;
  readonly list: RowList;
  readonly onClose: () => void;
}

const styles = ["solid", "dashed", "dotted"] as const;
/**
 * The item stores the number, not the name, so changing one of these leaves existing lines with a
 * width that matches no choice.
 */
const widths = { thin: 1.5, normal: USUAL_WIDTH, thick: 4 } as const;
const widthNames = ["thin", "normal", "thick"] as const;
/**
 * Places in the palette, written as text because they also end the translation keys of the colour
 * names. The palette needs an entry for each of them.
 */
const colorNumbers = ["0", "1", "2", "3", "4", "5"] as const;

/** How a line looks, and the folder that holds it. */
export function LineSettingsMenu({ item, kind, list, onClose }: LineSettingsMenuProps) {
  // Absent settings mean the usual ones. The handlers below keep to this by writing undefined for
  // solid, normal, an unticked label and no folder, so a line stores only what differs.
  const { id, color, style = "solid", width = USUAL_WIDTH, label = false, folder = "" } = item;
  // Presses stop here, or the row around the menu would change the selection. A colour or width
  // outside the choices offered leaves its group with none chosen. The folder choice appears once
  // there is a folder, and its empty value stands for none.
  return (
    <fieldset className="gc-style" onPointerDown={(event) => event.stopPropagation()}>
      <legend className="visually-hidden">{translate("grapher.lineSettingsTitle")}</legend>
      <ChoiceGroup
        className="gc-swatches"
        label={translate("grapher.color")}
        values={colorNumbers}
        chosen={colorNumbers.find((number) => GRAPH_PALETTE[Number(number)] === color) ?? null}
        onChoose={(number) => list.update(id, { color: GRAPH_PALETTE[Number(number)]! })}
        nameOf={(number) => translate(`grapher.colorName.${number}`)}
      >
        {(number) => <span style={{ background: shownColor(GRAPH_PALETTE[Number(number)]!, list.dark) }} />}
      </ChoiceGroup>
      {kind !== "points" && (
        <ChoiceGroup
          className="segments"
          label={translate("grapher.lineStyle")}
          values={styles}
          chosen={style}
          onChoose={(next) => list.update(id, { style: next === "solid" ? undefined : next })}
        >
          {(value) => translate(`grapher.style.${value}`)}
        </ChoiceGroup>
      )}
      <ChoiceGroup
        className="segments"
        label={translate("grapher.lineWidth")}
        values={widthNames}
        chosen={widthNames.find((name) => widths[name] === width) ?? null}
        onChoose={(name) => list.update(id, { width: name === "normal" ? undefined : widths[name] })}
      >
        {(name) => translate(`grapher.width.${name}`)}
      </ChoiceGroup>
      {kind === "points" && (
        <label className="gc-check">
          <input
            type="checkbox"
            checked={label}
            onChange={(event) => list.update(id, { label: event.target.checked || undefined })}
          />
          {translate("grapher.showLabel")}
        </label>
      )}
      {list.folders.length > 0 && (
        <label className="gc-check">
          {translate("grapher.folder")}
          <select
            className="field"
            value={folder}
            onChange={(event) => list.update(id, { folder: event.target.value || undefined })}
          >
            <option value="">{translate("grapher.noFolder")}</option>
            {list.folders.map((other) => (
              <option key={other.id} value={other.id}>
                {other.title || translate("grapher.folderUntitled")}
              </option>
            ))}
          </select>
        </label>
      )}
      <button type="button" className="btn" onClick={onClose}>
        {translate("grapher.done")}
      </button>
    </fieldset>
  );
}
