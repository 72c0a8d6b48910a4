export { DARK_CURVE_COLORS, GRAPH_PALETTE, nextColor } from "./document/colors.ts";
export { hiddenByFolder, moveToFolder } from "./document/folders.ts";
export type {
  Challenge,
  ExprItem,
  FolderItem,
  GraphDocument,
  GraphItem,
  GraphSettings,
  NoteItem,
  SliderRange,
  TableColumn,
  TableItem,
  ViewRect,
} from "./document/graphDocument.ts";
export { DEFAULT_GRAPH_SETTINGS, DEFAULT_GRAPH_VIEW, GRAPH_FILE_EXT } from "./document/graphDocument.ts";
export type { GraphHandoff } from "./document/graphHandoff.ts";
export { GRAPH_HANDOFF_KEY, takeGraphHandoff } from "./document/graphHandoff.ts";
export { newExprItem, newGraphDoc, newItemId, newTableItem } from "./document/items.ts";
export { normalizeGraphDoc } from "./document/normalizeGraphDoc.ts";
export { stepSlider } from "./document/stepSlider.ts";
export type { SavedGraph } from "./document/storedGraphs.ts";
export {
  deleteSavedGraph,
  listSavedGraphs,
  loadCurrentGraph,
  newSavedGraphKey,
  saveCurrentGraph,
  saveGraph,
} from "./document/storedGraphs.ts";
export { UndoHistory } from "./document/undoHistory.ts";
export { latexToText, unwrapped } from "./language/latexToText.ts";
