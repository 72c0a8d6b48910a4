/*
 * Lays out a math tree for a canvas in two steps: layoutMathCanvas measures it from the leaves up
 * into nested boxes, and the draw function of the outermost box then paints them all. Every box
 * gives its width and its reach above and below the baseline, so a parent can place its parts
 * without knowing what they are. The context is needed at layout too, because text widths come
 * from its font. Nearly all distances are fractions of the font size, so the math scales as a
 * whole.
 */
import { boundedSign, type MathNode } from "../../base/mathNode.ts";
import { isBlankMath } from "./mathToLatex.ts";

export type DrawingContext = CanvasRenderingContext2D;

/** A piece of laid-out math, measured from its baseline. */
export interface CanvasBox {
  readonly w: number;
  readonly asc: number;
  /**
   * Counts downwards from the baseline, as y does on a canvas, while `asc` counts upwards.
   */
  readonly desc: number;
  readonly draw: (context: DrawingContext, x: number, baseline: number) => void;
}

/** What `screenFont` is followed by on the page as well. */
export const screenFont =
  '-apple-system, BlinkMacSystemFont, "Segoe UI", Roboto, "Helvetica Neue", Arial, sans-serif';

export function fontOf(size: number, weight = ""): string {
  return `${weight} ${size}px ${screenFont}`.trim();
}

/**
 * Stands in for a root without an index, for the base of a limit and for the cursor.
 */
const nothing: CanvasBox = { w: 0, asc: 0, desc: 0, draw: () => {} };

/** Letters of one width, for lines whose columns stand under each other. */
export const columnFontOf = (size: number): string =>
  `${size}px ui-monospace, "SF Mono", Menlo, Consolas, "DejaVu Sans Mono", monospace`;

export function textBox(context: DrawingContext, text: string, size: number, font = fontOf(size)): CanvasBox {
  context.font = font;
  // Height and depth follow from the size and not from the letters, so texts of one size line up
  // whatever they contain.
  return {
    w: context.measureText(text).width,
    asc: 0.78 * size,
    desc: 0.24 * size,
    draw(context, x, baseline) {
      // Set again, since other boxes have changed the font between measuring and drawing.
      context.font = font;
      context.fillText(text, x, baseline);
    },
  };
}

export function rowBox(boxes: readonly CanvasBox[]): CanvasBox {
  // The zeros give an empty row no height; Math.max without arguments would be -Infinity.
  return {
    w: boxes.reduce((sum, { w }) => sum + w, 0),
    asc: Math.max(0, ...boxes.map(({ asc }) => asc)),
    desc: Math.max(0, ...boxes.map(({ desc }) => desc)),
    draw(context, x, baseline) {
      let left = x;
      for (const box of boxes) {
        box.draw(context, left, baseline);
        left += box.w;
      }
    },
  };
}

/** A template's place that is still to be filled in. */
export function emptySlotBox(size: number): CanvasBox {
  return {
    w: 0.55 * size,
    asc: 0.7 * size,
    desc: 0.05 * size,
    draw(context, x, baseline) {
      context.save();
      // Multiplied, not set, so that a slot in a drawing that is already faint gets fainter still.
      // The saved state then brings back the old value.
      context.globalAlpha *= 0.4;
      context.lineWidth = 1;
      context.strokeRect(x + 1, baseline - 0.68 * size, 0.5 * size, 0.7 * size);
      context.restore();
    },
  };
}

const lineWidth = (size: number) => Math.max(1, 0.06 * size);

function fraction(num: CanvasBox, den: CanvasBox, size: number): CanvasBox {
  // The bar lies `axis` above the baseline. At size 20 that is 6 and the gap 2.4; a numerator of
  // 18 px text is 18.36 high, so the fraction reaches 26.76 up and 14.76 down.
  const [gap, axis] = [0.12 * size, 0.3 * size];
  const w = Math.max(num.w, den.w) + 0.24 * size;
  return {
    w,
    asc: axis + gap + num.asc + num.desc,
    desc: den.asc + den.desc + gap - axis,
    draw(context, x, baseline) {
      num.draw(context, x + (w - num.w) / 2, baseline - axis - gap - num.desc);
      den.draw(context, x + (w - den.w) / 2, baseline - axis + gap + den.asc);
      const inset = 0.048 * size;
      // Starts 0.03 of the size above the axis, half the usual thickness, so the bar is centred on
      // it.
      context.fillRect(x + inset, baseline - axis - 0.03 * size, w - 2 * inset, lineWidth(size));
    },
  };
}

/** `rise` moves the script up from the base's baseline, or down when it is negative. */
function scripted(base: CanvasBox, script: CanvasBox, size: number, rise: number): CanvasBox {
  const gap = 0.04 * size;
  // A script adds height just on the side it moves to. At size 20 an exponent rises by 8.4 and its
  // 13.6 px text reaches 10.608 higher, which makes 19.008 against 15.6 for a text base.
  return {
    w: base.w + script.w + gap,
    asc: Math.max(base.asc, rise > 0 ? rise + script.asc : 0),
    desc: Math.max(base.desc, rise < 0 ? script.desc - rise : 0),
    draw(context, x, baseline) {
      base.draw(context, x, baseline);
      script.draw(context, x + base.w + gap, baseline - rise);
    },
  };
}

