import { type DecNum, expectReal } from "../../../numeric/index.ts";
import { opensGroup } from "../../natural/editor/items.ts";
import { MathEditor } from "../../natural/editor/mathEditor.ts";
import type { ScreenLine } from "../../screen.ts";
import type { CasioCgMachine } from "../machine.ts";
import { typedLine } from "../views/typedLine.ts";

/** Whether a number can begin so, also one that a function computes. */
function beginsNumber(machine: CasioCgMachine, action: string): boolean {
  const [item] = [machine.itemFor(action, new MathEditor()) ?? []].flat();
  return /^(?:\d|dot|neg|sub|pi|sqrt|ans)$/.test(action) || (item !== undefined && opensGroup(item));
}

/** A number that is typed on the graph. */
export class TypedValue {
  private readonly machine: CasioCgMachine;
  ed: MathEditor | undefined;

  constructor(machine: CasioCgMachine) {
    this.machine = machine;
  }

  get isOpen(): boolean {
    return this.ed !== undefined;
  }

  open(): void {
    this.ed = new MathEditor();
  }

  close(): void {
    this.ed = undefined;
  }

  /** True when the key belonged to the number. `take` receives it; what isn't real stays to be corrected. */
  key(action: string, take: (value: DecNum) => void): boolean {
    const { machine } = this;
    if (!this.ed) {
      if (!beginsNumber(machine, action)) return false;
      this.open();
    }
    const ed = this.ed!;
    if (action === "back") {
      this.close();
    } else if (action === "clear") {
      ed.clear();
    } else if (action !== "enter") {
      machine.editAction(ed, action);
    } else if (!ed.isEmpty()) {
      const value = expectReal(machine.evalSrc(ed.linearize()));
      this.close();
      take(value);
    }
    return true;
  }

  line(label: string): ScreenLine | undefined {
    return this.ed && typedLine(`${label}:`, this.ed);
  }
}
