import { type Value42, v42Zero } from "../value42/index.ts";

type OneValue = (x: Value42) => Value42;
type TwoValues = (y: Value42, x: Value42) => Value42;

/**
 * X, Y, Z, T and LAST X. Functions are computed before anything changes, so a failing one leaves the stack
 * as it was.
 */
export class ValueStack {
  x: Value42 = v42Zero;
  y: Value42 = v42Zero;
  z: Value42 = v42Zero;
  t: Value42 = v42Zero;
  lastX: Value42 = v42Zero;
  /** Whether the next value pushes the others up, or takes the place of X. */
  lift = true;

  levels(): Value42[] {
    return [this.x, this.y, this.z, this.t];
  }

  raise(): void {
    [this.t, this.z, this.y] = [this.z, this.y, this.x];
  }

  private drop(): void {
    [this.y, this.z] = [this.z, this.t];
  }

  push(value: Value42): void {
    if (this.lift) this.raise();
    this.x = value;
    this.lift = true;
  }

  /** The second value ends up in X. */
  push2(first: Value42, second: Value42): void {
    this.push(first);
    this.push(second);
  }

  private replaceX(result: Value42): void {
    this.lastX = this.x;
    this.x = result;
    this.lift = true;
  }

  unary(compute: OneValue): void {
    this.replaceX(compute(this.x));
  }

  binary(compute: TwoValues): void {
    this.replaceX(compute(this.y, this.x));
    this.drop();
  }

  keepY(compute: TwoValues): void {
    this.replaceX(compute(this.y, this.x));
  }

  /** Replaces X and Y. */
  pair(compute: (x: Value42, y: Value42) => readonly [x: Value42, y: Value42]): void {
    const [x, y] = compute(this.x, this.y);
    this.replaceX(x);
    this.y = y;
  }

  /** Replaces X by two values. */
  split(compute: (x: Value42) => readonly [y: Value42, x: Value42]): void {
    const [first, second] = compute(this.x);
    this.replaceX(first);
    this.push(second);
  }

  enter(): void {
    this.raise();
    this.lift = false;
  }

  clx(): void {
    this.x = v42Zero;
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

  clearAll(): void {
    [this.x, this.y, this.z, this.t] = [v42Zero, v42Zero, v42Zero, v42Zero];
  }
}
