/*
 * Shows fixed lines of text that can be read but not edited, with soft keys if items are given.
 */
import { type InfoView, infoAction, infoLines } from "../../natural/views/info.ts";
import type { Screen, ScreenLine } from "../../screen.ts";
import type { CasioCgMachine } from "../machine.ts";
import { type SoftKeyItem, softKeyBar } from "../softKeys.ts";
import { CgView } from "./cgView.ts";

/** Lines to read, such as results. */
export class PageView extends CgView {
  private readonly machine: CasioCgMachine;
  private readonly info: InfoView;

  constructor(machine: CasioCgMachine, lines: readonly ScreenLine[], items?: readonly SoftKeyItem[]) {
    super();
    this.machine = machine;
    // This one object is shared by both methods: key passes it to infoAction, and screen takes the
    // visible lines from it, beginning with top at 0.
    this.info = { kind: "info", lines, top: 0 };
    if (items) this.bar = softKeyBar(items);
  }

  key(action: string): void {
    infoAction(this.machine, this.info, action);
  }

  screen(): Screen {
    const { machine, info } = this;
    return { kind: "text", ind: machine.indicators(), lines: infoLines(info, machine.rows) };
  }
}
