import type { LoadedModel, SavedForm } from "../../../machines/contract.ts";

/** A machine for tests with named notes, a sum that nobody names, and a line that is being typed. */
export class Notebook {
  notes: Readonly<Record<string, string>> = {};
  sum = 0;
  line = "";
  busy = false;
  readonly form: SavedForm;

  constructor(version = 1) {
    this.form = { version, named: ["notes"], unfinished: ["line"] };
  }

  /** As the loader would hand it out. */
  load(): LoadedModel {
    return {
      machine: {
        model: "notebook",
        press: () => {},
        screen: () => ({ kind: "text", ind: { busy: this.busy }, lines: [] }),
        history: () => [],
        serialize: () => {
          const { notes, sum, line } = this;
          return JSON.stringify({ v: this.form.version, notes, sum, line });
        },
        restore: (text) => {
          const { notes, sum, line } = JSON.parse(text);
          if (typeof sum !== "number") throw new Error("no sum");
          Object.assign(this, { notes, sum, line });
        },
        reset: () => void Object.assign(this, { notes: {}, sum: 0, line: "" }),
      },
      savedForm: this.form,
      preview: false,
      pack: {
        model: "notebook",
        family: "ti",
        displayName: "",
        screen: { kind: "pixel", cols: 1, rows: 1 },
        rows: [],
        keyboard: {},
      },
    };
  }
}
