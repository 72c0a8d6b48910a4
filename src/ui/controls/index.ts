export { ChoiceGroup } from "./ChoiceGroup.tsx";
export { DropMenu } from "./DropMenu.tsx";
export { Row, ToggleRow } from "./rows.tsx";
export { Slider } from "./Slider.tsx";
