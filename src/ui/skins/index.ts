export type { FamilyKeyColors } from "./familyKeys.ts";
export { DEFAULT_FAMILY_KEYS } from "./familyKeys.ts";
export { CURVE_COLORS, type LcdPalette } from "./lcdPalettes.ts";
export { type SkinColors, skinVars } from "./skinColors.ts";
export { getSkin, SKINS, type Skin, skinCssVars } from "./skins.ts";
