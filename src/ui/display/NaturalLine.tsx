import { type CSSProperties, type KeyboardEvent, memo, type UIEvent } from "react";
import type { ScreenLine } from "../../machines/screen.ts";
import { MathNodeView } from "../math/MathNodeView.tsx";
import { mathNodeSpeech } from "../math/mathNodeSpeech.ts";
import { isNestedTooDeep } from "../math/nesting.ts";
import "./naturalLine.css";

/** Arrows mark the sides where a line goes on: a digit cut in two would look like another one. */
function markHiddenParts(element: HTMLElement): void {
  const { scrollLeft, clientWidth, scrollWidth } = element;
  element.classList.toggle("has-more-left", scrollLeft > 1);
  element.classList.toggle("has-more-right", scrollLeft + clientWidth < scrollWidth - 1);
}

/** In ems: what the cursor keeps clear of at both ends of a line. */
const arrowRoom = 0.8;

/** Brings the cursor into view, else the start of a result and the end of an input. */
export function scrollNaturalLine(element: HTMLElement, { align, keys }: ScreenLine): void {
  if (keys) return;
  const isTooWide = element.scrollWidth > element.clientWidth;
  // What is out of sight must be reachable without a pointer as well.
  if (isTooWide) element.tabIndex = 0;
  else {
    element.removeAttribute("tabindex");
    element.classList.remove("has-more-left", "has-more-right");
    return;
  }
  const cursor = element.querySelector(".mcursor, .text-cursor")?.getBoundingClientRect();
  if (!cursor) element.scrollLeft = align === "right" ? 0 : element.scrollWidth;
  else {
    const line = element.getBoundingClientRect();
    const room = arrowRoom * Number.parseFloat(getComputedStyle(element).fontSize);
    if (cursor.right > line.right - room) element.scrollLeft += cursor.right - line.right + room;
    else if (cursor.left < line.left + room) element.scrollLeft -= line.left - cursor.left + room;
  }
  markHiddenParts(element);
}

/** What the element around scrolling lines listens to. */
export const lineScrolling = {
  /** While a line has the focus, the arrow keys scroll it instead of reaching the calculator. */
  onKeyDown(event: KeyboardEvent): void {
    if (event.key === "ArrowLeft" || event.key === "ArrowRight") event.stopPropagation();
  },
  onScrollCapture(event: UIEvent): void {
    markHiddenParts(event.target as HTMLElement);
  },
};

/** Text without math that is being typed. A column is a character with the marks over it. */
function TypedText({ text, column, kind }: { text: string; column: number; kind: ScreenLine["cursorKind"] }) {
  const characters = text.match(/.\p{M}*/gsu) ?? [];
  const before = characters.slice(0, column).join("");
  if (kind === "insert") {
    return (
      <>
        {before}
        <span className="mcursor" />
        {characters.slice(column).join("")}
      </>
    );
  }
  return (
    <>
      {before}
      <span className="text-cursor">{characters[column] ?? "\u00a0"}</span>
      {characters.slice(column + 1).join("")}
    </>
  );
}

/** The labels of the menu keys in cells as wide as the keys below them; for whoever copies or reads them, one line. */
function MenuKeysLine({ keys }: { readonly keys: readonly string[] }) {
  const longest = Math.max(...keys.map((label) => label.length));
  const style = { "--keys": keys.length, "--longest": longest } as CSSProperties;
  return (
    <div className="nat-line nat-keys" style={style}>
      <span className="nat-content">
        {keys.map((label, place) => (
          <span key={place}>
            <span className={label === "" ? "menu-key" : "menu-key is-used"}>{label}</span>
            <span className="menu-key-gap"> </span>
          </span>
        ))}
      </span>
    </div>
  );
}

const isSame = (a: unknown, b: unknown): boolean => JSON.stringify(a) === JSON.stringify(b);

/** Drawn again only when it says something else: a key changes one or two lines of many. */
export const NaturalLine = memo(function NaturalLine({ line }: { readonly line: ScreenLine }) {
  const { text, math, align = "left", inverse, dim, columns, keys, cursorCol, cursorKind } = line;
  if (keys) return <MenuKeysLine keys={keys} />;
  const className = [
    `nat-line nat-${align}`,
    inverse && "nat-inverse",
    dim && "lcd-dim",
    columns && "nat-columns",
  ]
    .filter(Boolean)
    .join(" ");
  // The text has the cursor, too.
  if (math === undefined || isNestedTooDeep(math)) {
    const isTyped = cursorCol !== undefined;
    return (
      <div className={className}>
        <span className="nat-content">
          {isTyped && <TypedText text={text} column={cursorCol} kind={cursorKind} />}
          {!isTyped && (text.trim() === "" ? "\u00a0" : text)}
        </span>
      </div>
    );
  }
  return (
    // Where a browser doesn't know the role "text", the math view's own label speaks instead.
    // biome-ignore lint/a11y/useValidAriaRole: others read the whole line as one text by it
    // biome-ignore lint/a11y/useAriaPropsSupportedByRole: which is the text of the label
    <div className={className} role="text" aria-label={mathNodeSpeech(math)} lang="en">
      <span className="nat-content">
        <MathNodeView node={math} />
      </span>
    </div>
  );
}, isSame);
