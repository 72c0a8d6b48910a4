/*
 * Adds a stored form to the four stack levels and last X: save turns each number into text, and
 * load reads them back into a new stack. One unreadable number makes the whole load fail, so no
 * half-filled stack comes out.
 */
import { isRecord } from "../../base/checks.ts";
import { DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import { FourLevels } from "./fourLevels.ts";
import { storedNumber } from "./savedFields.ts";

export interface RpnStackRecord {
  readonly x: string;
  readonly y: string;
  readonly z: string;
  readonly t: string;
  readonly lastX: string;
  readonly lift: boolean;
}

/** The stack of the ten-digit models, with its stored form. */
export class RpnStack extends FourLevels<DecNum> {
  constructor() {
    super(DEC_ZERO);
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
    // A missing level throws too, as storedNumber accepts only text. A missing lift merely becomes
    // false.
    const [x, y, z, t, lastX] = [record.x, record.y, record.z, record.t, record.lastX].map(storedNumber);
    return Object.assign(new RpnStack(), { x, y, z, t, lastX, lift: Boolean(record.lift) });
  }
}
