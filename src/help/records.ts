import type { KeyRefEntry } from "../keypad/index.ts";
import type { GraphSpec } from "../machines/contract.ts";

/*
 * The help centre's content: plain data in `guides/`, `manual/` and `models/`, written with `writing/`. A key is
 * named by its id in the model's pack; a key on another layer comes after its prefix key ("2nd", "sin").
 *
 * "Markup" is a text that may hold keys as {{2nd sin}} and TeX as \(x^2\). All other texts stand as they are.
 */

/** A step of a guide's method or of a manual's example. `say` is markup in manuals. */
export interface MethodStep {
  readonly say: string;
  readonly keys?: readonly string[];
  /** Manuals only: the page shows the display after this step too, not only at the end. */
  readonly shot?: boolean;
}

/** One way to do a guide's task on one model: it can be read, watched and tried. */
export interface Method {
  readonly model: string;
  /** Tells two methods of one model apart. */
  readonly label?: string;
  readonly steps: readonly MethodStep[];
  /** Pieces of the display after the last key, in the model's own characters. Spaces count as one. */
  readonly expect: readonly string[];
  /** Says the result in words, in place of `expect`, which is checked all the same. */
  readonly result?: string;
  readonly notes?: readonly string[];
  /**
   * The method is about a setting, which is to stay on the person's own calculator also where they had chosen another
   * one. It has to come out there whatever else they have chosen.
   */
  readonly stays?: true;
  /** Graph examples: loaded without its functions before the keys type them. */
  readonly prepGraph?: GraphSpec;
}

export const courseIds = [
  "algebra",
  "geometry",
  "trig",
  "precalc",
  "calculus",
  "statistics",
  "finance",
  "science",
  "programming",
  "app",
] as const;

export type CourseId = (typeof courseIds)[number];

export interface Course {
  readonly id: CourseId;
  readonly title: string;
  readonly blurb: string;
}

export interface Guide {
  /** Lower-case words joined by hyphens. Addresses and translations name the guide by it. */
  readonly id: string;
  readonly title: string;
  readonly course: CourseId;
  readonly summary: string;
  /** Other words that people search for. Never shown. */
  readonly tags: readonly string[];
  readonly intro?: readonly string[];
  /** What to do where no calculator key is pressed, as in the guides to the application. */
  readonly steps?: readonly string[];
  readonly methods?: readonly Method[];
  readonly tips?: readonly string[];
  /** Ids of other guides. */
  readonly related: readonly string[];
}

/**
 * `content/i18n/<language>.json`: title, summary and search words of every guide by its id. The words are what people of
 * the language's countries say, not the English tags translated; phrases are parted by ", ".
 */
export type GuideTranslationTable = Readonly<
  Record<string, { readonly t: string; readonly s: string; readonly w: string }>
>;

export interface Manual {
  readonly model: string;
  readonly intro: string;
  readonly chapters: readonly ManualChapter[];
}

export interface ManualChapter {
  /** Unique in the manual. */
  readonly id: string;
  readonly title: string;
  readonly summary: string;
  readonly sections: readonly ManualSection[];
}

export interface ManualSection {
  /** Unique in the whole manual, also among the chapters' ids. */
  readonly id: string;
  readonly title: string;
  readonly blocks: readonly ManualBlock[];
}

export type ManualBlock =
  /** A paragraph: markup. */
  | { readonly p: string }
  /** A remark that stands out: markup. */
  | { readonly note: string }
  /** Items: markup. */
  | { readonly list: readonly string[]; readonly ordered?: boolean }
  | { readonly table: ManualTable }
  /** TeX; the caption is markup. */
  | { readonly math: string; readonly caption?: string }
  | { readonly screen: ManualScreen }
  | { readonly diagram: ManualDiagram }
  | { readonly example: ManualExample }
  /** Links: a guide's id, a chapter's id or "chapter#section". */
  | { readonly see: readonly string[] };

/** Cells are markup. A row's first cell is its header. */
export interface ManualTable {
  readonly head: readonly string[];
  readonly rows: readonly (readonly string[])[];
}

/** A worked example. It plays on a new calculator that stands on its main screen. */
export interface ManualExample {
  /** Markup. */
  readonly title: string;
  /** TeX. */
  readonly formula?: string;
  readonly steps: readonly MethodStep[];
  /** As in `Method`. */
  readonly expect: readonly string[];
  readonly result?: string;
  /** Markup. */
  readonly notes?: readonly string[];
}

/** The display of a new calculator after some keys. */
export interface ManualScreen {
  readonly keys: readonly string[];
  /** Markup. */
  readonly caption: string;
  /** A figure about the calculator itself: only this one shows `highlight` and `callouts`. */
  readonly frame?: "device";
  readonly highlight?: readonly string[];
  /** `at` is a key id or "screen"; `label` is markup. */
  readonly callouts?: readonly { readonly at: string; readonly label: string }[];
}

export type ManualDiagram = { readonly caption: string } & (
  | FlowDiagram
  | StackDiagram
  | TimelineDiagram
  | KeymapDiagram
);

/** Stages in their order: a path through menus, a procedure. */
export interface FlowDiagram {
  readonly kind: "flow";
  /** Markup. */
  readonly steps: readonly string[];
}

/** The stack of an RPN model after each key. */
export interface StackDiagram {
  readonly kind: "stack";
  /** `key` is markup; `stack` is X, Y, Z, T (levels 1 to 4), an empty text for an empty level. */
  readonly steps: readonly { readonly key: string; readonly stack: readonly string[] }[];
}

/** Money over time. */
export interface TimelineDiagram {
  readonly kind: "timeline";
  readonly periods: number;
  readonly flows: readonly TimelineFlow[];
}

export interface TimelineFlow {
  /** From 0 to `periods`. */
  readonly at: number;
  readonly amount: string;
  readonly label?: string;
  /** Money paid out. */
  readonly out?: boolean;
}

/** The keypad with some keys numbered; `label` is markup. */
export interface KeymapDiagram {
  readonly kind: "keymap";
  readonly keys: readonly { readonly id: string; readonly label?: string }[];
}

/** A menu, a mode or a setting of a model. */
export interface RefItem {
  readonly name: string;
  readonly what: string;
}

/** What every key, menu and mode of a model does. */
export interface ModelRef {
  readonly model: string;
  readonly overview: string;
  /** How to get back to the main screen from anywhere. */
  readonly home: string;
  readonly menus: readonly RefItem[];
  readonly modes: readonly RefItem[];
  readonly tips: readonly string[];
  /** Every key of the keypad: `p` pressed alone, `s` and `a` where the key prints a shift or an alpha legend. */
  readonly keys: Readonly<Record<string, KeyRefEntry>>;
}
