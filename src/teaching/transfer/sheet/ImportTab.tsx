/*
 * Takes numbers from pasted text or an opened file, shows them as columns with a proposed list for
 * those that hold numbers, and stores the chosen ones in the machine. `OpenImportTab` holds the
 * source, the sheet and the options and derives the table from them; `ImportTable` adds the choice
 * of lists and runs the import. Failures go back up through `onFailure`, so reading and storing
 * share one message. Whatever replaces the source must go through `replace`, or a slow file could
 * overwrite newer input.
 */
import { useId, useMemo, useRef, useState } from "react";
import { inOwnDirection } from "../../../ui/services/direction.ts";
import { pickFiles } from "../../../ui/services/files.ts";
import { pasteColumns } from "../../../ui/services/pasting.ts";
import { type MessageKey, translate } from "../../../ui/services/texts.ts";
import {
  type DelimitedOptions,
  type DelimitedTable,
  type Delimiter,
  tableColumns,
} from "../delimited/index.ts";
import { programErrorText } from "../programs/programErrorText.ts";
import { ImportPreview } from "./ImportPreview.tsx";
import {
  countRows,
  defaultTargets,
  hasReplacedWork,
  importedValues,
  importTargets,
  pastedTable,
  sheetTable,
  storeLists,
} from "./importing.ts";
import { Failure, FileButton, Note, TickBox } from "./parts.tsx";
import type { ExchangeInputs } from "./sheetInputs.ts";
import { readSource, type Source } from "./source.ts";

const accepted =
  ".csv,.tsv,.txt,.xlsx,text/csv,text/plain,text/tab-separated-values,application/vnd.openxmlformats-officedocument.spreadsheetml.sheet";

/**
 * The empty string stands for automatic detection, because an option's value is a string;
 * `TableOptions` turns it back into undefined. "|" is shown as it is and is no message key.
 */
const delimiterChoices: readonly { readonly delimiter: Delimiter | ""; readonly label: MessageKey | "|" }[] =
  [
    { delimiter: "", label: "io.delimAuto" },
    { delimiter: ",", label: "io.delimComma" },
    { delimiter: "\t", label: "io.delimTab" },
    { delimiter: ";", label: "io.delimSemicolon" },
    { delimiter: " ", label: "io.delimSpace" },
    { delimiter: "|", label: "|" },
  ];

/** More columns than people choose from; each is drawn with a choice of all lists. */
const maxColumns = 256;

const noSource: Source = { text: "" };

/**
 * Sheets win over text. Null means that there is nothing to preview: an empty or absent sheet, or
 * text of nothing but white space.
 */
function tableOf({ text, sheets }: Source, sheet: number, options: DelimitedOptions): DelimitedTable | null {
  if (sheets) {
    const rows = sheets[sheet]?.rows ?? [];
    return rows.length > 0 ? sheetTable(rows, options) : null;
  }
  return text.trim() === "" ? null : pastedTable(text, options);
}

interface TableOptionsProps {
  readonly table: DelimitedTable;
  /**
   * False for a source with sheets. An opened text file counts as pasted, since it too has to be
   * split into cells.
   */
  readonly isPasted: boolean;
  readonly options: DelimitedOptions;
  readonly onOptions: (options: DelimitedOptions) => void;
}

/**
 * The tick boxes show what the table was read with, detected or chosen, and a click fixes that one
 * option. The delimiter shows the person's own choice instead, so it stays on automatic after a
 * detection.
 */
function TableOptions({ table, isPasted, options, onOptions }: TableOptionsProps) {
  return (
    <>
      {isPasted && (
        <>
          <label className="io-choice">
            {translate("io.delimiter")}
            <select
              className="field"
              value={options.delimiter ?? ""}
              onChange={({ target }) =>
                onOptions({ ...options, delimiter: (target.value || undefined) as Delimiter | undefined })
              }
            >
              {delimiterChoices.map(({ delimiter, label }) => (
                <option key={delimiter} value={delimiter}>
                  {label === "|" ? label : translate(label)}
                </option>
              ))}
            </select>
          </label>
          <TickBox
            checked={table.decimalComma}
            onChange={(decimalComma) => onOptions({ ...options, decimalComma })}
          >
            {translate("io.decimalComma")}
          </TickBox>
        </>
      )}
      <TickBox checked={table.hasHeader} onChange={(hasHeader) => onOptions({ ...options, hasHeader })}>
        {translate("io.header")}
      </TickBox>
    </>
  );
}

