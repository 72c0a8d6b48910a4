/*
 * Edits the name, the sorting and the filter of a data cell. Nothing is sorted or filtered here:
 * each change goes to onChange, and the fields show what comes back in the cell. The columns to
 * sort by come from the table of the last run, so without one only the unsorted choice is offered.
 * A direction can be chosen as soon as sortBy is set.
 */
import { useId } from "react";
import { translate } from "../../ui/services/texts.ts";
import { type DataTable, findColumn } from "../data/dataTable.ts";
import {
  type DataSettings,
  DEFAULT_TABLE_NAME,
  isTableName,
  type NotebookCell,
  type SortDirection,
  TEXT_LIMITS,
} from "../document/notebook.ts";

export interface DataControlsProps {
  readonly cell: NotebookCell;
  /** As the last run has read it. */
  readonly table: DataTable | undefined;
  /**
   * Carries only the part that changes, the name or the data, so the owner has to merge it into
   * the cell.
   */
  readonly onChange: (change: Pick<NotebookCell, "name" | "data">) => void;
}

/** The name of a table, and which of its rows count in which order. */
export function DataControls({ cell, table, onChange }: DataControlsProps) {
  const { name = DEFAULT_TABLE_NAME, data = {} } = cell;
  // Ties the label to the first select; a fixed id would be doubled as soon as two data cells are
  // on the page.
  const id = useId();
  // A file may name the column by its label.
  const sortedBy = table && data.sortBy ? table.columns[findColumn(table, data.sortBy)]?.key : undefined;
  // The old settings are spread first, because onChange gets the whole data object. Choosing desc
  // while a filter is set thus keeps the filter. A key given as undefined still overwrites the old
  // value, which is how an emptied filter or sorting is cleared.
  const changeData = (change: DataSettings) => onChange({ data: { ...data, ...change } });
  const rename = (typed: string) => {
    // Everything but ASCII letters, digits and the underscore is dropped, so "my table" is tried
    // as "mytable".
    const next = typed.replace(/\W/g, "");
    // A name that isn't allowed is ignored, and the field, which shows the cell's name, stays as
    // it was. Emptying the field brings back the default name at once.
    if (next === "" || isTableName(next)) onChange({ name: next || DEFAULT_TABLE_NAME });
  };
  return (
    <div className="nb-data-controls">
      <label>
        {translate("nb.tableName")}
        <input
          className="nb-field is-code"
          value={name}
          maxLength={16}
          dir="ltr"
          autoCapitalize="off"
          autoCorrect="off"
          autoComplete="off"
          spellCheck={false}
          onChange={(event) => rename(event.target.value)}
        />
      </label>
      <div>
        <label htmlFor={id}>{translate("nb.sortBy")}</label>
        <span className="nb-sorting">
          <select
            id={id}
            className="nb-field"
            value={sortedBy ?? ""}
            onChange={(event) => changeData({ sortBy: event.target.value || undefined })}
          >
            <option value="">{translate("nb.sortNone")}</option>
            {table?.columns.map(({ key, label }) => (
              <option key={key} value={key}>
                {label}
              </option>
            ))}
          </select>
          {data.sortBy && (
            <select
              className="nb-field"
              aria-label={translate("nb.sortBy")}
              value={data.sortDir ?? "asc"}
              onChange={(event) => changeData({ sortDir: event.target.value as SortDirection })}
            >
              <option value="asc">{translate("nb.asc")}</option>
              <option value="desc">{translate("nb.desc")}</option>
            </select>
          )}
        </span>
      </div>
      <label>
        {translate("nb.filter")}
        <input
          className="nb-field is-code"
          value={data.filter ?? ""}
          maxLength={TEXT_LIMITS.filter}
          placeholder={translate("nb.filterPh")}
          dir="ltr"
          autoCapitalize="off"
          autoCorrect="off"
          autoComplete="off"
          spellCheck={false}
          onChange={(event) => changeData({ filter: event.target.value || undefined })}
        />
      </label>
    </div>
  );
}