/** A sign with both its limits behind it. */
function bounded(sign: CanvasBox, upper: CanvasBox, lower: CanvasBox, size: number): CanvasBox {
  // Both scripts get an empty base, so they start at the same x, one above the other, and the
  // wider one sets the width.
  const scripts = [scripted(nothing, upper, size, 0.6 * size), scripted(nothing, lower, size, -0.4 * size)];
  const limits: CanvasBox = {
    w: Math.max(...scripts.map(({ w }) => w)),
    asc: Math.max(...scripts.map(({ asc }) => asc)),
    desc: Math.max(...scripts.map(({ desc }) => desc)),
    draw(context, x, baseline) {
      for (const box of scripts) box.draw(context, x, baseline);
    },
  };
  return rowBox([sign, limits]);
}

function radical(radicand: CanvasBox, index: CanvasBox, size: number): CanvasBox {
  const sign = 0.55 * size;
  // The index may lie over the first 0.4 of the sign's width; only what exceeds that widens the
  // box. At size 20 the sign is 11 wide, so an index of 7 adds 2.6.
  const overhang = Math.max(0, index.w - 0.4 * sign);
  const top = radicand.asc + 0.14 * size;
  return {
    w: overhang + sign + radicand.w + 0.1 * size,
    asc: top + 0.06 * size,
    desc: radicand.desc,
    draw(context, x, baseline) {
      const left = x + overhang;
      context.lineWidth = lineWidth(size);
      // One stroke from the small hook down to the foot, up to the top and along over the
      // radicand. The foot depends on the radicand's depth, so the sign grows with tall content.
      context.beginPath();
      context.moveTo(left, baseline - 0.32 * size);
      context.lineTo(left + 0.25 * sign, baseline - 0.42 * size);
      context.lineTo(left + 0.55 * sign, baseline + 0.8 * radicand.desc);
      context.lineTo(left + 0.95 * sign, baseline - top);
      context.lineTo(left + sign + radicand.w + 0.06 * size, baseline - top);
      context.stroke();
      index.draw(context, x, baseline - 0.5 * size);
      radicand.draw(context, left + sign, baseline);
    },
  };
}

function betweenBars(content: CanvasBox, size: number): CanvasBox {
  const [gap, above] = [0.25 * size, 0.05 * size];
  return {
    w: content.w + 2 * gap,
    asc: content.asc + above,
    desc: content.desc + above,
    draw(context, x, baseline) {
      const height = content.asc + content.desc + 2 * above;
      // Both bars start 0.4 of a gap from their edge: the left one from the box, the right one
      // from the content.
      for (const bar of [x + 0.4 * gap, x + 1.4 * gap + content.w])
        context.fillRect(bar, baseline - content.asc - above, lineWidth(size), height);
      content.draw(context, x + gap, baseline);
    },
  };
}

/** Laid-out math in the proportions of the page's own math view. */
export function layoutMathCanvas(context: DrawingContext, node: MathNode, size: number): CanvasBox {
  // Scales multiply on the way down, since each call gets the size already reduced: an exponent in
  // an exponent has 0.68 · 0.68, about 0.46 of the size.
  const part = (child: MathNode, scale = 1) =>
    isBlankMath(child) ? emptySlotBox(scale * size) : layoutMathCanvas(context, child, scale * size);
  if (typeof node === "string") return textBox(context, node, size);
  switch (node.t) {
    case "row":
      // Children of a row skip the blank check, so an empty piece of a row shows no slot, unlike
      // an empty numerator.
      return rowBox(node.c.map((child) => layoutMathCanvas(context, child, size)));
    case "frac":
      return fraction(part(node.n, 0.9), part(node.d, 0.9), size);
    case "sup":
      return scripted(part(node.b), part(node.e, 0.68), size, 0.42 * size);
    case "sub": {
      // Has to come before the ordinary subscript, or the limits of a sum would be set as an index
      // behind an exponent.
      const limits = boundedSign(node);
      if (limits) return bounded(part(limits.sign), part(limits.upper, 0.68), part(limits.lower, 0.68), size);
      return scripted(part(node.b), part(node.s, 0.68), size, -0.22 * size);
    }
    case "sqrt":
      return radical(part(node.c), nothing, size);
    case "root":
      return radical(part(node.c), part(node.i, 0.6), size);
    case "abs":
      return betweenBars(part(node.c), size);
    case "hl":
      // The content is drawn like any other, without a mark for the highlight.
      return layoutMathCanvas(context, node.c, size);
    case "cursor":
      return nothing;
  }
}