const importedText = (n: number, cells: number): string =>
  cells === 0 ? translate("io.imported", { n }) : translate("io.importedWithout", { n, cells });

interface ImportTableProps extends ExchangeInputs {
  readonly table: DelimitedTable;
  readonly onFailure: (text: string | null) => void;
}

function ImportTable(props: ImportTableProps) {
  const { table, onFailure, machine, modelId, modelName, onChanged, toast, offerReturn } = props;
  const columns = useMemo(() => tableColumns(table).slice(0, maxColumns), [table]);
  const names = columns.map(({ name }) => name);
  const targets = importTargets(machine, modelId, names);
  // Another table or other lists ask for a new choice.
  const subject = JSON.stringify([modelId, names, targets]);
  // The choice is kept with the subject it was made for, so an outdated one is ignored without a
  // reset. Editing numbers alone keeps it, as the subject holds names and not values.
  const [choice, setChoice] = useState<{ subject: string; chosen: readonly (string | undefined)[] } | null>(
    null,
  );
  // Proposals are worked out anew until the first choice by hand, which copies them for the other
  // columns too.
  const chosen =
    choice?.subject === subject ? choice.chosen : defaultTargets(modelId, columns, targets, table.hasHeader);

  const used = chosen.filter((target) => target !== undefined);
  // Two columns that both go into L1 make a set of 1 from 2 entries. The button is then disabled,
  // since `Object.fromEntries` would keep just the last of them.
  const hasDuplicates = new Set(used).size < used.length;
  const values = importedValues(columns, chosen);
  const rows = countRows(columns, chosen);

  const runImport = async () => {
    const lists = values.flatMap((list, index): [string, readonly number[]][] => {
      const target = chosen[index];
      return target !== undefined && list.length > 0 ? [[target, list]] : [];
    });
    // Reached when the chosen columns hold no numbers: the button looks at targets, not at values.
    if (lists.length === 0) return;
    const leftOut = columns.reduce((sum, { bad }, index) => sum + (chosen[index] ? bad.length : 0), 0);
    // Taken before anything is stored: it is both what the result is compared with and the state
    // that `offerReturn` gets.
    const before = machine.serialize();
    let problem: string | null = null;
    try {
      // A cut list is known only after storing, so what did fit is already in the machine when the
      // problem is told.
      const cut = storeLists(machine, Object.fromEntries(lists));
      if (cut !== undefined) problem = translate("io.listCut", { list: cut });
    } catch (error) {
      // No return here: the message, `onChanged` and the comparison below follow after an error as
      // well.
      problem = programErrorText(error);
    }
    onFailure(problem);
    onChanged();
    const text = problem ?? importedText(lists.length, leftOut);
    // The offer to return carries the text itself. Without an offer a problem gets no toast, as
    // `onFailure` already shows it.
    if (await hasReplacedWork(machine, modelId, before)) offerReturn(before, text);
    else if (problem === null) toast(text);
  };

  return (
    <>
      <ImportPreview
        table={table}
        columns={columns}
        targets={targets}
        chosen={chosen}
        counts={columns.map((column, index) => (chosen[index] ? values[index]! : column.values).length)}
        onChoose={(index, target) =>
          setChoice({ subject, chosen: chosen.map((old, at) => (at === index ? target : old)) })
        }
      />
      {rows.shown < rows.total && <Note>{translate("nb.rowsShown", rows)}</Note>}
      {hasDuplicates && <Failure text={translate("io.duplicateTarget")} />}
      <button
        type="button"
        className="btn primary"
        disabled={hasDuplicates || used.length === 0}
        onClick={runImport}
      >
        {translate("io.import", { model: modelName })}
      </button>
    </>
  );
}

