import { clamp } from "../../base/clamp.ts";

/** A key as it is drawn on the calculator page. Places are pixels of the window. */
export interface StageKey {
  readonly name: string;
  readonly x: number;
  readonly y: number;
  /** How large a pointer fits the key. */
  readonly scale: number;
  readonly rect: DOMRectReadOnly;
}

function findKeyElement(id: string): HTMLElement | null {
  return document.querySelector<HTMLElement>(`.stage [data-key="${CSS.escape(id)}"]`);
}

function nameOf(element: HTMLElement, id: string): string {
  return element.querySelector(".key-label")?.textContent?.trim() || element.ariaLabel || id;
}

/** Nothing when the key isn't drawn or hidden. */
export function locateStageKey(id: string): StageKey | undefined {
  const element = findKeyElement(id);
  if (!element) return undefined;
  const rect = (element.querySelector(".key-cap") ?? element).getBoundingClientRect();
  if (rect.width === 0) return undefined;
  return {
    name: nameOf(element, id),
    x: rect.left + rect.width / 2,
    y: rect.top + rect.height * 0.55,
    scale: clamp(rect.width / 52, 0.8, 1.6),
    rect,
  };
}

/** Where a demonstration's pointer comes from. */
export function keypadCorner(): { readonly x: number; readonly y: number } | undefined {
  const rect = document.querySelector(".stage .keypad")?.getBoundingClientRect();
  return rect && { x: rect.right - 0.15 * rect.width, y: rect.bottom - 8 };
}

/** Makes one key stand out, or none; the one before is plain again. */
export function markStageKey(id: string | undefined): void {
  for (const marked of document.querySelectorAll(".stage .hm-hit")) {
    marked.classList.remove("hm-hit", "hm-shake");
  }
  if (id !== undefined) findKeyElement(id)?.classList.add("hm-hit");
}

export function shakeMarkedKey(): void {
  const marked = document.querySelector<HTMLElement>(".stage .hm-hit");
  if (!marked) return;
  marked.classList.remove("hm-shake");
  // Measuring makes the browser notice that the class was gone, or the animation wouldn't start again.
  void marked.offsetWidth;
  marked.classList.add("hm-shake");
}
