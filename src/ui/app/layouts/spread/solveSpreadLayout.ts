import {
  chooseKeypadGeometry,
  comfortableCap,
  comfortableCellHeight,
  keypadAspect,
  keypadGeometry,
} from "../../../../keypad/index.ts";
import type { ModelPack } from "../../../../packs/pack.ts";
import {
  type AspectLimits,
  computeLayout,
  dockedHistoryWidth,
  type LayoutKind,
  type LayoutRect,
} from "../../../display/index.ts";
import type { KeypadSection } from "../sections/keypadSections.ts";
import { lowestCap } from "../sections/sectionFit.ts";
import { legendBands, referenceUnit } from "../sections/sectionRows.ts";
import type { SpreadRoom, SpreadTile } from "./blocks.ts";
import {
  displayLeft,
  displayOnTop,
  type Shape,
  type ShapedLayout,
  type SpreadVariant,
  stackedRows,
} from "./shapes.ts";
import { fitLcd, isFreeShape, spreadMetrics } from "./spreadMetrics.ts";
import { tileKeys } from "./tileKeys.ts";

/** A wish for one kind of layout. */
export type SpreadPreset = "top" | "left" | "big" | "compact";

export interface SpreadInput {
  /** The stage's size. */
  readonly W: number;
  readonly H: number;
  readonly kind: LayoutKind;
  readonly pack: ModelPack;
  readonly sections: readonly KeypadSection[];
  /** The display's shape. */
  readonly shape: AspectLimits;
  /** The history stands beside the keys. */
  readonly dock: boolean;
  readonly lettersOpen: boolean;
  /** The smallest key height wanted, for a model without legends around its keys. */
  readonly uMin?: number;
  readonly variant?: SpreadPreset;
}

export interface SpreadLayout {
  readonly variant: SpreadVariant;
  readonly tiles: readonly SpreadTile[];
  /** The height of a key cell. */
  readonly u: number;
  readonly bezelPad: number;
  readonly labelH: number;
}

interface Candidate extends ShapedLayout {
  readonly u: number;
}

const smallestUnit = 36;
const tightestUnit = 20;
const lastUnit = 16;
const wishedUnitFactors = [1, 0.92, 0.84, 0.76];
/** Pixels of a key's height that may go where they would cost much of the display. */
const slightlyLower = 1.5;
const rounding = 0.01;
/** The font size below which a key is too narrow for its label. */
const smallestFont = 9;
/** Pixels for a line of the display. */
const smallestLine = 30;

const leftPlain = displayLeft({ functionInColumn: false, mathInColumn: false });
const leftMathInColumn = displayLeft({ functionInColumn: false, mathInColumn: true });
const leftCompact = displayLeft({ functionInColumn: true, mathInColumn: true });
const leftWide = displayLeft({ functionInColumn: false, mathInColumn: false, isWide: true });
const topPlain = displayOnTop({ controlBeside: false });
const topControlBeside = displayOnTop({ controlBeside: true });

function shapesFor(variant: SpreadPreset | undefined, area: LayoutRect): readonly Shape[] {
  switch (variant) {
    case "top":
      return [topPlain, topControlBeside];
    case "left":
      return [leftPlain, leftMathInColumn];
    case "compact":
      return [leftCompact];
    default:
      return area.w < 0.95 * area.h
        ? [stackedRows, topPlain]
        : [leftPlain, leftMathInColumn, topPlain, topControlBeside];
  }
}

/** Whole pixels, by the edges, so that tiles that touch go on touching. */
function snapToPixels({ x, y, w, h }: LayoutRect): LayoutRect {
  const left = Math.round(x);
  const top = Math.round(y);
  return { x: left, y: top, w: Math.round(x + w) - left, h: Math.round(y + h) - top };
}

interface Verdict {
  readonly score: number;
  readonly hasLargeLcd: boolean;
  readonly isReadable: boolean;
  /** Smaller than a display should be, with lines that can still be read. */
  readonly isLegible: boolean;
}

