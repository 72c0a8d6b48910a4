/**
 * The four levels and LAST X. Every operation computes first and stores afterwards, so that one that fails
 * leaves the stack as it was.
 */
export class FourLevels<Value> {
  x: Value;
  y: Value;
  z: Value;
  t: Value;
  lastX: Value;
  /** Whether the next number raises the stack instead of replacing X. */
  lift = true;
  private readonly zero: Value;

  constructor(zero: Value) {
    this.zero = zero;
    this.x = zero;
    this.y = zero;
    this.z = zero;
    this.t = zero;
    this.lastX = zero;
  }

  raise(): void {
    this.t = this.z;
    this.z = this.y;
    this.y = this.x;
  }

  drop(): void {
    this.y = this.z;
    this.z = this.t;
  }

  push(value: Value): void {
    if (this.lift) this.raise();
    this.x = value;
    this.lift = true;
  }

  /** Ends with `b` in X and `a` in Y. */
  push2(a: Value, b: Value): void {
    this.push(a);
    this.push(b);
  }

  unary(compute: (x: Value) => Value): void {
    this.replaceX(compute(this.x));
  }

  binary(compute: (y: Value, x: Value) => Value): void {
    this.replaceX(compute(this.y, this.x));
    this.drop();
  }

  /** Like `binary`, but Y stays. */
  keepY(compute: (y: Value, x: Value) => Value): void {
    this.replaceX(compute(this.y, this.x));
  }

  pair(compute: (x: Value, y: Value) => readonly [x: Value, y: Value]): void {
    const [x, y] = compute(this.x, this.y);
    this.replaceX(x);
    this.y = y;
  }

  private replaceX(value: Value): void {
    this.lastX = this.x;
    this.x = value;
    this.lift = true;
  }

  enter(): void {
    this.raise();
    this.lift = false;
  }

  clx(): void {
    this.x = this.zero;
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

  fill(value: Value): void {
    this.x = value;
    this.y = value;
    this.z = value;
    this.t = value;
  }

  clearAll(): void {
    this.fill(this.zero);
  }

  /** X first. */
  levels(): Value[] {
    return [this.x, this.y, this.z, this.t];
  }
}
