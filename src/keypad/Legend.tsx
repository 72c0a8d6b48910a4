/*
 * Draws a key's legend. Text without a box is returned as it is; otherwise drawTemplate turns both
 * kinds of box into one and buildTemplate picks the pieces. An exact match in the templates table
 * wins over the power pattern, and whatever is left is split at its boxes. The finished element is
 * kept in a module-wide map under the text as given, so a drawing must depend on nothing but that
 * text.
 */
import { Fragment, type ReactNode } from "react";

type BoxSize = "normal" | "medium" | "small";

function SlotBox({ size = "normal" }: { readonly size?: BoxSize }) {
  return (
    <svg className={`legend-box ${size}`} viewBox="0 0 10 12" preserveAspectRatio="none" aria-hidden="true">
      <rect
        x="1"
        y="1"
        width="8"
        height="10"
        rx="1.3"
        fill="none"
        stroke="currentColor"
        strokeWidth={size === "small" ? 1.15 : 1.25}
        vectorEffect="non-scaling-stroke"
      />
    </svg>
  );
}

function Raised({ children }: { readonly children: ReactNode }) {
  return <span className="legend-raised">{children}</span>;
}

function Lowered({ children }: { readonly children: ReactNode }) {
  return <span className="legend-lowered">{children}</span>;
}

const box = <SlotBox />;
const smallBox = <SlotBox size="small" />;

const fraction = (
  <span className="legend-fraction">
    <SlotBox size="medium" />
    <span className="legend-bar" />
    <SlotBox size="medium" />
  </span>
);

/**
 * Without an index its span is left out altogether; the radicand is one full-size box in every
 * case.
 */
function radical(index?: ReactNode) {
  return (
    <span className="legend-radical">
      {index && <span className="legend-index">{index}</span>}
      <svg className="legend-root" viewBox="0 0 8 14" preserveAspectRatio="none" aria-hidden="true">
        <path
          d="M0.6 8.2 L2.4 7.2 L4.6 13.2 L8 0"
          fill="none"
          stroke="currentColor"
          strokeWidth="1.2"
          strokeLinejoin="round"
          vectorEffect="non-scaling-stroke"
        />
      </svg>
      <span className="legend-radicand">{box}</span>
    </span>
  );
}

/**
 * Keys must be spelled with □, because ▫ has already been replaced when the lookup happens; an
 * entry written with ▫ would not be found.
 */
const templates: Readonly<Record<string, ReactNode>> = {
  "□/□": fraction,
  "□□/□": [box, fraction],
  "log□□": ["log", <Lowered key="base">{smallBox}</Lowered>, box],
  "√□": radical(),
  "∛□": radical("3"),
  "³√□": radical("3"),
  "ⁿ√□": radical(smallBox),
  "□√□": radical(smallBox),
  "∫□": [
    <span key="sign" className="legend-integral">
      ∫
    </span>,
    <span key="limits" className="legend-limits">
      {smallBox}
      {smallBox}
    </span>,
    box,
  ],
  "Σ□": ["Σ", <Lowered key="start">{smallBox}</Lowered>, box],
};

function buildTemplate(text: string): ReactNode {
  if (Object.hasOwn(templates, text)) return templates[text];
  // One or two letters or digits before a single closing box read as a power: "10□" gives "10" and
  // a raised small box. "sin□" is too long for this and goes on to the split.
  const power = /^([A-Za-z0-9]{1,2})□$/.exec(text);
  if (power) return [power[1], <Raised key="exponent">{smallBox}</Raised>];
  // The capture group makes split keep the boxes: "sin□" becomes "sin", "□" and an empty string.
  return text.split(/(□)/).map((piece) => (piece === "□" ? box : piece));
}

/** Keypads redraw with every screen; each legend's template is built once. */
const drawnTemplates = new Map<string, ReactNode>();

/**
 * The same box element may stand in a list more than once and carries no key, so each piece is
 * keyed by its position, which is fixed for a given text.
 */
function drawTemplate(text: string): ReactNode {
  const pieces = buildTemplate(text.replaceAll("▫", "□"));
  return (
    <span className="legend-template" aria-hidden="true">
      {Array.isArray(pieces)
        ? pieces.map((piece, index) => <Fragment key={index}>{piece}</Fragment>)
        : pieces}
    </span>
  );
}

export const hasSlots = (text: string): boolean => /[□▫]/.test(text);

/** A key legend; the boxes □ and ▫ become empty slots of a small typeset template. */
export function Legend({ text }: { readonly text: string }) {
  if (!hasSlots(text)) return text;
  let drawing = drawnTemplates.get(text);
  // drawTemplate returns an element for every text, so undefined can only mean that this one has
  // not been drawn yet.
  if (drawing === undefined) {
    drawing = drawTemplate(text);
    drawnTemplates.set(text, drawing);
  }
  return drawing;
}
