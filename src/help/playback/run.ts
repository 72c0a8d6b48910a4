import type { Machine } from "../../machines/contract.ts";
import { loadEngine } from "../../machines/loader.ts";
import { pressKeys } from "../../machines/playing.ts";
import type { Screen, ScreenLine } from "../../machines/screen.ts";
import { modelKeyInfo } from "../../packs/modelKeyInfo.ts";
import type { Method } from "../records.ts";

/*
 * Methods and displays without a browser: the calculator page, the manual's figures and the check of all content
 * press the same keys and compare in the same way.
 */

const texts = (lines: readonly ScreenLine[] = []): string[] => lines.map((line) => line.text);

/** Everything that the display says, line by line. */
export function screenLines(screen: Screen): string[] {
  switch (screen.kind) {
    case "text":
      return texts(screen.lines);
    case "graph":
      return [...texts(screen.top), ...texts(screen.bottom)];
    case "table":
      return [...[screen.header, ...screen.rows].map((cells) => cells.join(" | ")), ...texts(screen.bottom)];
    case "rpn":
      return [
        ...(screen.message === undefined ? [] : [screen.message]),
        ...texts(screen.stack).reverse(),
        ...(screen.entry ? [screen.entry.text] : []),
      ];
  }
}

export function norm(text: string): string {
  return text.replace(/\s+/g, " ").trim();
}

/** A menu that is still open would count as the last line. */
function withoutMenuKeys(screen: Screen): Screen {
  return screen.kind === "text" ? { ...screen, lines: screen.lines.filter(({ keys }) => !keys) } : screen;
}

/** The display, or its last lines, as one text: lines apart by a blank, blank lines left out. */
export function shownText(screen: Screen, lastLines = Number.POSITIVE_INFINITY): string {
  return screenLines(Number.isFinite(lastLines) ? withoutMenuKeys(screen) : screen)
    .map(norm)
    .filter((line) => line !== "")
    .slice(-lastLines)
    .join(" ");
}

/** The expected texts that the display, or its last lines, doesn't show. One text may run from a line into the next. */
export function missing(
  screen: Screen,
  expected: readonly string[],
  lastLines?: number,
  shows = (shown: string, text: string) => shown.includes(text),
): string[] {
  const shown = shownText(screen, lastLines);
  return expected.filter((text) => !shows(shown, norm(text)));
}

/**
 * How many of the last lines show all that is expected. Some models keep earlier entries on the display: there a
 * wrong answer would pass for the right one that stands above it.
 */
export function linesNeeded(isShown: (lastLines: number) => boolean): number {
  for (let count = 1; count < 20; count++) if (isShown(count)) return count;
  return Number.POSITIVE_INFINITY;
}

export function methodKeys(method: Pick<Method, "steps">): string[] {
  return method.steps.flatMap((step) => step.keys ?? []);
}

/** The keys that bring a model to its main screen. */
export function startKeys(model: string): readonly string[] {
  return modelKeyInfo[model]?.start ?? [];
}

/** Everything that is pressed for a method, from any screen of a calculator in its usual state. */
export function playKeys(method: Pick<Method, "model" | "steps">): string[] {
  return [...startKeys(method.model), ...methodKeys(method)];
}

/** A new calculator on its main screen. */
export async function startMachine(model: string): Promise<Machine> {
  const machine = (await loadEngine(model)).create();
  pressKeys(machine, startKeys(model));
  return machine;
}
