/** How often the delimiter stands in a line outside quotes. */
export function countDelimiter(line: string, delimiter: string): number {
  let count = 0;
  let isQuoted = false;
  for (const character of line) {
    if (character === '"') isQuoted = !isQuoted;
    else if (character === delimiter && !isQuoted) count++;
  }
  return count;
}

/**
 * Whether 1,5 and 2,25 can be numbers of one column. A spreadsheet writes 2,5 or 2,50 in it, but not both: 1,5 and 2,10
 * are pairs.
 */
export function canBeDecimals(texts: readonly string[]): boolean {
  const decimals = texts.map((text) => /,(\d*)/.exec(text)?.[1] ?? "").filter((digits) => digits !== "");
  return (
    new Set(decimals.map(({ length }) => length)).size < 2 || !decimals.some((digits) => digits.endsWith("0"))
  );
}

/**
 * Whether points part thousands in a column, where people write them so: they do in 2.500 and 3.200, and not in the
 * 1.251 and 2.340 of a measuring device.
 */
export function canBeThousands(texts: readonly string[]): boolean {
  const whole = texts.filter((text) => text.includes(".")).map((text) => text.trim().split(",")[0]!);
  const isGrouped = whole.every((text) => /^[-+−–]?[1-9]\d{0,2}(?:\.\d{3})+$/.test(text));
  return isGrouped && whole.filter((text) => text.endsWith("0")).length * 2 >= whole.length;
}

const isBlankText = (text: string): boolean => text.trim() === "";

/**
 * The cells of a delimited text, each row as long as it is written. A blank as delimiter stands for runs of blanks and
 * tabs. In a single column, a blank row may be a blank cell.
 */
export function splitDelimitedRows(text: string, delimiter: string, keepsBlankRows = false): string[][] {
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
    } else if (character === '"' && !wasQuoted && isBlankText(field)) {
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
  return rows;
}
