export * from "./appIcons.tsx";
export * from "./graphIcons.tsx";
export type { IconProps } from "./LineIcon.tsx";
export * from "./notebookIcons.tsx";
