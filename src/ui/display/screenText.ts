import type { Screen, ScreenIndicators, ScreenLine } from "../../machines/screen.ts";
import type { ScreenSpec } from "../../packs/pack.ts";
import type { DisplayOptions } from "./Display.tsx";
import type { AspectLimits } from "./deviceLayout.ts";
import { segmentAspect } from "./segmentSize.ts";

type RpnScreen = Extract<Screen, { kind: "rpn" }>;

const registerNames = ["X", "Y", "Z", "T"] as const;

function texts(lines: readonly ScreenLine[] | undefined): string[] {
  return (lines ?? []).map((line) => line.text);
}

/** The line that a display of one line shows. */
export function lastWrittenLine(lines: readonly ScreenLine[]): ScreenLine | undefined {
  return lines.filter((line) => line.text.trim() !== "").at(-1);
}

/** What stands in the X register's place when only that is shown. */
export function rpnMainText({ message, entry, stack }: RpnScreen): string {
  return message ?? entry?.text ?? stack[0]?.text ?? "";
}

/** The stack as labelled lines, T on top; a message is a line of its own below X. */
export function rpnLines({ stack, entry, message }: RpnScreen): ScreenLine[] {
  const lines: ScreenLine[] = registerNames
    .slice(0, stack.length)
    .map((name, level) => ({ ...stack[level]!, text: `${name}: ${stack[level]!.text}` }));
  if (entry) {
    const text = `X: ${entry.text}`;
    lines[0] = { ...entry, text, cursorCol: text.length };
  }
  lines.reverse();
  if (message !== undefined) lines.push({ text: message, inverse: true });
  return lines;
}

/** The small words beside the text. */
export const indicatorWords = ({ angle, extra = [] }: ScreenIndicators): readonly string[] =>
  angle ? [angle, ...extra] : extra;

/** Everything that a screen says, for reading it line by line. */
export function screenReaderLines(screen: Screen): string[] {
  return everyText(screen)
    .map((text) => text.trim())
    .filter((text) => text !== "");
}

function everyText(screen: Screen): string[] {
  switch (screen.kind) {
    case "text":
      return texts(screen.lines);
    case "rpn": {
      const { stack, entry, message } = screen;
      const levels = stack.map((line, level) =>
        stack.length === 1 ? line.text : `${registerNames[level] ?? level + 1} ${line.text}`,
      );
      return [...levels.reverse(), entry?.text ?? "", message ?? ""];
    }
    case "graph":
      return [
        ...texts(screen.top),
        screen.curves.map((curve) => curve.id).join(", "),
        ...texts(screen.bottom),
      ];
    case "table":
      return [screen.header, ...screen.rows].map((cells) => cells.join(", ")).concat(texts(screen.bottom));
  }
}

/** The shape that the LCD of a model should have. */
export function screenAspect(spec: ScreenSpec, opts: Pick<DisplayOptions, "stackView">): AspectLimits {
  const { kind, cols, rows, pixelW, pixelH } = spec;
  const pixelAspect = pixelW && pixelH ? pixelW / pixelH : undefined;
  switch (kind) {
    case "segment": {
      const aspect = segmentAspect(cols, opts.stackView);
      return { aspect, min: 0.8 * aspect, max: 1.15 * aspect };
    }
    case "natural": {
      const aspect = pixelAspect ?? 3;
      return { aspect: Math.min(aspect, 2.6), min: 1.45, max: Math.max(aspect, 2.6) };
    }
    case "pixel": {
      const aspect = pixelAspect ?? (cols * 6 + 3) / (rows * 9 + 13);
      return { aspect, min: 0.96 * aspect, max: 1.04 * aspect };
    }
  }
}
