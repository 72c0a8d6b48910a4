/** What one picture of a screen that is renewed sixty times a second may take. */
export const FRAME = 1000 / 60;

/** The value below which the given share of the samples lies. */
export function quantile(samples: readonly number[], share: number): number {
  const sorted = [...samples].sort((a, b) => a - b);
  return sorted[Math.min(sorted.length - 1, Math.floor(sorted.length * share))] ?? Number.NaN;
}

export const inMs = (time: number): string => time.toFixed(time < 1 ? 3 : 1);

/** The last cell of a row: the aim, and whether it was met. */
export const verdict = (isMet: boolean, aim: string): string => `${isMet ? "✓" : "✗"} ${aim}`;

/** A verdict on milliseconds. */
export const under = (time: number, most: number): string =>
  verdict(time < most, `under ${Number(most.toFixed(1))} ms`);

const isText = (cell: string) => /^[✓✗]/.test(cell);

/** Prints a table: the first column and the aims left-aligned, numbers right-aligned. */
export function printTable(title: string, rows: readonly (readonly string[])[]): void {
  const columns = Math.max(...rows.map((row) => row.length));
  const widths = Array.from({ length: columns }, (_, column) =>
    Math.max(...rows.map((row) => row[column]?.length ?? 0)),
  );
  console.log(`\n${title}`);
  for (const row of rows) {
    const cells = row.map((cell, column) =>
      column === 0 || isText(cell) ? cell.padEnd(widths[column] ?? 0) : cell.padStart(widths[column] ?? 0),
    );
    console.log(`  ${cells.join("  ")}`.trimEnd());
  }
}
