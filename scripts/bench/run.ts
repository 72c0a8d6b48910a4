import { measureDownload } from "./download.ts";
import { measureEngines } from "./engines.ts";
import { measureKeyToPaint } from "./keyToPaint.ts";

/** Runs all measurements, or those whose name contains one of the words. */
export async function run(output: string, words: readonly string[]): Promise<void> {
  const wanted = (name: string) => words.length === 0 || words.some((word) => name.includes(word));
  if (wanted("download")) measureDownload(`${output}/page`);
  await measureEngines(wanted);
  if (wanted("paint")) await measureKeyToPaint(`${output}/page`, `${output}/emptyPage`);
}
