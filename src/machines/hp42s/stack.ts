/*
 * A four-level stack of calculator values, with an operation that leaves its first result in Y,
 * its second in X.
 */
import { FourLevels } from "../rpn/fourLevels.ts";
import { type Value42, v42Zero } from "../value42/index.ts";

export class ValueStack extends FourLevels<Value42> {
  constructor() {
    super(v42Zero);
  }

  /** Replaces X by two values. */
  split(compute: (x: Value42) => readonly [y: Value42, x: Value42]): void {
    const [first, second] = compute(this.x);
    this.unary(() => first);
    this.push(second);
  }
}