function OpenImportTab(inputs: ExchangeInputs) {
  const [source, setSource] = useState(noSource);
  const [sheet, setSheet] = useState(0);
  // Empty means that delimiter, decimal comma and header are all detected.
  const [options, setOptions] = useState<DelimitedOptions>({});
  const [failure, setFailure] = useState<string | null>(null);
  /** Counts what replaces the source: a file that comes later than newer input is dropped. */
  const changes = useRef(0);
  const textId = useId();

  const replace = (next: Source) => {
    // Makes a file that is still being read outdated, also when the person types or clears.
    changes.current++;
    setSource(next);
    setFailure(null);
  };
  const openFile = async () => {
    const [file] = await pickFiles(accepted);
    if (!file) return;
    // The number is taken before reading starts. If it is 4 and the person types meanwhile, the
    // counter stands at 5, and the file is dropped when it arrives.
    const change = ++changes.current;
    setFailure(null);
    try {
      const opened = await readSource(file);
      if (change !== changes.current) return;
      replace(opened);
      setSheet(0);
      // Options set for the previous source don't carry over to a file, whereas typing in the text
      // field keeps them.
      setOptions({});
    } catch (error) {
      // The error of an outdated file is dropped too; it would stand beside input that it has
      // nothing to do with.
      if (change !== changes.current) return;
      setFailure(translate("io.readError", { error: programErrorText(error) }));
    }
  };

  const { text, sheets, fileName } = source;
  // The memo also keeps the table's identity between renders, on which `ImportTable` bases its own
  // memo of the columns.
  const table = useMemo(() => tableOf(source, sheet, options), [source, sheet, options]);
  // The choice of sheets doesn't depend on a table, so a person can leave an empty first sheet.
  // While a workbook is open the text field is disabled until it is cleared.
  return (
    <>
      <label htmlFor={textId}>{translate("io.pasteLabel")}</label>
      <textarea
        id={textId}
        className="io-text"
        dir="ltr"
        rows={5}
        spellCheck={false}
        placeholder={"x, y\n1, 2\n3, 4"}
        value={text}
        disabled={sheets !== undefined}
        onChange={(event) => replace({ text: event.target.value })}
        onPaste={pasteColumns}
      />
      <div className="io-line">
        <FileButton
          hint={fileName === undefined ? translate("io.fileHint") : inOwnDirection(fileName)}
          onPress={openFile}
        />
        {(text !== "" || sheets) && (
          <button type="button" className="btn io-chip" onClick={() => replace(noSource)}>
            {translate("io.clear")}
          </button>
        )}
      </div>
      {failure !== null && <Failure text={failure} />}
      {!table && failure === null && <Note>{translate("io.empty")}</Note>}
      {(table || (sheets && sheets.length > 1)) && (
        <div className="io-line">
          {sheets && sheets.length > 1 && (
            <label className="io-choice">
              {translate("io.sheet")}
              <select
                className="field"
                value={sheet}
                onChange={({ target }) => setSheet(Number(target.value))}
              >
                {sheets.map(({ name }, index) => (
                  <option key={index} value={index}>
                    {name}
                  </option>
                ))}
              </select>
            </label>
          )}
          {table && (
            <TableOptions table={table} isPasted={!sheets} options={options} onOptions={setOptions} />
          )}
        </div>
      )}
      {table && <ImportTable {...inputs} table={table} onFailure={setFailure} />}
    </>
  );
}

/** Columns of numbers from text or a spreadsheet into the calculator's lists. */
export function ImportTab(inputs: ExchangeInputs) {
  if (!inputs.machine.setLists) return <Note>{translate("io.noLists")}</Note>;
  if (inputs.locked) return <Note>{translate("io.examLocked")}</Note>;
  // The state lives in this inner component, so the returns above skip no hooks. Locking unmounts
  // it, and the pasted text is gone.
  return <OpenImportTab {...inputs} />;
}
