import { storagePrefix } from "../../services/storage.ts";

/** Somebody who hasn't touched a page for so long won't mind that the calculator changes, in milliseconds. */
const quietTime = 10_000;
const noteInterval = 1000;

/** Where tabs tell each other that somebody is working: what a hidden one stores changes the calculator in front, too. */
const touchName = `${storagePrefix}sync:touched`;
const thisTab = `${Math.random()}`;
let lastTouched = 0;
let lastNoted = 0;

function noteTouch(): void {
  lastTouched = Date.now();
  if (lastTouched - lastNoted < noteInterval) return;
  lastNoted = lastTouched;
  try {
    localStorage.setItem(touchName, `${thisTab} ${lastTouched}`);
  } catch {
    // Storage is full or forbidden: other tabs store nothing either.
  }
}

export function watchTouches(): void {
  for (const type of ["keydown", "pointerdown"])
    window.addEventListener(type, noteTouch, { capture: true, passive: true });
}

/** When another tab was last touched, as far as it has said. */
function touchedElsewhere(): number {
  try {
    const [tab, time] = (localStorage.getItem(touchName) ?? "").split(" ");
    return tab === thisTab ? 0 : Number(time) || 0;
  } catch {
    return 0;
  }
}

/** Whether somebody is working in this page or in another tab right now. */
export function isInUse(): boolean {
  const touched = document.visibilityState === "visible" ? lastTouched : 0;
  return Date.now() - Math.max(touched, touchedElsewhere()) < quietTime;
}
