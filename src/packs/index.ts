export { packModelIds, packsByModel } from "./allPacks.ts";
export { type KeyboardMap, keyAliases, keyboardMap } from "./keyboardMap.ts";
export {
  arrowLabels,
  findKey,
  type KeyToken,
  keySequenceText,
  keyTokens,
  legendPart,
} from "./keyLabels.ts";
export { type KeyLayer, type ModelKeyInfo, modelKeyInfo, type PrefixKey } from "./modelKeyInfo.ts";
export {
  type Dpad,
  isGap,
  type KeyDef,
  type KeyStyle,
  type ModelFamily,
  type ModelPack,
  type ScreenSpec,
} from "./pack.ts";
export {
  familyTag,
  getModelInfo,
  type ModelInfo,
  modelRegistry,
  registryEntry,
  stateKey,
} from "./registry.ts";
