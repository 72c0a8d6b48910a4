/*
 * Writes a notebook and the outputs of its last run as one Markdown text, without evaluating
 * anything itself. Each cell becomes a list of blocks, and the blocks are joined by empty lines at
 * the end. Text cells are kept as Markdown with their code spans turned into math, data cells give
 * only their table, and the others give their source in a fence followed by their results. Plots
 * are embedded as SVG data addresses. Escaping differs by place: typed Markdown keeps its marks,
 * while messages and names lose theirs.
 */
import { DEFAULT_TABLE_NAME, type NotebookCell, type NotebookDoc } from "../document/notebook.ts";
import type { CellOutput, CellOutputs, DataOutput, MathLine, TextTable } from "../evaluate/cellOutput.ts";
import { plot3dToSvg } from "../plots/plot3dToSvg.ts";
import { plotToSvg } from "../plots/plotToSvg.ts";
import { advErrorMessage, advNoteMessage } from "../render/advancedTexts.ts";
import { dataTableRows } from "../render/dataRows.ts";
import { hintMessage } from "../render/Hints.tsx";
import { linearMathToLatex, valueToLatex } from "../render/latex.ts";
import { latexInOwnWords } from "../render/ownWords.ts";

const MARKDOWN_TABLE_ROWS = 200;

/** Text that Markdown would otherwise read as marks of its own. */
const literal = (text: string): string => text.replace(/[\\`*_[\]<$]/g, "\\$&");

/** A backslash that stands before the sign already would cancel the new one, and becomes text too. */
const withBackslash = (text: string, sign: RegExp): string =>
  text.replace(sign, (found: string) => {
    // The match holds the backslashes already there plus the sign. The total must end up odd for
    // the sign to be escaped: none becomes one, one becomes three, two become three.
    const before = found.length - 1;
    return `${found.slice(0, before)}${before % 2 ? "\\\\" : "\\"}${found.slice(before)}`;
  });

/** A notebook has neither HTML nor pictures from elsewhere, so what looks like them is text: a<b is a comparison. */
const withoutMarkup = (text: string): string => withBackslash(text, /\\*<(?=[a-z/!?])|(?<=!)\[/gi);

export function markdownFence(text: string): string {
  // Counting starts at 2, so a fence has at least three backticks and is always one longer than
  // the longest run inside the text.
  const longest = (text.match(/`+/g) ?? []).reduce((length, run) => Math.max(length, run.length), 2);
  const fence = "`".repeat(longest + 1);
  return `${fence}\n${text}\n${fence}`;
}

/**
 * A bar would start a new column and a line break would end the row, so the first is escaped and
 * the second becomes a space.
 */
