import { type RefObject, useEffect, useLayoutEffect, useRef } from "react";
import { clamp } from "../../base/clamp.ts";
import { usePosture } from "../../ui/services/posture.ts";
import { type TiltedView, tiltCamera } from "./camera.ts";

/** How high a viewer looks down on its content, in degrees, while the device stands on a table. */
export function hingeElevation(hinge: number): number {
  const angle = clamp(hinge, 30, 180);
  return Math.round(angle <= 90 ? 5 + (angle - 30) / 4 : 20 + (angle - 90) / 1.5);
}

export interface TabletopTilt {
  readonly active: boolean;
  readonly hinge: number;
  readonly elevation: number;
}

/** By then the layout of the new posture has settled. */
const settlingTime = 350;

/** Follows the hinge of a device that stands on a table with the viewer's camera. */
export function useTabletopTilt(viewer: RefObject<TiltedView | null>): TabletopTilt {
  const { posture, hingeAngle } = usePosture();
  const active = posture === "tabletop";
  const elevation = hingeElevation(hingeAngle);
  const hasZoomed = useRef(false);
  useEffect(() => {
    if (!active) {
      hasZoomed.current = false;
      return;
    }
    const tilt = (factor?: number) => viewer.current && tiltCamera(viewer.current, elevation, factor);
    tilt();
    const frame = requestAnimationFrame(() => tilt());
    const timer = setTimeout(() => {
      tilt(hasZoomed.current ? 1 : 0.72);
      hasZoomed.current = true;
    }, settlingTime);
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(timer);
    };
  }, [active, elevation, viewer]);
  return { active, hinge: Math.round(hingeAngle), elevation };
}

function scrollBoxOf(element: HTMLElement): HTMLElement | null {
  for (let parent = element.parentElement; parent; parent = parent.parentElement)
    if (/auto|scroll/.test(getComputedStyle(parent).overflowY)) return parent;
  return null;
}

/** Less isn't worth a picture. */
const smallestHeight = 160;

/** Makes the canvas end above the fold, scrolled into its half of the screen. */
function fitAboveFold(canvas: HTMLElement, figure: HTMLElement, foldY: number): void {
  const fold = foldY - 10;
  const scrollBox = scrollBoxOf(canvas);
  const top = () => canvas.getBoundingClientRect().top;
  if (fold - top() < 250) {
    canvas.scrollIntoView({ block: "start", behavior: "instant" });
    if (scrollBox) scrollBox.scrollTop = Math.max(0, scrollBox.scrollTop - 10);
  }
  const below = figure.getBoundingClientRect().bottom - canvas.getBoundingClientRect().bottom;
  const height = Math.round(fold - below - top());
  if (height < smallestHeight) return;
  canvas.style.height = `${height}px`;
  canvas.style.minHeight = "0";
  figure.style.marginBottom = "34px";
  const miss = figure.getBoundingClientRect().bottom - fold;
  if (scrollBox && Math.abs(miss) > 1) scrollBox.scrollTop += miss;
}

/** While `active`, sizes a viewer's canvas to the half of the screen above the fold. */
export function useFoldHeight(canvas: RefObject<HTMLElement | null>, active: boolean): void {
  const { foldY } = usePosture();
  useLayoutEffect(() => {
    const element = canvas.current;
    if (!element) return;
    const figure = element.closest<HTMLElement>(".vqr-figure") ?? element.parentElement ?? element;
    if (!active) {
      element.style.height = "";
      element.style.minHeight = "";
      figure.style.marginBottom = "";
      return;
    }
    const adjust = () => fitAboveFold(element, figure, foldY);
    adjust();
    // The sheet around it may still be moving.
    const timers = [320, 900].map((time) => setTimeout(adjust, time));
    return () => timers.forEach(clearTimeout);
  }, [canvas, active, foldY]);
}
