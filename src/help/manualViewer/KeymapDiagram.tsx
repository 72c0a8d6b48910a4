/*
 * Draws a model's keypad as an SVG and numbers the keys that a diagram lists. The geometry comes
 * in cells from the model's pack, `boxOf` turns it into drawing units, and a key's number is its
 * position in the diagram's list. The ordered list below the drawing follows the same order, so
 * its numbers match the badges.
 */
import { type CellRect, KeySequence, keypadGeometry } from "../../keypad/index.ts";
import { packsByModel } from "../../packs/allPacks.ts";
import { ManualRichText } from "../ManualRichText.tsx";
import { manualPlainText } from "../manualText.ts";
import type { KeymapDiagram as KeymapRecord } from "../records.ts";
import { WideContent } from "./WideContent.tsx";

export interface KeymapDiagramProps {
  readonly model: string;
  readonly diagram: KeymapRecord;
  readonly caption: string;
}

const cellWidth = 54;
const cellHeight = 40;
const margin = 6;
/**
 * Counted in characters from the start: a label of eight loses its last two.
 */
const longestLabel = 6;
/** A keypad with few columns is drawn larger than its cells are. */
const narrowest = 380;
/** Smaller, the labels couldn't be read. */
const smallestScale = 0.85;
/** The disc of the arrow keys carries the number of the first of them that is listed. */
const arrows = ["up", "down", "left", "right"] as const;

/** The place of a key's cell in the drawing, without `inset` on each side. */
function boxOf({ x, y, w, h }: CellRect, insetX: number, insetY: number) {
  // A key one cell wide at column 2, with an `insetX` of 3, starts at 6 + 2 * 54 + 3 = 117 and is
  // 54 - 6 = 48 wide. The inset is taken off twice, once for each side.
  return {
    x: margin + x * cellWidth + insetX,
    y: margin + y * cellHeight + insetY,
    width: w * cellWidth - 2 * insetX,
    height: h * cellHeight - 2 * insetY,
  };
}

/**
 * `x` and `y` are the centre of the disc. Callers put it 6 units inside the upper right corner of
 * a box, so with its radius of 9 it juts out by 3, which the insets of at least 3 keep within the
 * cell.
 */
function Badge({ x, y, place }: { readonly x: number; readonly y: number; readonly place: number }) {
  return (
    <g className="hm-km-badge">
      <circle cx={x} cy={y} r={9} />
      <text x={x} y={y}>
        {place}
      </text>
    </g>
  );
}

/** The keypad with some of its keys numbered. */
export function KeymapDiagram({ model, diagram, caption }: KeymapDiagramProps) {
  const pack = packsByModel[model];
  // An unknown model has no keypad to draw; the figure around it still shows its caption.
  if (!pack) return null;
  const { keys, dpad, cols, height } = keypadGeometry(pack);
  /** Counted from 1; 0 for a key that isn't listed. */
  const placeOf = (id: string | undefined) => diagram.keys.findIndex((key) => key.id === id) + 1;
  // Tried in the order of `arrows`, not of the diagram: with left listed first and up third, the
  // disc shows 3. A pack without a `dpad` gives 0 for each arrow, so the result is undefined.
  const padPlace = arrows.map((arrow) => placeOf(pack.dpad?.[arrow])).find((place) => place > 0);
  const pad = dpad && boxOf(dpad, 4, 4);
  // Five columns give 5 * 54 + 12 = 282 units. Such a drawing may shrink to about 240 pixels and
  // grow to 380.
  const width = cols * cellWidth + 2 * margin;
  return (
    <>
      <WideContent>
        <svg
          className="hm-keymap"
          viewBox={`0 0 ${width} ${height * cellHeight + 2 * margin}`}
          style={{ minWidth: smallestScale * width, maxWidth: Math.max(narrowest, width) }}
          role="img"
          aria-label={manualPlainText(model, caption)}
        >
          {keys.map(({ key, ...cell }) => {
            const box = boxOf(cell, 3, 4);
            const place = placeOf(key.id);
            return (
              <g key={key.id} className={place > 0 ? "on" : undefined}>
                <rect {...box} rx={7} />
                <text x={box.x + box.width / 2} y={box.y + box.height / 2}>
                  {key.label.slice(0, longestLabel)}
                </text>
                {place > 0 && <Badge x={box.x + box.width - 6} y={box.y + 6} place={place} />}
              </g>
            );
          })}
          {pad && (
            <g className={padPlace ? "on" : undefined}>
              <ellipse
                cx={pad.x + pad.width / 2}
                cy={pad.y + pad.height / 2}
                rx={pad.width / 2}
                ry={pad.height / 2}
              />
              <text x={pad.x + pad.width / 2} y={pad.y + pad.height / 2}>
                ▲▼◀▶
              </text>
              {padPlace && <Badge x={pad.x + pad.width - 6} y={pad.y + 6} place={padPlace} />}
            </g>
          )}
        </svg>
      </WideContent>
      {diagram.keys.some(({ label }) => label) && (
        <ol>
          {diagram.keys.map(({ id, label = "" }) => (
            <li key={id}>
              <KeySequence model={model} keys={[id]} /> <ManualRichText model={model} text={label} />
            </li>
          ))}
        </ol>
      )}
    </>
  );
}
