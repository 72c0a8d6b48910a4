import { usesDecimalComma } from "./decimalComma.ts";
import { partsThousandsWithPoints } from "./thousandsPoints.ts";
import { type DecimalMark, plainDigits, readWrittenNumber, type WrittenNumber } from "./writtenNumber.ts";

interface NumberField {
  /** What the comma of 1,234 does in a country with decimal points. Where it is refused, 1,234.5 is too. */
  readonly comma: "refused" | "thousands" | "decimals";
  /** What the point of 1.234 does in a country with decimal commas. */
  readonly point: "thousands" | "decimals";
  /** Whether 2.500 is refused where it may as well be 2500. Nobody rounds 8.314 so: it is copied from a calculator. */
  readonly refusesRound?: true;
  readonly takesPrices?: true;
  /** Whether 8.5% is 0.085. */
  readonly takesPercentages?: true;
}

const fields = {
  plain: { comma: "refused", point: "decimals", refusesRound: true },
  money: { comma: "thousands", point: "thousands", refusesRound: true, takesPrices: true },
  /** A number without a unit, which may be a part of 1. */
  pure: { comma: "refused", point: "decimals", refusesRound: true, takesPercentages: true },
  /** A measured number, whose last zeros count. */
  measured: { comma: "thousands", point: "decimals" },
  /** A cell of a graph, which somebody in another country may open. */
  cell: { comma: "refused", point: "decimals" },
  /** What a calculator's display shows. */
  display: { comma: "decimals", point: "decimals" },
} as const satisfies Readonly<Record<string, NumberField>>;

/** Which mark stands before the decimals; nothing where nobody can tell. */
function decimalMarkOf(
  { digits, exponent }: WrittenNumber,
  field: NumberField,
  ownMark: DecimalMark,
): DecimalMark | undefined {
  const [mark, another] = (digits.match(/[.,]/g) ?? []) as readonly DecimalMark[];
  if (!mark) return ownMark;
  if (another && field.comma === "refused") return undefined;
  const other = mark === "." ? "," : ".";
  if (plainDigits(digits, mark) === undefined) {
    // The comma of 8.314, parts a sentence, but displays have 1.234, for a whole number.
    const isLoose = digits.endsWith(other) && other !== ownMark && field.comma !== "decimals";
    return isLoose ? undefined : other;
  }
  // A power of ten stands behind no thousands.
  if (exponent || plainDigits(digits, other) === undefined) return mark;
  const meaning = mark === "," ? field.comma : field.point;
  if (mark !== ownMark && meaning !== "decimals") return meaning === "thousands" ? other : undefined;
  const canBeThousands = meaning === "thousands" || (mark === "." && partsThousandsWithPoints());
  return field.refusesRound && canBeThousands && digits.endsWith("0") ? undefined : mark;
}

export interface TypedNumber {
  /** With a minus, a point before the decimals and all digits as they were typed: -2.50, or 5. with its point. */
  readonly mantissa: string;
  /** Of the power of ten; "" without one. */
  readonly exponent: string;
  /** Whether a comma stands before the decimals. */
  readonly hasComma: boolean;
}

/** The number in a field of its kind; nothing for every other text. */
export function readTypedNumber(
  text: string,
  kind: keyof typeof fields,
  decimalComma = usesDecimalComma(),
): TypedNumber | undefined {
  const field: NumberField = fields[kind];
  const written = readWrittenNumber(text);
  if (!written || written.isFromLedger) return undefined;
  if (written.isPrice && !field.takesPrices) return undefined;
  if (written.isPercentage && !field.takesPercentages) return undefined;
  const mark = decimalMarkOf(written, field, decimalComma ? "," : ".");
  const digits = mark && plainDigits(written.digits, mark);
  if (!digits) return undefined;
  return {
    mantissa: written.isNegative ? `-${digits}` : digits,
    exponent: written.isPercentage ? String(Number(written.exponent) - 2) : written.exponent,
    hasComma: mark === "," && written.digits.includes(","),
  };
}

/** As programs read it: -2.50e-3. */
const textOf = ({ mantissa, exponent }: TypedNumber): string => mantissa + (exponent && `e${exponent}`);

/** NaN for a text that holds none. */
export const numberOf = (typed: TypedNumber | undefined): number =>
  typed ? Number(textOf(typed)) : Number.NaN;

/** A typed number as programs read it, with all its digits; nothing for a text that is none. */
export function typedNumberText(text: string, decimalComma?: boolean): string | undefined {
  const typed = readTypedNumber(text, "plain", decimalComma);
  return typed && textOf(typed);
}

export const parseLocaleNumber = (text: string, decimalComma?: boolean): number =>
  numberOf(readTypedNumber(text, "plain", decimalComma));
