import type { ExactOptions } from "../numeric/display/exactForms.ts";
import type { ModelPack } from "../packs/pack.ts";
import type { AngleUnit, Screen } from "./screen.ts";

export interface PressOptions {
  readonly source?: "keyboard";
  /** What was typed on the computer, given with each key that it presses: "E" with `2nd` and `comma`. */
  readonly typed?: string;
}

export interface InputOptions {
  /** The text is a result as the history shows it: it arrives as that one value, whatever stands beside it. */
  readonly source?: "history";
}

export interface HistoryEntry {
  readonly input: string;
  readonly result: string;
  /** Milliseconds since the epoch. */
  readonly at: number;
  /** The unit of a polar result's angle. */
  readonly angle?: AngleUnit;
}

/** A program in the model's own listing form. */
export interface ProgramText {
  readonly name: string;
  readonly text: string;
}

export interface GraphSpecWindow {
  readonly xmin?: number;
  readonly xmax?: number;
  readonly xscl?: number;
  readonly ymin?: number;
  readonly ymax?: number;
  readonly yscl?: number;
  readonly tmin?: number;
  readonly tmax?: number;
  readonly tstep?: number;
  readonly thetamin?: number;
  readonly thetamax?: number;
  readonly thetastep?: number;
}

/** A graph handed to a machine. In `par` mode an `expr` holds the x and the y expression joined by ";". */
export interface GraphSpec {
  readonly mode: "func" | "par" | "pol";
  readonly fns: readonly { readonly expr: string; readonly color?: string }[];
  readonly window?: GraphSpecWindow;
  readonly angle?: AngleUnit;
}

/**
 * One calculator. An absent optional member means that the model lacks the feature.
 * `press`, `input`, `loadGraph` and `reset` never throw: a failure ends on the machine's own error screen.
 */
export interface Machine {
  readonly model: string;
  press(key: string, options?: PressOptions): void;
  /** May be called any number of times; a changed display is a new object. */
  screen(): Screen;
  /**
   * What a copy as text says, where the display cuts long values or parts their thousands. Nothing when there is no
   * such value.
   */
  copiedScreen?(): Screen | undefined;
  /** Oldest first. Callers copy the list. */
  history(): readonly HistoryEntry[];
  /** Types an expression into the current entry as if keyed. */
  input?(text: string, options?: InputOptions): void;
  loadGraph?(spec: GraphSpec): void;
  /** Whether somebody has typed functions that `loadGraph` would replace. */
  hasFunctions?(mode: GraphSpec["mode"]): boolean;
  getLists?(): Record<string, number[]>;
  /** Throws an error whose message is shown to the user. */
  setLists?(lists: Readonly<Record<string, readonly number[]>>): void;
  getPrograms?(): ProgramText[];
  /** Throws an error whose message is shown to the user. */
  setProgram?(name: string, text: string): void;
  serialize(): string;
  /**
   * Throws when it cannot read the text; the host then calls `reset`. Also called on a machine in use, with what
   * another tab or device has added: an open screen stays where the model can keep it.
   */
  restore(text: string): void;
  reset(): void;
  /** Answers what takes back the keys pressed since then, as long as they only opened or typed something. */
  snapshot?(): () => void;
  /** One slice of the work that keeps the machine busy. */
  tick?(): void;
  /** The machine asks this member each time it formats a value, since exam practice may replace it. */
  dispOpts?(exact: boolean, mixed?: boolean): ExactOptions;
}

/**
 * How a model's saved text meets one from another tab, device or version. Fields are named as in the text; `env.vars`
 * is a field of a field, which may itself be a JSON text.
 */
export interface SavedForm {
  /** The text's `v`. Raise it when an older application can't read the new texts without loss. */
  readonly version: number;
  /**
   * What people make and name: programs, lists, matrices, variables. A record is merged name by name, anything else
   * (the one program of a model) counts as one piece. Every other field comes whole from the newer side.
   */
  readonly named: readonly string[];
  /** What is being typed: another tab's work doesn't replace it. */
  readonly unfinished: readonly string[];
  /**
   * What else people fill in or choose, also the line that they are typing: a lesson takes none of it away. Without
   * what changes all the time, such as money keys and graph windows.
   */
  readonly chosen?: readonly string[];
  /** Those of them to which more can be added without a change to what is there, such as a stack. */
  readonly growing?: readonly string[];
  /** Two devices are used apart for longer than two tabs, so more than named work is joined between them. */
  readonly joined?: JoinedForm;
}

/** What counts as one piece, beside named work, when texts from two devices join. A field that isn't listed is one. */
export interface JoinedForm {
  /** Settings, worksheets, functions in their places: each entry of such a record or list counts for itself. */
  readonly parts?: readonly string[];
  /** Registers that one task may use together: once both devices have changed the same, none are mixed. */
  readonly groups?: readonly (readonly string[])[];
  /** Lists of what was calculated, each with the field that says where the display begins, or "". */
  readonly histories?: Readonly<Record<string, string>>;
  /** Further version marks: texts in which they differ can't be compared piece by piece. */
  readonly marks?: readonly string[];
  /** What stands for a list that is saved empty while nobody has used it. */
  readonly untouched?: Readonly<Record<string, readonly unknown[]>>;
  /** Where a directory among the named work holds its own, as pairs of a name and a value. */
  readonly directory?: string;
}

/** What a model's folder exports. */
export interface EngineModule {
  readonly pack: ModelPack;
  readonly savedForm: SavedForm;
  create(): Machine;
}

export interface LoadedModel {
  readonly pack: ModelPack;
  readonly savedForm: SavedForm;
  readonly machine: Machine;
  /** A simple calculator of the family stands in for the model, whose engine doesn't exist yet. */
  readonly preview: boolean;
}
