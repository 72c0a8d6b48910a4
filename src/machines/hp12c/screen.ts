import { type DisplayMode, entryLineText, formatHpDisplay } from "../rpn/display.ts";
import type { Screen } from "../screen.ts";
import type { Hp12c } from "./machine.ts";
import { programLine } from "./program.ts";

export const START_DISPLAY: DisplayMode = { mode: "fix", n: 2 };

function messageOf(calculator: Hp12c): string | undefined {
  const { error, prgm, msg } = calculator;
  if (error !== undefined) return `  Error ${error}`;
  return prgm ? programLine(calculator) : msg;
}

export function screenOf(calculator: Hp12c): Screen {
  const { st, disp, entry, parser, begin, dmy, compound, prgm } = calculator;
  const words: readonly (string | false)[] = [
    begin && "BEGIN",
    dmy && "D.MY",
    compound && "C",
    prgm && "PRGM",
  ];
  const message = messageOf(calculator);
  return {
    kind: "rpn",
    ind: {
      shift: parser.shift() === "f",
      alpha: parser.shift() === "g",
      extra: words.filter((word) => word !== false),
    },
    stack: st.levels().map((value) => ({ text: formatHpDisplay(value, disp).text })),
    ...(message !== undefined && { message }),
    ...(message === undefined && entry && { entry: { text: entryLineText(entry) } }),
  };
}
