import { clamp } from "../../base/clamp.ts";

export type CurvePoint = [x: number, y: number];

/** Collects points into the pieces of a curve that are drawn as connected lines. */
export class SegmentBuilder {
  readonly clampLo: number;
  readonly clampHi: number;
  readonly segs: CurvePoint[][] = [];
  cur: CurvePoint[] | undefined = undefined;

  constructor(clampLo: number, clampHi: number) {
    this.clampLo = clampLo;
    this.clampHi = clampHi;
  }

  emit(x: number, y: number): void {
    if (!this.cur) {
      this.cur = [];
      this.segs.push(this.cur);
    }
    const clamped = clamp(y, this.clampLo, this.clampHi);
    const last = this.cur.at(-1);
    if (last && last[0] === x && last[1] === clamped) return;
    this.cur.push([x, clamped]);
  }

  /** Lifts the pen. */
  brk(): void {
    this.cur = undefined;
  }

  done(): CurvePoint[][] {
    return this.segs.filter((segment) => segment.length > 0);
  }
}
