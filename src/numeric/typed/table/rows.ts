export type Delimiter = "," | "\t" | ";" | "|" | " ";

export type Rows = readonly (readonly string[])[];

/** How often the delimiter stands in a line outside quotes. */
export function countDelimiter(line: string, delimiter: Delimiter): number {
  let count = 0;
  let isQuoted = false;
  for (const character of line) {
    if (character === '"') isQuoted = !isQuoted;
    else if (character === delimiter && !isQuoted) count++;
  }
  return count;
}

/** Beyond this many cells, rows keep their own lengths: one long row among many short ones would fill the memory. */
const maxPaddedCells = 4_000_000;

/** Rows with empty cells up to the length of the longest. */
export function padded(rows: Rows): Rows {
  const width = rows.reduce((longest, row) => Math.max(longest, row.length), 0);
  if (width * rows.length > maxPaddedCells) return rows;
  return rows.map((row) =>
    row.length === width ? row : [...row, ...new Array<string>(width - row.length).fill("")],
  );
}

/**
 * The cells of a text. A blank as delimiter stands for runs of blanks and tabs. In a single column, a blank row may be a
 * blank cell.
 */
export function splitDelimited(text: string, delimiter: Delimiter, keepsBlankRows = false): Rows {
  const rows: string[][] = [];
  let row: string[] = [];
  let field = "";
  let wasQuoted = false;
  let isQuoted = false;

  const endField = () => {
    row.push(wasQuoted ? field : field.trim());
    field = "";
    wasQuoted = false;
  };
  const endRow = () => {
    endField();
    if (keepsBlankRows || row.length > 1 || row[0] !== "") rows.push(row);
    row = [];
  };

  for (let at = text.startsWith("\uFEFF") ? 1 : 0; at < text.length; at++) {
    const character = text.charAt(at);
    if (isQuoted) {
      if (character !== '"') field += character;
      else if (text[at + 1] === '"') {
        field += '"';
        at++;
      } else isQuoted = false;
    } else if (character === '"' && !wasQuoted && field.trim() === "") {
      field = "";
      isQuoted = true;
      wasQuoted = true;
    } else if (character === "\n" || character === "\r") {
      if (character === "\r" && text[at + 1] === "\n") at++;
      endRow();
    } else if (delimiter === " " && (character === " " || character === "\t")) {
      if (field !== "" || wasQuoted) endField();
    } else if (character === delimiter) endField();
    else field += character;
  }
  if (field !== "" || wasQuoted || row.length > 0) endRow();
  return padded(rows);
}
