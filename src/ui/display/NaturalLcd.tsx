import { type KeyboardEvent, useLayoutEffect, useRef } from "react";
import { clamp } from "../../base/clamp.ts";
import type { ScreenIndicators, ScreenLine } from "../../machines/screen.ts";
import { MathNodeView } from "../math/MathNodeView.tsx";
import { mathNodeSpeech } from "../math/mathNodeSpeech.ts";
import { fitNaturalLines } from "./naturalFit.ts";

/** Brings the cursor into view, else the start of a result and the end of an input. */
export function scrollNaturalLine(element: HTMLElement, align: ScreenLine["align"]): void {
  const isTooWide = element.scrollWidth > element.clientWidth;
  // What is out of sight must be reachable without a pointer as well.
  if (isTooWide) element.tabIndex = 0;
  else element.removeAttribute("tabindex");
  if (!isTooWide) return;
  const cursor = element.querySelector(".mcursor")?.getBoundingClientRect();
  if (!cursor) {
    element.scrollLeft = align === "right" ? 0 : element.scrollWidth;
    return;
  }
  const line = element.getBoundingClientRect();
  if (cursor.right > line.right) element.scrollLeft += cursor.right - line.right + 8;
  else if (cursor.left < line.left) element.scrollLeft -= line.left - cursor.left + 8;
}

/** While a line has the focus, the arrow keys scroll it instead of reaching the calculator. */
function keepArrowKeys(event: KeyboardEvent): void {
  if (event.key === "ArrowLeft" || event.key === "ArrowRight") event.stopPropagation();
}

export function NaturalLine({ line }: { line: ScreenLine }) {
  const { text, math, align = "left", inverse, dim } = line;
  const className = `nat-line nat-${align}${inverse ? " nat-inverse" : ""}${dim ? " lcd-dim" : ""}`;
  if (math === undefined) {
    return (
      <div className={className}>
        <span className="nat-content">{text.trim() === "" ? "\u00a0" : text}</span>
      </div>
    );
  }
  return (
    // Where a browser doesn't know the role "text", the math view's own label speaks instead.
    // biome-ignore lint/a11y/useValidAriaRole: others read the whole line as one text by it
    // biome-ignore lint/a11y/useAriaPropsSupportedByRole: which is the text of the label
    <div className={className} role="text" aria-label={mathNodeSpeech(math)}>
      <span className="nat-content">
        <MathNodeView node={math} />
      </span>
    </div>
  );
}

function IndicatorStrip({ ind, height }: { ind: ScreenIndicators; height: number }) {
  const badges = [
    ...(ind.shift ? ["S"] : []),
    ...(ind.alpha ? ["A"] : []),
    ...(ind.angle ? [ind.angle[0]] : []),
  ];
  const flags = [...(ind.extra ?? []), ...(ind.busy ? ["…"] : [])];
  return (
    <div className="nat-strip" style={{ fontSize: clamp(0.085 * height, 9, 36) }}>
      {badges.map((badge) => (
        <span key={badge} className="nat-badge">
          {badge}
        </span>
      ))}
      {flags.map((flag, index) => (
        <span key={index} className="lcd-dim">
          {flag}
        </span>
      ))}
    </div>
  );
}

export interface NaturalLcdProps {
  readonly lines: readonly ScreenLine[];
  readonly ind: ScreenIndicators;
  /** How many lines to show. */
  readonly rows: number;
  readonly height: number;
}

/** Textbook math as page text, its lines sized so that everything fits. */
export function NaturalLcd({ lines, ind, rows, height }: NaturalLcdProps) {
  const body = useRef<HTMLDivElement>(null);
  const shown = lines.slice(0, rows);
  const fit = useRef(() => {});

  useLayoutEffect(() => {
    fit.current = () => {
      const element = body.current;
      if (!element) return;
      fitNaturalLines(element, shown, rows);
      shown.forEach((line, index) => {
        scrollNaturalLine(element.children[index] as HTMLElement, line.align);
      });
    };
    fit.current();
  });

  // The room may change without a new screen: a wider window, a turned phone, a page shown again.
  useLayoutEffect(() => {
    if (!body.current) return;
    const observer = new ResizeObserver(() => fit.current());
    observer.observe(body.current);
    return () => observer.disconnect();
  }, []);

  return (
    <div className="nat-lcd">
      <IndicatorStrip ind={ind} height={height} />
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the lines in it are scrolled, not operated */}
      <div className="nat-body" ref={body} onKeyDown={keepArrowKeys}>
        {shown.map((line, index) => (
          <NaturalLine key={index} line={line} />
        ))}
      </div>
    </div>
  );
}
