/*
 * Pairs names with measuring functions, keeps the pairs whose name contains one of the given
 * words, and runs them in table order. When no name matches, it prints the names that exist and
 * sets a failing exit code.
 */
import { measureDownload } from "./download.ts";
import { engineFiles, measureEngine } from "./engines.ts";
import { measureFullHistory } from "./fullHistory.ts";
import { measureGraphPage } from "./graphPage.ts";
import { measureKeyToPaint } from "./keyToPaint.ts";
import { measureLongWork } from "./longWork.ts";

/** Runs all measurements, or those whose name contains one of the words. */
export async function run(output: string, words: readonly string[]): Promise<void> {
  const page = `${output}/page`;
  const measurements: readonly (readonly [name: string, measure: () => void | Promise<void>])[] = [
    ["download", () => measureDownload(page)],
    ["paint", () => measureKeyToPaint(page, `${output}/emptyPage`)],
    ["history", () => measureFullHistory(page)],
    ["graph page", () => measureGraphPage(page)],
    ["long work", () => measureLongWork(page)],
    ...engineFiles.map((file) => [file, () => measureEngine(file)] as const),
  ];
  // Matching is by case-sensitive substring, so "graph" picks "graph page" and "Graph" doesn't.
  const wanted = measurements.filter(
    ([name]) => words.length === 0 || words.some((word) => name.includes(word)),
  );
  // Each measurement ends before the next begins, and one that throws stops the rest.
  for (const [, measure] of wanted) await measure();
  if (wanted.length > 0) return;
  console.error(
    `There are only these measurements:\n${measurements.map(([name]) => `  ${name}`).join("\n")}`,
  );
  process.exitCode = 1;
}
