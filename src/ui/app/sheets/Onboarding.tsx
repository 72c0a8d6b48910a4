import { type MouseEvent, useEffect, useId, useRef, useState } from "react";
import { defaultModelId, registryEntry } from "../../../packs/registry.ts";
import { ChoiceGroup } from "../../controls/index.ts";
import { prefersReducedMotion } from "../../display/index.ts";
import { AppLogo } from "../../icons/index.ts";
import { modelDescription, modelName, modelStatus } from "../../services/modelNames.ts";
import { translate } from "../../services/translation.ts";
import { type OnboardingClass, onboardingClasses } from "./onboardingClasses.ts";
import "./onboarding.css";

export interface OnboardingProps {
  /** The model to switch to; none when the person skips. */
  readonly onDone: (model?: string) => void;
}

function Recommendation({ chosen, onDone }: OnboardingProps & { readonly chosen: OnboardingClass }) {
  const { model, fallback = defaultModelId } = chosen;
  const entry = registryEntry(model);
  const isSoon = modelStatus(entry) === "soon";
  const offered = isSoon ? fallback : model;
  return (
    <>
      <div className={`recommended family-${entry.family}`}>
        <small>{translate("onboarding.recommended")}</small>
        <strong>{modelName(model)}</strong>
        <span>{modelDescription(model)}</span>
        {isSoon && <span>{translate("onboarding.soonFallback", { model: modelName(offered) })}</span>}
      </div>
      <button type="button" className="btn primary" onClick={() => onDone(offered)}>
        {translate("onboarding.use", { model: modelName(offered) })}
      </button>
    </>
  );
}

/** The second tap of a double tap comes this soon and this near. */
const doubleTap = { milliseconds: 500, pixels: 40 };

/** Asks a new person for their class and recommends its calculator. */
export function Onboarding({ onDone }: OnboardingProps) {
  const [classId, setClassId] = useState<string | null>(null);
  const chosen = onboardingClasses.find(({ id }) => id === classId);
  const title = useId();
  const recommendation = useRef<HTMLDivElement>(null);
  const lastTap = useRef({ timeStamp: Number.NEGATIVE_INFINITY, clientX: 0, clientY: 0 });
  // The recommendation moves the classes, so the second tap of a double tap would choose another one, or close this.
  const dropSecondTap = (event: MouseEvent) => {
    const { detail, timeStamp, clientX, clientY } = event;
    // A click that a key makes counts no taps.
    if (detail === 0) return;
    const last = lastTap.current;
    const isNear = Math.hypot(clientX - last.clientX, clientY - last.clientY) < doubleTap.pixels;
    if (isNear && timeStamp - last.timeStamp < doubleTap.milliseconds) event.stopPropagation();
    else lastTap.current = { timeStamp, clientX, clientY };
  };
  // On a small phone it appears below the edge of the sheet. Whoever chooses by keyboard has to see the choice instead.
  useEffect(() => {
    if (classId === null || document.activeElement?.matches(":focus-visible")) return;
    const behavior = prefersReducedMotion() ? "auto" : "smooth";
    recommendation.current?.scrollIntoView({ block: "nearest", behavior });
  }, [classId]);
  return (
    <div className="onboarding" onClickCapture={dropSecondTap}>
      <AppLogo size={44} />
      <h2 id={title}>{translate("onboarding.title")}</h2>
      <p>{translate("onboarding.subtitle")}</p>
      <ChoiceGroup
        className="class-chips"
        labelledBy={title}
        values={onboardingClasses.map(({ id }) => id)}
        chosen={classId}
        onChoose={setClassId}
      >
        {(id) => translate(onboardingClasses.find((row) => row.id === id)!.label)}
      </ChoiceGroup>
      <div ref={recommendation} className="recommendation" aria-live="polite">
        {chosen && <Recommendation chosen={chosen} onDone={onDone} />}
      </div>
      <button type="button" className="btn link" onClick={() => onDone()}>
        {translate("onboarding.skip")}
      </button>
    </div>
  );
}
