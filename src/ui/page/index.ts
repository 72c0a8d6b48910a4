export { APPEARANCES, type Appearance, readAppearance, readSkin, useDocumentTheme } from "./documentTheme.ts";
export { Loading } from "./Loading.tsx";
export { componentOnDemand, fetchAhead, onDemand, overlayOnDemand, type Part, usePart } from "./onDemand.tsx";
export { type ShowToast, Toast, useToast } from "./toast.tsx";
