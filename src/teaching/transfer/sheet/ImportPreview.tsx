/*
 * Shows the start of a delimited table so that the user can give each column a target list or skip
 * it. It holds no state: a choice goes out through onChoose, and the select changes once the
 * parent passes a new chosen. Columns, choices, counts and the cells of a row belong together by
 * index.
 */
import { translate } from "../../../ui/services/texts.ts";
import type { DataColumn, DelimitedTable } from "../delimited/index.ts";

/**
 * These limits shorten only what is displayed; the table and the columns are left as they are.
 */
const shownRows = 6;
const shownCharacters = 60;
const namedRows = 20;

export interface ImportPreviewProps {
  readonly table: DelimitedTable;
  readonly columns: readonly DataColumn[];
  readonly targets: readonly string[];
  /** For each column its target; none where it is skipped. */
  readonly chosen: readonly (string | undefined)[];
  /**
   * Values per column, in the order of columns; a missing entry is shown as 0.
   */
  readonly counts: readonly number[];
  /**
   * The empty option arrives as undefined, which means skip.
   */
  readonly onChoose: (column: number, target: string | undefined) => void;
}

/**
 * The text counts all bad rows, while the tooltip names at most the first 20 of them.
 */
function BadCells({ rows }: { readonly rows: readonly number[] }) {
  if (rows.length === 0) return null;
  return (
    <small className="io-bad" title={rows.slice(0, namedRows).join(", ")}>
      {translate("io.badCells", { n: rows.length })}
    </small>
  );
}

/** The first rows of a table, with the choice of a list above each column. */
export function ImportPreview({ table, columns, targets, chosen, counts, onChoose }: ImportPreviewProps) {
  // The header is itself a row of the table, so the body starts behind it: rows 1 to 6 with a
  // header, 0 to 5 without. Shorter tables show fewer rows, and a row that lacks a cell leaves it
  // empty.
  const first = table.hasHeader ? 1 : 0;
  return (
    <div className="io-preview">
      <table>
        <thead>
          <tr>
            {columns.map(({ name }, index) => (
              <th key={index} scope="col">
                <bdi>{name.slice(0, shownCharacters)}</bdi>
              </th>
            ))}
          </tr>
          <tr>
            {columns.map(({ name }, index) => (
              <td key={index}>
                <select
                  className="field"
                  aria-label={translate("io.targetFor", { column: name })}
                  value={chosen[index] ?? ""}
                  onChange={({ target }) => onChoose(index, target.value || undefined)}
                >
                  <option value="">{translate("io.skip")}</option>
                  {targets.map((target) => (
                    <option key={target}>{target}</option>
                  ))}
                </select>
              </td>
            ))}
          </tr>
        </thead>
        <tbody>
          {table.rows.slice(first, first + shownRows).map((row, place) => (
            <tr key={place}>
              {columns.map((_, index) => (
                <td key={index}>
                  {/* Between Arabic texts the sign of "-2" would stand behind it. */}
                  <bdi>{row[index]?.slice(0, shownCharacters)}</bdi>
                </td>
              ))}
            </tr>
          ))}
        </tbody>
        <tfoot>
          <tr>
            {columns.map(({ bad }, index) => (
              <td key={index}>
                {translate("io.values", { n: counts[index] ?? 0 })}
                <BadCells rows={bad} />
              </td>
            ))}
          </tr>
        </tfoot>
      </table>
    </div>
  );
}
