/*
 * Leads through the calculator step by step, laying a frame around a target and a card beside it.
 * The steps are chosen once, from targets that can be seen at the start, and `place` is the index
 * among them. For each step the card is drawn first, then measured and placed, and then its main
 * button takes the focus. Buttons and keys share the same handlers; finishing, skipping, Escape
 * and going back in the app all end in `onSeen`, while `onEnd` is for a tour without steps.
 */
import { useEffect, useLayoutEffect, useRef, useState } from "react";
import type { ModelFamily } from "../../packs/pack.ts";
import { useViewportSize } from "../../ui/display/index.ts";
import { useBackHandler } from "../../ui/services/backNavigation.ts";
import { translate, useLanguage } from "../../ui/services/texts.ts";
import { keepTabInside } from "../../ui/sheet/focusOrder.ts";
import { useStableCallback } from "../../ui/stable.ts";
import { type Box, placeCard } from "./placeCard.ts";
import { type TourStep, tourSteps } from "./tourSteps.ts";
import "./tour.css";

/** The frame is that much larger than what it shows, on each side. */
const frameGap = 6;

export interface TourOverlayProps {
  readonly family: ModelFamily;
  readonly model: string;
  /** There is nothing to show. */
  readonly onEnd: () => void;
  /** The person has finished or skipped it. */
  readonly onSeen: () => void;
}

/**
 * Gives the target's box in viewport coordinates, or undefined when it is missing or has no area,
 * as with an element that isn't displayed. It therefore also serves as the test that filters the
 * steps.
 */
function measure({ target }: TourStep): Box | undefined {
  const box = document.querySelector(target)?.getBoundingClientRect();
  return box && box.width > 0 && box.height > 0 ? box : undefined;
}

/** Walks around the calculator: a frame around one thing after another, each with a card that explains it. */
export function TourOverlay({ family, model, onEnd, onSeen }: TourOverlayProps) {
  useLanguage();
  // Kept in state so that the count and the order hold for the whole tour, even if a target
  // disappears on the way.
  const [steps] = useState(() => tourSteps(family, model).filter(measure));
  const [place, setPlace] = useState(0);
  // Undefined until the first measurement. Until then the card is invisible but takes up room, so
  // its size can be read.
  const [layout, setLayout] = useState<{ frame?: Box; card: { left: number; top: number } }>();
  const card = useRef<HTMLDivElement>(null);
  const next = useRef<HTMLButtonElement>(null);
  const viewport = useViewportSize();
  // Undefined when no step is left, since `place` starts at 0 in an empty list.
  const step = steps[place];
  const isLast = place === steps.length - 1;

  const end = useStableCallback(onEnd);
  // Told from an effect, as a parent shouldn't be made to change its state while this component is
  // being drawn.
  useEffect(() => {
    if (steps.length === 0) end();
  }, [steps, end]);

  // A layout effect runs after the card is in the document and before the browser paints, so the
  // card isn't seen in the wrong spot first. It runs again when the viewport changes.
  useLayoutEffect(() => {
    if (!step || !card.current) return;
    const { offsetWidth: w, offsetHeight: h } = card.current;
    const frame = measure(step);
    // What another layout has hidden leaves the card in the middle, or nobody could go on.
    const target = frame ?? { left: 0, top: 0, width: viewport.w, height: viewport.h };
    // The frame is stored as measured, undefined for a hidden target: the card then has the whole
    // viewport as its target, and no frame is drawn.
    setLayout({ frame, card: placeCard(target, { w, h }, viewport) });
  }, [step, viewport]);
  const isPlaced = layout !== undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each card takes the focus
  useEffect(() => {
    // An invisible button can't take the focus, so this waits for the first placing. Scrolling is
    // held back because the positions were measured where the page stands now.
    if (isPlaced) next.current?.focus({ preventScroll: true });
  }, [isPlaced, place]);

  // With three steps `place` goes 0, 1, 2, and going on from 2 ends the tour through `onSeen`.
  const goOn = useStableCallback(() => (isLast ? onSeen() : setPlace(place + 1)));
  // The left arrow works on the first card too, where the lower bound keeps `place` at 0.
  const goBack = useStableCallback(() => setPlace(Math.max(0, place - 1)));
  const onKey = useStableCallback((event: KeyboardEvent) => {
    const actions: Readonly<Record<string, () => void>> = {
      Escape: onSeen,
      ArrowRight: goOn,
      ArrowLeft: goBack,
    };
    // Looks at own properties alone, so that a name inherited by the object isn't taken for an
    // action.
    const action = Object.hasOwn(actions, event.key) ? actions[event.key] : undefined;
    // Keys with an action are used up. Tab is used up just when `keepTabInside` says so; every
    // other key returns here and reaches the page and the browser as usual.
    if (action) action();
    else if (event.key !== "Tab" || !card.current || !keepTabInside(card.current, event.shiftKey)) return;
    event.preventDefault();
    // Keeps the key from the calculator's own listeners, including those added later to the same
    // window.
    event.stopImmediatePropagation();
  });
  useEffect(() => {
    // Listens in the capture phase, so the tour gets a key before the elements of the page do.
    // Removal needs the same flag, or the listener would stay.
    window.addEventListener("keydown", onKey, true);
    return () => window.removeEventListener("keydown", onKey, true);
  }, [onKey]);
  useBackHandler(true, () => {
    onSeen();
    return true;
  });

  // Stands after the hooks, which have to run at each drawing, also when there is no step.
  if (!step) return null;
  // The gap goes on both sides: a target at left 100 and 50 wide gets a frame at 94 that is 62
  // wide.
  const frame = layout?.frame;
  return (
    <div className="tour">
      {frame && (
        <div
          className="tour-frame"
          style={{
            left: frame.left - frameGap,
            top: frame.top - frameGap,
            width: frame.width + 2 * frameGap,
            height: frame.height + 2 * frameGap,
          }}
        />
      )}
      <div
        // A new element for each step: whose focus stays on the same button hears nothing.
        key={step.id}
        ref={card}
        className="tour-card"
        role="dialog"
        aria-modal="true"
        aria-labelledby="tour-title"
        aria-describedby="tour-body"
        style={layout?.card ?? { visibility: "hidden" }}
      >
        <small>{translate("help.tour.step", { n: place + 1, total: steps.length })}</small>
        <h2 id="tour-title">{translate(`help.tour.${step.id}.title`)}</h2>
        <p id="tour-body">{translate(`help.tour.${step.id}.body`)}</p>
        <div className="tour-buttons">
          <button type="button" className="btn link" onClick={onSeen}>
            {translate("help.tour.skip")}
          </button>
          {place > 0 && (
            <button type="button" className="btn" onClick={goBack}>
              {translate("help.tour.back")}
            </button>
          )}
          <button ref={next} type="button" className="btn primary" onClick={goOn}>
            {translate(isLast ? "help.tour.done" : "help.tour.next")}
          </button>
        </div>
      </div>
    </div>
  );
}