const tableCell = (text: string): string =>
  withBackslash(text, /\\*(?:[[|]|<(?=[a-z/!?]))/gi).replace(/\r\n?|\n/g, " ");

export function markdownTable(headers: readonly string[], rows: readonly (readonly string[])[]): string {
  const line = (cells: readonly string[]) => `| ${cells.join(" | ")} |`;
  // Positive only if rows are cut. Each row is built from the headers, so missing cells are filled
  // with empty text and surplus ones are dropped.
  const left = rows.length - MARKDOWN_TABLE_ROWS;
  return [
    line(headers.map(tableCell)),
    line(headers.map(() => "---")),
    ...rows
      .slice(0, MARKDOWN_TABLE_ROWS)
      .map((row) => line(headers.map((_, column) => tableCell(row[column] ?? "")))),
    ...(left > 0 ? [`| … ${left} more |${" |".repeat(headers.length - 1)}`] : []),
  ].join("\n");
}

/** A text cell is Markdown already, except that its code spans hold math. */
export function textCellToMarkdown(src: string): string {
  // Splitting with a capturing group puts the code spans at the odd indexes. An escaped backtick
  // opens no span. Within math, < is written as \lt so that it can't be read as the start of a
  // tag.
  return src
    .split(/(?<!\\)(`[^`\n]+`)/)
    .map((part, index) =>
      index % 2 === 1
        ? `$${linearMathToLatex(part.slice(1, -1)).replaceAll("<", "\\lt ")}$`
        : withoutMarkup(part),
    )
    .join("");
}

const failedLine = (input: string, message: string): string =>
  `> **${literal(input)}** — ${literal(message)}`;
const italic = (text: string): string => `*${text.replaceAll("*", "\\*")}*`;
const tableToMarkdown = ({ headers, rows }: TextTable): string => markdownTable(headers, rows);

/**
 * The order is a precedence: a table hides any value, and the advanced engine's own TeX replaces
 * the value only when it is finished, preferred and not empty. The approximation is shown only
 * beside a value.
 */
function resultToMarkdown({ table, adv, value, approx }: MathLine): string[] {
  if (table) return [tableToMarkdown(table)];
  if (adv?.status === "done" && adv.preferTex && adv.tex !== "") return [`$$${latexInOwnWords(adv.tex)}$$`];
  if (!value) return [];
  const companion = approx ? ` \\approx ${valueToLatex(approx)}` : "";
  return [`$$${latexInOwnWords(valueToLatex(value))}${companion}$$`];
}

export function mathLineToMarkdown(line: MathLine): string {
  const { input, error, adv, note, hints = [] } = line;
  const hintTexts = hints.map(hintMessage);
  // An error ends the line here: its hints join the message, and no result or note is written.
  if (error !== undefined) return failedLine(input, [error, ...hintTexts].join(". "));
  if (adv?.status === "error") return failedLine(input, advErrorMessage(adv));
  // An advanced answer that is neither done nor failed has no result to write, so only the input
  // is quoted.
  if (adv && adv.status !== "done") return `> **${literal(input)}**`;
  const notes = [
    ...(note === undefined ? [] : [note]),
    ...(adv?.notes ?? []).map(advNoteMessage),
    ...hintTexts,
  ];
  return [...resultToMarkdown(line), ...notes.map(italic)].join("\n\n");
}

/**
 * encodeURIComponent leaves parentheses as they are; image encodes them afterwards, since they
 * matter only inside a Markdown link.
 */
export const svgDataUri = (svg: string): string => `data:image/svg+xml;utf8,${encodeURIComponent(svg)}`;

/** Other programs know no style variables, and would paint black. */
const withPlainColors = (svg: string): string => svg.replace(/var\([^,()]+, ([^()]+)\)/g, "$1");

/** A parenthesis would end the address early. */
const image = (description: string, svg: string): string =>
  `![${literal(description)}](${svgDataUri(withPlainColors(svg)).replace(/[()]/g, (sign) => (sign === "(" ? "%28" : "%29"))})`;

function dataToMarkdown(name: string, { table, total, bound }: DataOutput): string[] {
  // If the table holds fewer rows than the data, both numbers are given, as in "200 of 1000 rows".
  const count = table.rows === total ? `${total} rows` : `${table.rows} of ${total} rows`;
  return [
    `**Table \`${name}\`** (${count})`,
    ...(table.columns.length > 0 ? [tableToMarkdown(dataTableRows(table))] : []),
    ...(bound.length > 0 ? [`Lists: ${bound.map((list) => `\`${list}\``).join(", ")}`] : []),
  ];
}

function outputToMarkdown(output: CellOutput | undefined): string[] {
  switch (output?.kind) {
    case "math":
      return output.lines.map(mathLineToMarkdown);
    case "plot2d": {
      const { plot, hints = [] } = output;
      return [image(plot.aria, plotToSvg(plot)), ...hints.map(hintMessage).map(italic)];
    }
    case "plot3d":
      return [image(output.plot.label, plot3dToSvg(output.plot))];
    case "error":
      return [`> ${literal(output.error)}`];
    // Covers a cell without output as well as waiting ones, which leave just their source.
    default:
      return [];
  }
}

function cellToMarkdown({ type, src, name }: NotebookCell, output: CellOutput | undefined): string[] {
  // The source of a data cell is not written, so without a data output the cell leaves nothing.
  if (type === "data")
    return output?.kind === "data" ? dataToMarkdown(name || DEFAULT_TABLE_NAME, output) : [];
  // Cells with only white space vanish, fence included. A text cell is converted from its source
  // alone and its output is not looked at.
  const source = src.trim();
  if (source === "") return [];
  return type === "text"
    ? [textCellToMarkdown(source)]
    : [markdownFence(source), ...outputToMarkdown(output)];
}

/** The notebook with the results of its last run as a Markdown text. */
export function notebookToMarkdown({ title, cells }: NotebookDoc, outputs: CellOutputs): string {
  const heading = title.trim() === "" ? [] : [`# ${withoutMarkup(title.trim())}`];
  const blocks = cells.flatMap((cell) => cellToMarkdown(cell, outputs.get(cell.id)));
  return `${[...heading, ...blocks].join("\n\n")}\n`;
}
