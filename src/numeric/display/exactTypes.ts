import type { MathNode } from "../../base/mathNode.ts";
import type { NumberFormat } from "./numberFormat.ts";

/** One display line: as text and as laid-out math. */
export interface ExactForm {
  readonly text: string;
  readonly math: MathNode;
}

export interface ExactOptions {
  /** Try exact forms at all. */
  readonly exact?: boolean;
  /** The textbook model's tighter limits for fractions and surds. */
  readonly casio?: boolean;
  /** Show improper fractions as mixed numbers. */
  readonly mixed?: boolean;
  /** Between the whole part and the fraction of a mixed number; a blank when absent. */
  readonly mixedSep?: string;
  /** Fractions only: no surds, multiples of π or sums. */
  readonly fracOnly?: boolean;
  /** Also try (A ± B√r)/L and sums of two surds for real results. */
  readonly sums?: boolean;
  /** Exact forms for the items of lists and matrices. */
  readonly exactAgg?: boolean;
  /** Both parts of a complex number exact, or neither. */
  readonly cplxSame?: boolean;
  /** Complex numbers in polar form unless the value's hint says otherwise. */
  readonly polar?: boolean;
  readonly angle?: "RAD" | "DEG" | "GRAD";
  /** The decimal fallback's text. */
  readonly fmt?: Partial<NumberFormat>;
  /** The decimal fallback's math. */
  readonly mathFmt?: Partial<NumberFormat>;
}
