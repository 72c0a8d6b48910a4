import { MathEditor } from "../../natural/editor/mathEditor.ts";
import type { CasioCgMachine } from "../machine.ts";
import { CgView } from "./cgView.ts";

/** The keys that take over what was typed and go on to another place. */
export type MoveAction = "enter" | "up" | "down";

const isMove = (action: string): action is MoveAction => ["enter", "up", "down"].includes(action);

/** A screen with places to type into: a list of settings, a grid, a table. */
export abstract class TypingView extends CgView {
  protected readonly machine: CasioCgMachine;
  /** What is being typed at the selected place. */
  protected ed: MathEditor | undefined;

  constructor(machine: CasioCgMachine) {
    super();
    this.machine = machine;
  }

  /** Takes over what was typed, or fails and leaves what was there. */
  protected abstract store(ed: MathEditor): void;
  /** Goes on from a place that has been typed. */
  protected abstract moveOn(action: MoveAction): void;
  /** A key while nothing is being typed. */
  protected abstract command(action: string): void;

  protected commit(): void {
    const { ed } = this;
    this.ed = undefined;
    if (ed) this.store(ed);
  }

  override beforeF(): void {
    this.commit();
  }

  /** Begins to type, if that is what the key does. */
  protected type(action: string): void {
    const ed = new MathEditor();
    this.machine.editAction(ed, action);
    if (!ed.isEmpty()) this.ed = ed;
  }

  typedLine(): MathEditor | undefined {
    return this.ed;
  }

  key(action: string): void {
    const { ed, machine } = this;
    if (!ed) {
      this.command(action);
    } else if (isMove(action)) {
      this.commit();
      this.moveOn(action);
    } else if (action === "clear") {
      ed.clear();
    } else if (action === "back") {
      this.ed = undefined;
    } else {
      machine.editAction(ed, action);
    }
  }
}
