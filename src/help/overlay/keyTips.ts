import type { ComponentType, FocusEvent, PointerEvent } from "react";
import { repeatingKeys } from "../../keypad/KeyButton.tsx";
import type { KeyTip, KeyTooltipViewProps } from "../../keypad/KeyTooltipView.tsx";

/** How long a pointer or the focus rests on a key before it is explained, in milliseconds. */
const hoverDelay = 500;
const holdDelay = 550;
const focusDelay = 700;
/** A finger hides what it points at, so its tooltip stays for reading. */
const staysAfterTouch = 2200;
/** How often a shown tooltip looks whether its key is still there: a key that goes away sends no event. */
const lookInterval = 100;

export type KeypadEvent = PointerEvent | FocusEvent;

export interface ShownTip extends KeyTip {
  readonly View: ComponentType<KeyTooltipViewProps>;
}

/** The key references come with it, the guides don't. */
async function fetchView(): Promise<ShownTip["View"]> {
  const [{ KeyTooltipView }] = await Promise.all([
    import("../../keypad/KeyTooltipView.tsx"),
    import("../modelRefs.ts"),
  ]);
  return KeyTooltipView;
}

function keyAt(target: EventTarget | null): HTMLElement | null {
  return target instanceof Element ? target.closest<HTMLElement>("[data-key]") : null;
}

/** Decides when the key under a resting mouse, a holding finger or the keyboard's focus is explained. */
export class KeyTips {
  private readonly isEnabled: () => boolean;
  private readonly show: (tip: ShownTip | null) => void;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private looking: ReturnType<typeof setInterval> | undefined;
  private timed: HTMLElement | null = null;
  /** Not explained again until the mouse enters another key: in WebKit the end of a press looks like leaving this one. */
  private pressed: HTMLElement | null = null;
  private mouse = { x: 0, y: 0 };

  constructor(isEnabled: () => boolean, show: (tip: ShownTip | null) => void) {
    this.isEnabled = isEnabled;
    this.show = show;
  }

  readonly hide = (): void => {
    clearTimeout(this.timer);
    clearInterval(this.looking);
    this.timed = null;
    this.show(null);
  };

  /** Every event of a keypad, also while nothing is explained: the last press counts afterwards. */
  hear(event: KeypadEvent): void {
    const key = keyAt(event.target);
    if (!("pointerType" in event)) {
      if (event.type === "focus" && key?.matches(":focus-visible"))
        this.showAfter(key, focusDelay, () => key.isConnected);
      else this.hide();
      return;
    }
    const isMouse = event.pointerType === "mouse";
    switch (event.type) {
      case "pointermove":
        if (isMouse && key) this.enter(key, event);
        break;
      case "pointerout":
        if (isMouse && keyAt(event.relatedTarget) !== key) this.hide();
        break;
      case "pointerdown":
        this.hide();
        this.pressed = key;
        if (key && !isMouse && !repeatingKeys.has(key.dataset.key ?? ""))
          this.showAfter(key, holdDelay, () => key.isConnected);
        break;
      case "pointerup":
        if (isMouse) break;
        clearTimeout(this.timer);
        this.timer = setTimeout(this.hide, staysAfterTouch);
        break;
      default:
        this.hide();
    }
  }

  private enter(key: HTMLElement, { clientX, clientY }: PointerEvent): void {
    this.mouse = { x: clientX, y: clientY };
    if (key === this.timed || key === this.pressed) return;
    this.pressed = null;
    this.showAfter(key, hoverDelay, () => {
      // The keypad may have changed, or a dialog opened, under a mouse that stands still.
      const { x, y } = this.mouse;
      return keyAt(document.elementFromPoint(x, y)) === key;
    });
  }

  private showAfter(key: HTMLElement, delay: number, isThere: () => boolean): void {
    this.hide();
    if (!this.isEnabled()) return;
    this.timed = key;
    const view = fetchView().catch(() => undefined);
    this.timer = setTimeout(async () => {
      const View = await view;
      if (!View || this.timed !== key || !isThere()) return;
      this.show({ id: key.dataset.key ?? "", rect: key.getBoundingClientRect(), View });
      clearInterval(this.looking);
      this.looking = setInterval(() => {
        if (!isThere()) this.hide();
      }, lookInterval);
    }, delay);
  }
}
