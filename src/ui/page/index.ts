export {
  APPEARANCES,
  type Appearance,
  type DocumentTheme,
  readAppearance,
  readSkin,
  useDocumentTheme,
} from "./documentTheme.ts";
export { Loading } from "./Loading.tsx";
export {
  type ComponentOnDemand,
  componentOnDemand,
  fetchAhead,
  onDemand,
  overlayOnDemand,
  type Part,
  usePart,
} from "./onDemand.tsx";
export { type ShowToast, Toast, useToast } from "./toast.tsx";
