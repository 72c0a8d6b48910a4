import type { MathNode } from "../../base/mathNode.ts";
import { toDisplayText, toMathNode } from "../../cas/index.ts";
import type { EditItems } from "../natural/editor/items.ts";
import { MathEditor, type RenderedLine } from "../natural/editor/mathEditor.ts";
import { enclosed, typeText } from "../natural/shownResult.ts";
import type { ScreenLine } from "../screen.ts";
import { ansItem, continuesAnswer, textItems } from "./keys.ts";
import type { NspireMachine } from "./machine.ts";
import { openMenu } from "./menus/openMenu.ts";
import { sourceText } from "./numberText.ts";

/** An evaluated line, drawn as it was then: another setting doesn't change it. */
export interface NspireEntry {
  readonly items: EditItems;
  /** What the engine read. */
  readonly src: string;
  readonly inText: string;
  readonly inMath: MathNode;
  readonly outText: string;
  readonly outMath: MathNode;
  /** The answer with all its digits, to be typed again. */
  readonly outSrc: string;
  readonly approx: boolean;
  /** Its "false" says that an equation has no solution. */
  readonly isUnsolvable: boolean;
}

const NO_SOLUTION = "No real solution";

/** A line of the history. */
export interface BrowsedLine {
  /** The number of its entry. */
  readonly i: number;
  readonly part: "in" | "out";
}

export const ENTRY_LIMIT = 60;

/** The line as it stands without a cursor. */
export function drawnLine(items: EditItems): RenderedLine {
  const editor = new MathEditor();
  editor.load(items);
  return editor.render(false);
}

function evaluate(machine: NspireMachine, approx: boolean): void {
  const { ed } = machine;
  if (ed.isEmpty()) return;
  const items = ed.items();
  const src = ed.linearize();
  const result = machine.run(src, approx);
  const { text: inText, math: inMath } = ed.render(false);
  const outText = toDisplayText(result.value);
  const entry: NspireEntry = {
    items,
    src,
    inText,
    inMath,
    outText,
    outMath: toMathNode(result.value),
    outSrc: sourceText(result.value),
    approx: result.approx,
    isUnsolvable: result.isUnsolvable === true,
  };
  const entries = [...machine.entries, entry];
  const dropped = Math.max(0, entries.length - ENTRY_LIMIT);
  machine.entries = entries.slice(dropped);
  machine.shownFrom = Math.max(0, machine.shownFrom - dropped);
  machine.remember(inText, outText);
  ed.clear();
}

/** The line above or below in the history; null below the last one. */
function nextLine(
  { i, part }: BrowsedLine,
  direction: "up" | "down",
  machine: NspireMachine,
): BrowsedLine | null {
  if (direction === "up") {
    if (part === "out") return { i, part: "in" };
    return i > machine.shownFrom ? { i: i - 1, part: "out" } : { i, part };
  }
  if (part === "in") return { i, part: "out" };
  return i < machine.entries.length - 1 ? { i: i + 1, part: "in" } : null;
}

/** Beside something else an answer counts as one value: 6/ and 1/3 make 18. */
function typeAnswer(editor: MathEditor, answer: string): void {
  typeText(editor, answer, textItems, editor.isEmpty() ? {} : { source: "history" }, enclosed);
}

/** What a key does while a line of the history is selected; false when it only ends that. */
function browseAction(machine: NspireMachine, line: BrowsedLine, action: string): boolean {
  const entry = machine.entries[line.i];
  switch (action) {
    case "up":
    case "down":
      machine.browse = nextLine(line, action, machine);
      return true;
    case "enter":
      if (entry && line.part === "in") machine.ed.insertAll(entry.items);
      else if (entry) typeAnswer(machine.ed, entry.outSrc);
      machine.browse = null;
      return true;
    case "del":
      machine.entries = machine.entries.filter((each) => each !== entry);
      if (line.i >= machine.entries.length) machine.browse = null;
      return true;
    case "back":
    case "clearline":
      machine.browse = null;
      return true;
    default:
      machine.browse = null;
      return false;
  }
}

export function calculatorAction(machine: NspireMachine, action: string): void {
  const { ed, entries, shownFrom, browse } = machine;
  if (browse && browseAction(machine, browse, action)) return;
  const hasShownEntry = shownFrom < entries.length;
  switch (action) {
    case "enter":
    case "approx":
      evaluate(machine, action === "approx");
      return;
    case "up":
      if (!ed.vertical("up") && hasShownEntry) machine.browse = { i: entries.length - 1, part: "out" };
      return;
    case "down":
      ed.vertical("down");
      return;
    case "pageUp":
      if (hasShownEntry) machine.browse = { i: shownFrom, part: "in" };
      return;
    case "tab":
      ed.right();
      return;
    case "doc":
      machine.page = "graph";
      return;
  }
  if (openMenu(machine, action)) return;
  // Hidden entries count: the last answer is still there.
  if (ed.isEmpty() && entries.length > 0 && continuesAnswer.has(action)) ed.insert(ansItem);
  machine.editAction(ed, action);
}

export function calculatorLines(machine: NspireMachine): readonly ScreenLine[] {
  const { entries, shownFrom, browse, ed, rows } = machine;
  const history = entries.slice(shownFrom).flatMap((entry, i): ScreenLine[] => {
    const selected = browse?.i === shownFrom + i ? browse.part : undefined;
    return [
      { text: entry.inText, math: entry.inMath, align: "left", ...(selected === "in" && { inverse: true }) },
      {
        text: entry.outText,
        math: entry.outMath,
        align: "right",
        ...(selected === "out" && { inverse: true }),
      },
      ...(entry.isUnsolvable ? [{ text: NO_SOLUTION, align: "right" } as const] : []),
    ];
  });
  const { text, math, col } = ed.render(!browse);
  // Without its cursor an empty line would be drawn as an empty box.
  const entryLine: ScreenLine =
    browse && ed.isEmpty() ? { text } : { text, math, align: "left", ...(!browse && { cursorCol: col }) };
  const lines: ScreenLine[] = [...history, entryLine];
  // The selected line is the lowest one, as far as the history reaches above it.
  const selectedLine = history.findIndex(({ inverse }) => inverse);
  return selectedLine < 0 ? lines : lines.slice(0, Math.max(selectedLine + 1, rows));
}
