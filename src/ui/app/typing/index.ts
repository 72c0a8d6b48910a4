import type { KeyGuard } from "../../../help/index.ts";
import type { ShowToast } from "../../page/index.ts";
import type { LiveCalculator } from "../host/useCalculator.ts";
import type { TypedKey } from "../keys/computerKeys.ts";
import type { Notice } from "./notices.ts";
import { type TypingHost, Typist } from "./typist.ts";

export interface TypingPage {
  readonly live: LiveCalculator;
  readonly guard: { readonly current: KeyGuard | null };
  readonly press: (key: TypedKey) => void;
  readonly showToast: ShowToast;
}

/** Long enough to read it beside the line that is being typed. */
const noticeTime = 5000;

/** What is typed on the page's calculator, whichever model it is. */
export class Typing implements TypingHost {
  readonly press: TypingHost["press"];
  private readonly page: TypingPage;
  private typist: Typist | undefined;
  private hideNotice = () => {};

  constructor(page: TypingPage) {
    this.page = page;
    this.press = page.press;
  }

  readonly screen = () => this.page.live.current().screen;

  readonly isGuided = () => this.page.guard.current?.isPlaying ?? false;

  readonly say = (notice: Notice): void => {
    import("./notices.ts").then(
      ({ noticeText }) => {
        const text = noticeText(notice);
        if (text) this.hideNotice = this.page.showToast(text, undefined, noticeTime);
      },
      () => {},
    );
  };

  take(key: TypedKey, isTaken?: boolean): void {
    const { pack } = this.page.live.current();
    if (pack && this.typist?.pack !== pack) this.typist = new Typist(pack, this);
    this.typist?.take(key, isTaken);
  }

  /** Something is clicked, perhaps a key. On a phone the notice would hide the lowest ones. */
  leave(id?: string): void {
    this.hideNotice();
    this.typist?.leave(id);
  }
}