const isReadable = (verdict: Verdict): boolean => verdict.isReadable;
const isAny = (): boolean => true;

function makeJudge(input: SpreadInput, room: SpreadRoom): (candidate: Candidate) => Verdict {
  const { W, H, pack, shape, variant } = input;
  const { area, metrics, fullUnit } = room;
  const frameW = 2 * metrics.bezelPad;
  const frameH = frameW + metrics.labelH;
  const tallestLcd = isFreeShape(shape) ? area.h / 2 : Number.POSITIVE_INFINITY;
  const wholeArea = area.w * area.h;

  return ({ tiles, spareShare, u }) => {
    const display = tiles.find((tile) => tile.id === "display")?.rect ?? area;
    const lcd = fitLcd(display.w - frameW, Math.min(tallestLcd, display.h - frameH), shape);
    const covered = tiles.reduce(
      (sum, { id, rect }) =>
        sum +
        (id === "display"
          ? Math.min(rect.w, lcd.w + frameW) * Math.min(rect.h, lcd.h + frameH)
          : rect.w * rect.h),
      0,
    );
    const lcdShare = (lcd.w * lcd.h) / wholeArea;
    const unitShare = Math.min(u, fullUnit) / fullUnit;
    const coverShare = covered / wholeArea;
    return {
      score:
        variant === "big"
          ? 3 * lcdShare + 0.2 * unitShare + 0.2 * coverShare
          : 2 * Math.min(lcdShare, 0.3) +
            0.3 * lcdShare +
            0.8 * unitShare +
            1.2 * coverShare -
            1.5 * spareShare,
      hasLargeLcd: lcd.w >= 0.4 * W || lcd.h >= 0.4 * H,
      isReadable: lcdShare >= 0.12 && lcd.h >= Math.min(200, 0.3 * area.h),
      isLegible: lcd.w >= 0.3 * W && lcd.h >= smallestLine * (pack.screen.rows + 1),
    };
  };
}

/** The lowest keys where the calculator is drawn as a device; all that is comfortable is the same. */
function deviceCap({ W, H, kind, pack, shape, dock }: SpreadInput): number {
  const { keypad } = computeLayout(W, H, kind, keypadAspect(keypadGeometry(pack)), shape, dock);
  const geometry = chooseKeypadGeometry(pack, keypad.w / keypad.h);
  return Math.min(comfortableCap, lowestCap(geometry, keypad.w, keypad.h));
}

