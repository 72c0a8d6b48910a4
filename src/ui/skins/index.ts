export type { FamilyKeyColors, FamilyKeys } from "./familyKeys.ts";
export { DEFAULT_FAMILY_KEYS } from "./familyKeys.ts";
export { CURVE_COLORS, type LcdPalette } from "./lcdPalettes.ts";
export { type SkinColors, skinVars } from "./skinColors.ts";
export { getSkin, SKINS, type Skin, type SkinId, skinCssVars } from "./skins.ts";
