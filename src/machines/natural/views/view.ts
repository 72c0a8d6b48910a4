import type { Screen } from "../../screen.ts";
import type { MathEditor } from "../editor/mathEditor.ts";
import type { FormView } from "./form.ts";
import type { GridView } from "./grid.ts";
import type { InfoView } from "./info.ts";
import type { MenuView } from "./menu.ts";
import type { TableView } from "./table.ts";

/** A screen that a model draws and steers itself. */
export interface CustomView {
  readonly kind: "custom";
  key(action: string): void;
  screen(): Screen;
  /** What is being typed there. */
  typedLine?(): MathEditor | undefined;
}

/** What stands over the home screen and takes the keys while it is on top. */
export type NaturalView = MenuView | FormView | InfoView | TableView | GridView | CustomView;