/** Places the display and the groups of keys on a stage so that both are as large as they can be together. */
export function solveSpreadLayout(input: SpreadInput): SpreadLayout {
  const { W, H, kind, pack, sections, dock, lettersOpen, uMin, variant } = input;
  const metrics = spreadMetrics(kind);
  const { P, G, bezelPad, labelH } = metrics;
  const historyW = dock ? dockedHistoryWidth(W) : 0;
  const area = { x: P, y: P, w: W - 2 * P - (dock ? historyW + G : 0), h: H - 2 * P };
  const shown = sections.filter((section) => lettersOpen || section.id !== "letters");
  const bands = legendBands(pack);
  const fullUnit = referenceUnit(bands);
  const keys = tileKeys(pack, shown, metrics.TP);
  const room: SpreadRoom = {
    pack,
    sections: Object.fromEntries(shown.map((section) => [section.id, section])),
    metrics,
    area,
    fullUnit,
    tallestDisplay: (width) =>
      fitLcd(width - 2 * bezelPad, Number.POSITIVE_INFINITY, input.shape).h + 2 * bezelPad + labelH,
    lowestKey: keys.lowestKey,
  };
  const usualJudge = makeJudge(input, room);
  const usualShapes = shapesFor(variant, area);

  /** The searches below try the same shapes and sizes. */
  const built = new Map<Shape, Map<number, Candidate | null>>();
  const build = (shape: Shape, u: number): Candidate | null => {
    const sizes = built.get(shape) ?? new Map<number, Candidate | null>();
    built.set(shape, sizes);
    const known = sizes.get(u);
    if (known !== undefined) return known;
    const layout = shape(room, u);
    const candidate = layout && { ...layout, u };
    sizes.set(u, candidate);
    return candidate;
  };
  const search = (
    smallest: number,
    accepts: (verdict: Verdict, candidate: Candidate) => boolean,
    shapes = usualShapes,
    judge = usualJudge,
  ): Candidate | null => {
    let best: (Verdict & { readonly candidate: Candidate }) | null = null;
    for (const shape of shapes) {
      for (let u = fullUnit; u >= smallest; u -= 2) {
        const candidate = build(shape, u);
        if (!candidate) continue;
        const verdict = judge(candidate);
        if (!accepts(verdict, candidate)) continue;
        if (best?.hasLargeLcd && !verdict.hasLargeLcd) continue;
        if (!best || verdict.score > best.score) best = { ...verdict, candidate };
      }
    }
    return best?.candidate ?? null;
  };
  const searchWished = (): Candidate | null => {
    const wished = Math.round(((uMin ?? 0) * fullUnit) / 72);
    for (const factor of wishedUnitFactors) {
      const found = wished * factor > smallestUnit ? search(Math.round(wished * factor), isReadable) : null;
      if (found) return found;
    }
    return null;
  };

  /** On a low stage a display of few lines gives way to keys that can be hit. */
  const searchComfortable = () =>
    search(comfortableCellHeight(bands), isReadable) ??
    search(comfortableCellHeight(bands), (verdict) => verdict.isReadable || verdict.isLegible);

  /** On a very low one the display gets what is left by keys that are as high as on the device. */
  const withDeviceKeys = (usual: Candidate | null): Candidate | null => {
    if (!usual || variant) return usual;
    const wished = deviceCap(input);
    const hasKeys = ({ tiles }: Candidate, lowest: number) =>
      tiles.every(
        (tile) =>
          (keys.lowestKey(tile) ?? lowest) >= lowest &&
          (keys.smallestLabel(tile) ?? smallestFont) >= smallestFont,
      );
    if (hasKeys(usual, wished - rounding)) return usual;
    const accepts = (verdict: Verdict, candidate: Candidate) =>
      verdict.isReadable && hasKeys(candidate, wished - slightlyLower);
    const judgeDisplay = makeJudge({ ...input, variant: "big" }, room);
    // Among these, higher keys count as well as a larger display.
    const judge = (candidate: Candidate): Verdict => {
      const verdict = judgeDisplay(candidate);
      const caps = candidate.tiles.map((tile) => keys.lowestCap(tile) ?? comfortableCap);
      return { ...verdict, score: verdict.score + Math.min(...caps, comfortableCap) / comfortableCap };
    };
    return search(smallestUnit, accepts, [...usualShapes, leftWide], judge) ?? usual;
  };

  const displayAlone: Candidate = {
    variant: "stack",
    tiles: [{ id: "display", rect: area }],
    spareShare: 0,
    u: lastUnit,
  };
  const chosen =
    searchWished() ??
    (variant === "big" ? null : searchComfortable()) ??
    withDeviceKeys(search(smallestUnit, isReadable)) ??
    search(smallestUnit, isAny) ??
    search(tightestUnit, isAny) ??
    build(stackedRows, lastUnit) ??
    build(topPlain, lastUnit) ??
    displayAlone;
  const history: SpreadTile = { id: "history", rect: { x: W - P - historyW, y: P, w: historyW, h: area.h } };
  return {
    variant: chosen.variant,
    tiles: [...chosen.tiles, ...(dock ? [history] : [])].map((tile) => ({
      ...tile,
      rect: snapToPixels(tile.rect),
    })),
    u: chosen.u,
    bezelPad,
    labelH,
  };
}
