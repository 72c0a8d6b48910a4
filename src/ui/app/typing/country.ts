import { usesDecimalComma } from "../../../numeric/typed/decimalComma.ts";
import { partsThousandsWithPoints } from "../../../numeric/typed/thousandsPoints.ts";
import { browserLanguages, preferredLocale } from "../../services/texts.ts";

/** The browser's own language and that of the page: Greek and Dutch people read the page in English. */
const ownLocales = (): readonly string[] => [...browserLanguages().slice(0, 1), preferredLocale()];

/** Whether people here write one and a half as 1,5. */
export const writesDecimalComma = (): boolean => ownLocales().some((locale) => usesDecimalComma(locale));

/** Whether people here write a million as 1.000.000. */
export const writesThousandsPoints = (): boolean =>
  ownLocales().some((locale) => partsThousandsWithPoints(locale));

/** Where decimals have commas. Europe is told by those of its places where they have points. */
const commaZones =
  /^Europe\/(?!London|Dublin|Belfast|Jersey|Guernsey|Isle_of_Man|Gibraltar|Malta|Zurich|Vaduz|Busingen)|^Atlantic\/(?:Azores|Canary|Faroe|Madeira|Reykjavik)|^America\/(?:Argentina|Asuncion|Bogota|Buenos_Aires|Caracas|Guayaquil|La_Paz|Montevideo|Santiago|Sao_Paulo)|^Asia\/(?:Baku|Ho_Chi_Minh|Jakarta|Nicosia|Saigon|Tbilisi|Yerevan)/;

/** Whether somebody may be used to decimal commas. Many in Europe have an English browser. */
export const knowsDecimalComma = (): boolean =>
  writesDecimalComma() ||
  browserLanguages().some((locale) => usesDecimalComma(locale)) ||
  commaZones.test(Intl.DateTimeFormat().resolvedOptions().timeZone);
