/*
 * Prints the sum of the sizes that startFiles gives for a built page, judged against the aim,
 * above a row for each file.
 */
import { startFiles } from "../startFiles.mjs";
import { printTable, verdict } from "./report.ts";

/** Kilobytes. */
const AIM = 230;

export function measureDownload(page: string): void {
  const files = startFiles(page);
  const total = files.reduce((sum, { size }) => sum + size, 0);
  // A kilobyte is 1000 bytes here, as in the aim: 230,000 bytes already miss it.
  const inKilobytes = (size: number) => (size / 1000).toFixed(1);
  printTable("Download before the first key, without fonts and pictures", [
    ["", "gzipped KB"],
    ["together", inKilobytes(total), verdict(total < AIM * 1000, `under ${AIM} KB`)],
    ...files.map(({ file, size }) => [file, inKilobytes(size)]),
  ]);
}
