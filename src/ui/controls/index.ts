export { ChoiceGroup } from "./ChoiceGroup.tsx";
export type { DropMenuItem } from "./DropMenu.tsx";
export { DropMenu } from "./DropMenu.tsx";
export { Row, ToggleRow } from "./rows.tsx";
