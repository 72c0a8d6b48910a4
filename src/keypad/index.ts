export {
  CELL_ASPECT,
  type CellRect,
  type CellSize,
  cellSize,
  chooseKeypadGeometry,
  type KeypadGeometry,
  keypadAspect,
  keypadGeometry,
  type PlacedKey,
  placeKeyRows,
} from "./geometry.ts";
export { Keycap, KeySequence } from "./Keycap.tsx";
export { KeyHintLayers } from "./KeyHintLayers.tsx";
export { Keypad, type KeypadProps, type KeypadSectionOptions } from "./Keypad.tsx";
export {
  buildKeyHint,
  type KeyHint,
  type KeyHintRow,
  type KeyRefEntry,
  keyHint,
  keyHintRows,
  provideKeyDescriptions,
} from "./keyHints.ts";
export { capMetrics, comfortableCap, comfortableCellHeight, keyBox, keypadMetrics } from "./keyMetrics.ts";
export { Legend } from "./Legend.tsx";
export { isTextInput } from "./textInput.ts";
