import { isRecord } from "../../base/checks.ts";
import { DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import { storedNumber } from "./savedFields.ts";

export interface RpnStackRecord {
  readonly x: string;
  readonly y: string;
  readonly z: string;
  readonly t: string;
  readonly lastX: string;
  readonly lift: boolean;
}

/**
 * The four levels and LAST X. Every operation computes first and stores afterwards, so that one that fails
 * leaves the stack as it was.
 */
export class RpnStack {
  x = DEC_ZERO;
  y = DEC_ZERO;
  z = DEC_ZERO;
  t = DEC_ZERO;
  lastX = DEC_ZERO;
  /** Whether the next number raises the stack instead of replacing X. */
  lift = true;

  raise(): void {
    this.t = this.z;
    this.z = this.y;
    this.y = this.x;
  }

  drop(): void {
    this.y = this.z;
    this.z = this.t;
  }

  push(value: DecNum): void {
    if (this.lift) this.raise();
    this.x = value;
    this.lift = true;
  }

  /** Ends with `b` in X and `a` in Y. */
  push2(a: DecNum, b: DecNum): void {
    this.push(a);
    this.push(b);
  }

  unary(compute: (x: DecNum) => DecNum): void {
    this.replaceX(compute(this.x));
  }

  binary(compute: (y: DecNum, x: DecNum) => DecNum): void {
    this.replaceX(compute(this.y, this.x));
    this.drop();
  }

  /** Like `binary`, but Y stays. */
  keepY(compute: (y: DecNum, x: DecNum) => DecNum): void {
    this.replaceX(compute(this.y, this.x));
  }

  pair(compute: (x: DecNum, y: DecNum) => readonly [x: DecNum, y: DecNum]): void {
    const [x, y] = compute(this.x, this.y);
    this.replaceX(x);
    this.y = y;
  }

  private replaceX(value: DecNum): void {
    this.lastX = this.x;
    this.x = value;
    this.lift = true;
  }

  enter(): void {
    this.raise();
    this.lift = false;
  }

  clx(): void {
    this.x = DEC_ZERO;
    this.lift = false;
  }

  rollDown(): void {
    [this.x, this.y, this.z, this.t] = [this.y, this.z, this.t, this.x];
    this.lift = true;
  }

  rollUp(): void {
    [this.x, this.y, this.z, this.t] = [this.t, this.x, this.y, this.z];
    this.lift = true;
  }

  swap(): void {
    [this.x, this.y] = [this.y, this.x];
    this.lift = true;
  }

  fill(value: DecNum): void {
    this.x = value;
    this.y = value;
    this.z = value;
    this.t = value;
  }

  clearAll(): void {
    this.fill(DEC_ZERO);
  }

  /** X first. */
  levels(): DecNum[] {
    return [this.x, this.y, this.z, this.t];
  }

  save(): RpnStackRecord {
    const { x, y, z, t, lastX, lift } = this;
    return {
      x: x.toString(),
      y: y.toString(),
      z: z.toString(),
      t: t.toString(),
      lastX: lastX.toString(),
      lift,
    };
  }

  /** Throws when a number of the record cannot be read. */
  static load(record: unknown): RpnStack {
    if (!isRecord(record)) throw new TypeError("not a stored stack");
    const [x, y, z, t, lastX] = [record.x, record.y, record.z, record.t, record.lastX].map(storedNumber);
    return Object.assign(new RpnStack(), { x, y, z, t, lastX, lift: Boolean(record.lift) });
  }
}
