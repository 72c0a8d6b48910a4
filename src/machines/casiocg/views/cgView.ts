import type { CustomView } from "../../natural/views/view.ts";
import type { Screen } from "../../screen.ts";
import type { BarHolder, SoftKeyBar } from "../softKeys.ts";

/** Every screen of this model but the home screens: it has its own soft keys. */
export abstract class CgView implements CustomView, BarHolder {
  readonly kind = "custom";
  bar: SoftKeyBar | undefined;

  abstract key(action: string): void;
  abstract screen(): Screen;
  /** Called before an F key acts, so that it finds what was being typed. */
  beforeF(): void {}
  /** Called after every key while the view is on top. */
  after(): void {}
  /** What keys change in place, besides the view itself. */
  get changingPart(): object | undefined {
    return undefined;
  }
  /** Whether the soft keys have no line on the display for now. */
  get hideBar(): boolean {
    return false;
  }
}
