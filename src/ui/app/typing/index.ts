import type { KeyGuard } from "../../../help/index.ts";
import type { ShowToast } from "../../page/index.ts";
import type { LiveCalculator } from "../host/useCalculator.ts";
import type { TypedKey } from "../keys/computerKeys.ts";
import type { Notice } from "./notices.ts";
import { type PressedKey, stateOf } from "./pressedKey.ts";
import { type TypingHost, Typist } from "./typist.ts";

export interface TypingPage {
  readonly live: LiveCalculator;
  readonly guard: { readonly current: KeyGuard | null };
  readonly press: (key: TypedKey) => void;
  /** Answers what takes the keys that are pressed from now on out of the log again. */
  readonly markKeys: () => () => void;
  /** Shows what has happened to the machine other than by keys. */
  readonly refresh: () => void;
  readonly showToast: ShowToast;
}

export type { PressedKey };

/** Long enough to read it beside the line that is being typed. */
const noticeTime = 5000;
/** Long enough to type the line that is asked for. */
const questionTime = 12_000;

/** The time until the browser has drawn what the last key has done. */
const nextPicture = () => new Promise((go) => setTimeout(go, 0));

/** What is typed on the page's calculator, whichever model it is. */
export class Typing implements TypingHost {
  readonly press: TypingHost["press"];
  private readonly page: TypingPage;
  private typist: Typist | undefined;
  private hideNotice = () => {};
  /** The question about the line that was entered last, and what takes it away. */
  private question: Notice | undefined;
  private hideQuestion = () => {};
  private hasEntered = false;
  private askedLine: string | undefined;

  constructor(page: TypingPage) {
    this.page = page;
    this.press = page.press;
  }

  readonly screen = () => this.page.live.current().screen;

  readonly history = () => this.page.live.current().history;

  readonly remember = () => {
    const { machine } = this.page.live.current();
    return this.shown(machine ? stateOf(machine) : () => {});
  };

  private shown(change: () => void): () => void {
    const takeBackKeys = this.page.markKeys();
    return () => {
      change();
      takeBackKeys();
      this.page.refresh();
    };
  }

  readonly asked = () => this.askedLine;

  readonly isGuided = () => this.page.guard.current?.isPlaying ?? false;

  readonly say = (notice: Notice): void => {
    const isQuestion = typeof notice === "object" && "entered" in notice;
    if (isQuestion) this.question = notice;
    Promise.all([import("./notices.ts"), nextPicture()])
      .then(([{ askedLine, noticeText }]) => {
        if (isQuestion && this.question !== notice) return;
        const asked = askedLine(notice);
        const text = noticeText(notice, asked);
        if (!text) return;
        if (isQuestion) this.askedLine = asked;
        this.hideNotice = this.page.showToast(text, undefined, isQuestion ? questionTime : noticeTime);
        if (isQuestion) this.hideQuestion = this.hideNotice;
      })
      .catch(() => {});
  };

  take(key: TypedKey, pressed?: PressedKey): void {
    const { pack } = this.page.live.current();
    const enters = key.sign === "Enter" || key.sign === "=";
    // Pressed twice, Enter works out the same line again.
    if (enters && !this.hasEntered) this.dropQuestion();
    this.hasEntered = enters;
    if (pack && this.typist?.pack !== pack) this.typist = new Typist(pack, this);
    this.typist?.take(key, pressed && { ...pressed, undo: pressed.undo && this.shown(pressed.undo) });
  }

  /** Something is clicked, perhaps a key. On a phone the notice would hide the lowest ones. */
  leave(id?: string): void {
    this.hideNotice();
    this.dropQuestion();
    this.typist?.leave(id);
  }

  /** Beside a newer result it would seem to be about that one. */
  private dropQuestion(): void {
    this.hideQuestion();
    this.question = undefined;
  }
}
