import { askedUnits } from "../../ui/services/unitPieces.ts";

export interface UnitGuides {
  readonly guides: readonly string[];
  /** Before what the words of the question find, else behind the best of it. */
  readonly areFirst: boolean;
}

/** The guides for a question that holds only units, numbers and little words. */
export function unitGuides(question: string): UnitGuides {
  const asked = askedUnits(question);
  if (!asked) return { guides: [], areFirst: false };
  const { quantities, isConversion } = asked;
  if (quantities.includes("amount")) return { guides: ["molar-mass", "unit-conversions"], areFirst: true };
  const guide = quantities.includes("angle") ? "degrees-radians-convert" : "unit-conversions";
  // The Arabic mile is a slope, too.
  return { guides: [guide], areFirst: isConversion && question.trim() !== "ميل" };
}
