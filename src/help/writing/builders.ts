import type { ManualBlock, ManualExample, MethodStep } from "../records.ts";

/** Key ids as one text, "2nd sin 3 0", or as a list that a function has made. */
export type Keys = string | readonly string[];

/** Splits at every single blank, so that a doubled one shows up as a key without a name. */
export function splitKeys(keys: string): string[] {
  return keys.split(" ");
}

export function keyList(keys: Keys): readonly string[] {
  if (typeof keys !== "string") return keys;
  return keys === "" ? [] : splitKeys(keys);
}

/** One list out of several parts, in the order in which they are pressed. */
export const pressed = (...parts: readonly Keys[]): string[] => parts.flatMap(keyList);

export const repeatedKey = (key: string, times: number): string[] => Array<string>(times).fill(key);

export function step(say: string, keys: Keys): MethodStep {
  return { say, keys: keyList(keys) };
}

/** A step of a manual's example after which the page shows the display. */
export function shownStep(say: string, keys: Keys): MethodStep {
  return { ...step(say, keys), shot: true };
}

type ExampleExtras = Pick<ManualExample, "formula" | "result" | "notes">;

export function example(
  title: string,
  steps: readonly MethodStep[],
  expect: readonly string[],
  extras: ExampleExtras = {},
): ManualBlock {
  return { example: { title, steps, expect, ...extras } };
}

const numberWord = /^(-?)([\d.]+)(?:e(-?)(\d+))?$/;

/**
 * The keys of a script such as "12.5 enter -3e-2 mul", for the stack models: a number is one word, and its signs are
 * pressed after its digits. `wordKeys` reads the other words, which are key ids if it isn't given.
 */
export function scriptKeys(
  script: string,
  wordKeys: (word: string) => readonly string[] = (word) => [word],
): string[] {
  const words = script.split(/\s+/).filter((word) => word !== "");
  return words.flatMap((word) => {
    const number = numberWord.exec(word);
    if (!number) return wordKeys(word);
    const [, minus, mantissa = "", exponentMinus, exponent] = number;
    return [
      ...[...mantissa].map((character) => (character === "." ? "dot" : character)),
      ...(minus ? ["chs"] : []),
      ...(exponent ? ["eex", ...exponent] : []),
      ...(exponentMinus ? ["chs"] : []),
    ];
  });
}

/** What to do, its keys as a script, and whether the page shows the display after this step too. */
export type ScriptedStep = readonly [say: string, script: string, isShown?: boolean];

/** Writes the examples of a manual whose keys are scripts; `keysOf` reads them. */
export const scriptedExamples =
  (keysOf: (script: string) => readonly string[]) =>
  (
    title: string,
    steps: readonly ScriptedStep[],
    expect: readonly string[],
    extras: ExampleExtras = {},
  ): ManualBlock => {
    const played = steps.map(([say, script, isShown = false]) =>
      (isShown ? shownStep : step)(say, keysOf(script)),
    );
    return example(title, played, expect, extras);
  };

/** The display after some keys. */
export function screen(keys: Keys, caption: string): ManualBlock {
  return { screen: { keys: keyList(keys), caption } };
}

export function table(head: readonly string[], rows: readonly (readonly string[])[]): ManualBlock {
  return { table: { head, rows } };
}

/** The calculator with some of its keys marked. */
export function markedKeys(keys: Keys, caption: string): ManualBlock {
  return { screen: { keys: [], caption, frame: "device", highlight: keyList(keys) } };
}

export function flowDiagram(caption: string, steps: readonly string[]): ManualBlock {
  return { diagram: { kind: "flow", caption, steps } };
}

/** What the stack holds after each key, from X up. Levels that aren't named are empty. */
export function stackDiagram(
  caption: string,
  steps: readonly (readonly [key: string, ...levels: string[]])[],
): ManualBlock {
  const columns = steps.map(([key, x = "", y = "", z = "", t = ""]) => ({ key, stack: [x, y, z, t] }));
  return { diagram: { kind: "stack", caption, steps: columns } };
}
