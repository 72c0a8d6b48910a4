import type { ManualBlock, ManualExample } from "../../records.ts";
import { example, shownStep, step, table } from "../../writing.ts";

/*
 * Examples of this manual name their keys in scripts: "12.5 enter 3 add". A number is one word, all other words are
 * key ids of the pack.
 */

export function expandRpnKeyScript(script: string): string[] {
  return script
    .trim()
    .split(/\s+/)
    .flatMap((word) => {
      if (!/^[\d.]+$/.test(word)) return [word];
      return [...word].map((character) => (character === "." ? "dot" : character));
    });
}

/** What to do, its keys, and whether the page shows the display after this step too. */
export type ScriptedStep = readonly [say: string, script: string, isShown?: boolean];

export function rpnManualExample(
  title: string,
  steps: readonly ScriptedStep[],
  expect: readonly string[],
  extra: Pick<ManualExample, "result" | "erases"> = {},
): ManualBlock {
  const played = steps.map(([say, script, isShown = false]) =>
    (isShown ? shownStep : step)(say, expandRpnKeyScript(script)),
  );
  return example(title, played, expect, extra);
}

/** What each key does by itself and after the two prefix keys. */
export const keyTable = (rows: readonly (readonly string[])[]): ManualBlock =>
  table(["Key", "Alone", "After {{f}}", "After {{g}}"], rows);

/** 200,000 over 30 years at 6 % a year, paid back monthly. */
export const loanSetupScript = "360 n 6 g i 200000 pv 0 fv";
