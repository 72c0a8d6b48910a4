/*
 * Finds units to offer in place of a name that can't be read. The word's own quantity decides if
 * it is known; otherwise the typed conversion is read, and the dimensions of its target or source
 * pick the quantity. The answer is empty when none of these leads anywhere.
 */
import { findUnitWord, symbolsOfQuantities } from "../../../ui/services/unitWords.ts";
import { findConversion } from "./conversion.ts";
import { type DimVector, isDimensionless, sameDimensions } from "./dimensions.ts";
import { readExpression } from "./evaluateUnits.ts";
import { parseQuantity } from "./parser.ts";
import { UnitsError } from "./quantity.ts";

/**
 * Gives undefined for text that is absent, unreadable or without dimensions, so that the next
 * attempt gets its turn. The text is fetched inside the try because reading it can throw a
 * UnitsError too.
 */
function dimensionsOf(read: () => string | undefined): DimVector | undefined {
  try {
    const text = read();
    const d = text === undefined ? undefined : parseQuantity(text).d;
    return d && isDimensionless(d) ? undefined : d;
  } catch (thrown) {
    if (thrown instanceof UnitsError) return undefined;
    throw thrown;
  }
}

/** What can stand in the place of a name that isn't read: units of its quantity, or of what it is to become. */
export function usableUnits(unknown: string, typed: string): readonly string[] {
  const quantity = findUnitWord(unknown)?.quantity;
  if (quantity) return symbolsOfQuantities.get(quantity) ?? [];
  // The target comes first: in 100 PS in kW the source holds the very name that can't be read.
  const wanted =
    dimensionsOf(() => findConversion(readExpression(typed))?.target) ??
    dimensionsOf(() => findConversion(readExpression(typed))?.source);
  if (!wanted) return [];
  const fits = (symbol: string) => {
    const d = dimensionsOf(() => symbol);
    return d !== undefined && sameDimensions(d, wanted);
  };
  // One fitting symbol is enough to choose a quantity; if several share the dimensions, the first
  // in the map wins.
  return [...symbolsOfQuantities.values()].find((symbols) => symbols.some(fits)) ?? [];
}
