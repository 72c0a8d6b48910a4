import type { Machine } from "./contract.ts";
import { type PlayedMachine, pressKeys } from "./playing.ts";
import type { Screen, ScreenLine } from "./screen.ts";

/** A journey whose display differs from what its line in the cases text promises. */
export interface JourneyFailure {
  readonly line: number;
  readonly keys: string;
  readonly expected: string;
  readonly actual: string;
}

const lineTexts = (lines: readonly ScreenLine[] = []): string[] => lines.map((line) => line.text);

/** What a reader sees, from top to bottom. */
export function screenTexts(screen: Screen): string[] {
  switch (screen.kind) {
    case "text":
      return lineTexts(screen.lines);
    case "rpn": {
      // Where one line must stand for the display, a message hides the entry and the entry hides X.
      const [x, ...above] = lineTexts(screen.stack);
      return [...above.reverse(), screen.message ?? screen.entry?.text ?? x ?? ""];
    }
    case "graph":
      return [...lineTexts(screen.top), ...lineTexts(screen.bottom)];
    case "table": {
      const selectedRow = screen.selected ? screen.rows[screen.selected.row] : undefined;
      const shown = selectedRow ? [selectedRow] : [screen.header, ...screen.rows];
      return [...shown.map((cells) => cells.join(" ")), ...lineTexts(screen.bottom)];
    }
  }
}

/** Presses key ids separated by blanks; `a+b` presses both in turn. Answers the machine. */
export function play<Played extends PlayedMachine>(machine: Played, keys: string): Played {
  pressKeys(
    machine,
    keys.split(/\s+/).filter((key) => key !== ""),
  );
  return machine;
}

const tidy = (text: string): string => text.replace(/\s+/g, " ").trim();

function seenLines(screen: Screen, count: number): string {
  const texts = screenTexts(screen)
    .map(tidy)
    .filter((text) => text !== "");
  return texts.slice(-count).join(" | ");
}

/**
 * Plays a cases text, one journey a line: `keys ==> what the display then shows`.
 * Every line starts on a fresh machine. Lines of the display are separated by " | " and compared
 * from the bottom, blank lines left out; an empty expectation means an empty display.
 */
export function runJourneys(text: string, create: () => Machine): JourneyFailure[] {
  const failures: JourneyFailure[] = [];
  text.split("\n").forEach((row, index) => {
    if (row.trim() === "" || row.trimStart().startsWith("#")) return;
    const arrow = row.indexOf("==>");
    const keys = tidy(arrow < 0 ? row : row.slice(0, arrow));
    if (arrow < 0) {
      failures.push({ line: index + 1, keys, expected: "a line with ==>", actual: "" });
      return;
    }
    const parts = row
      .slice(arrow + 3)
      .split(/\s\|(?=\s|$)/)
      .map(tidy);
    const expected = parts.join(" | ");
    const machine = create();
    let actual: string;
    try {
      play(machine, keys);
      actual = seenLines(machine.screen(), expected === "" ? Number.POSITIVE_INFINITY : parts.length);
    } catch (error) {
      actual = `thrown: ${error instanceof Error ? error.message : String(error)}`;
    }
    if (actual !== expected) failures.push({ line: index + 1, keys, expected, actual });
  });
  return failures;
}
