import type { Screen } from "../../screen.ts";
import { isProgramName } from "../exchange.ts";
import type { Ti84Screen } from "../extension.ts";
import type { KeyAction } from "../keys.ts";
import type { Ti84Machine } from "../machine.ts";

const LONGEST_NAME = 8;
const LABEL = "Name=";

/** The computer's keys X and E press these, and in a name nothing but the letter can be meant. */
const namedByKey: Readonly<Record<string, string | undefined>> = { xt: "X", ᴇ: "E" };

/** Asks for the name of a new program. */
export class ProgramNameEntry implements Ti84Screen {
  readonly id = "prgmname";
  private readonly m: Ti84Machine;
  private name = "";

  constructor(machine: Ti84Machine) {
    this.m = machine;
  }

  key(action: KeyAction): boolean {
    const letter = action.t === "tok" && action.letter ? action.v : namedByKey[action.v];
    if (letter || action.t === "tok") {
      const isFitting = letter || (/^[0-9]$/.test(action.v) && this.name !== "");
      if (isFitting && this.name.length < LONGEST_NAME) this.name += letter ?? action.v;
      return true;
    }
    switch (action.v) {
      case "quit":
        return false;
      case "clear":
        this.m.goHome();
        break;
      case "del":
        this.name = this.name.slice(0, -1);
        break;
      case "enter":
      // The alpha lock is on, so ENTER arrives as its alpha command.
      case "solve":
        this.create();
        break;
    }
    return true;
  }

  private create(): void {
    const { m, name } = this;
    if (!isProgramName(name)) return;
    if (!Object.hasOwn(m.programs, name)) m.programs = { ...m.programs, [name]: "" };
    m.clearLayers();
    m.show("prgmedit", name);
  }

  screen(): Screen {
    const cursor = { cursorCol: LABEL.length + this.name.length, cursorKind: this.m.cursorKind() };
    return {
      kind: "text",
      ind: this.m.ind(),
      lines: [{ text: "PROGRAM" }, { text: LABEL + this.name, ...cursor }],
    };
  }
}
