import { type RefObject, useLayoutEffect, useRef } from "react";
import { clamp } from "../../base/clamp.ts";
import type { ScreenIndicators, ScreenLine } from "../../machines/screen.ts";
import type { ScreenSpec } from "../../packs/pack.ts";
import { lineScrolling, NaturalLine, scrollNaturalLine } from "./NaturalLine.tsx";
import { fitNaturalLines, lineRoom } from "./naturalFit.ts";
import "./naturalLcd.css";

type LayerMarks = NonNullable<ScreenSpec["layerMarks"]>;

const usualMarks: LayerMarks = { shift: "S", alpha: "A" };

/** In ems, as in the style sheet. */
const stripHeight = 1.5;

interface IndicatorStripProps {
  readonly ind: ScreenIndicators;
  readonly marks: LayerMarks;
  readonly rows: number;
  readonly height: number;
}

function IndicatorStrip({ ind, marks, rows, height }: IndicatorStripProps) {
  const badges = [
    ...(ind.shift ? [marks.shift] : []),
    ...(ind.alpha ? [marks.alpha] : []),
    ...(ind.angle ? [ind.angle[0]] : []),
  ];
  const flags = [...(ind.extra ?? []), ...(ind.busy ? ["…"] : [])];
  // What it says counts less than the rows below it, of which some displays have many.
  const rowSize = `100cqh / ${rows * lineRoom + stripHeight}`;
  return (
    <div
      className="nat-strip"
      style={{ fontSize: `clamp(9px, ${rowSize}, ${clamp(0.085 * height, 9, 36)}px)` }}
    >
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

const isBlank = ({ text, math, inverse, cursorCol }: ScreenLine) =>
  text.trim() === "" && math === undefined && !inverse && cursorCol === undefined;

/** Menu keys stand at the bottom by themselves: the blank lines above them would only make all others small. */
function withoutPadding(lines: readonly ScreenLine[]): readonly ScreenLine[] {
  const keys = lines.findIndex((line) => line.keys);
  if (keys < 0) return lines;
  const written = lines.slice(0, keys).map(isBlank).lastIndexOf(false);
  return [...lines.slice(0, written + 1), ...lines.slice(keys)];
}

const blinkDelay = 530;

/** The cursor stands still while someone types: a running animation would make the page style itself anew for each size read. */
function useRestingCursor(display: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    const element = display.current;
    element?.classList.remove("is-resting");
    const timer = setTimeout(() => element?.classList.add("is-resting"), blinkDelay);
    return () => clearTimeout(timer);
  });
}

export interface NaturalLcdProps {
  readonly lines: readonly ScreenLine[];
  readonly ind: ScreenIndicators;
  /** How many lines to show. */
  readonly rows: number;
  readonly layerMarks?: LayerMarks | undefined;
  readonly height: number;
}

/** Textbook math as page text, its lines sized so that everything fits. */
export function NaturalLcd({ lines, ind, rows, layerMarks = usualMarks, height }: NaturalLcdProps) {
  const display = useRef<HTMLDivElement>(null);
  const body = useRef<HTMLDivElement>(null);
  useRestingCursor(display);
  const shown = withoutPadding(lines.slice(0, rows));
  const fit = useRef(() => {});

  useLayoutEffect(() => {
    fit.current = () => {
      const element = body.current;
      if (!element) return;
      fitNaturalLines(element, shown, rows);
      shown.forEach((line, index) => {
        scrollNaturalLine(element.children[index] as HTMLElement, line);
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
    <div className="nat-lcd" ref={display}>
      <IndicatorStrip ind={ind} marks={layerMarks} rows={rows} height={height} />
      <div className="nat-body" ref={body} {...lineScrolling}>
        {shown.map((line, index) => (
          <NaturalLine key={index} line={line} />
        ))}
      </div>
    </div>
  );
}
