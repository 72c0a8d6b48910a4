/*
 * Draws one worked example and switches it between a resting view and a player. At rest it shows
 * the display after the example's keys; watching puts the player in that place, and the player
 * reports its step back so that the list above can mark progress. Two more buttons pass the
 * example on as a method to guide or to show, with a route that leads back here.
 */
import { useEffect, useRef, useState } from "react";
import { KeySequence } from "../../keypad/index.ts";
import { componentOnDemand } from "../../ui/page/index.ts";
import { translate } from "../../ui/services/texts.ts";
import { familyOf } from "../art/colors.ts";
import { Formula, ManualRichText } from "../ManualRichText.tsx";
import { exampleToMethod } from "../manualText.ts";
import type { PlaybackMode } from "../playback/playback.ts";
import { methodKeys } from "../playback/run.ts";
import type { ManualExample } from "../records.ts";
import type { ChapterContext } from "./context.ts";
import { LiveScreen } from "./LiveScreen.tsx";
import { WideContent } from "./WideContent.tsx";

/**
 * The screen in the second argument has the same keys and the same limit of 300 as the resting
 * view below, so change both together if they are to look alike.
 */
const ExamplePlayer = componentOnDemand(
  async () => (await import("../player/ExamplePlayer.tsx")).ExamplePlayer,
  ({ model, ex }) => <LiveScreen model={model} keys={methodKeys(ex)} max={300} />,
);

export interface ManualExampleViewProps {
  readonly context: ChapterContext;
  readonly example: ManualExample;
  /** "3.2": the second example of the third chapter. */
  readonly number: string;
  /**
   * Goes into the route given to onTry, so that the way back names this section and not only the
   * chapter.
   */
  readonly sectionId: string;
}

/** A worked example: its steps, its display, and ways to watch it and to try it. */
export function ManualExampleView({ context, example, number, sectionId }: ManualExampleViewProps) {
  const { model, chapter, onTry } = context;
  const [isWatching, setWatching] = useState(false);
  // -1 stands for no step: no index equals it or lies below it, so no item of the list is marked.
  const [stepInView, setStepInView] = useState(-1);
  const watchButton = useRef<HTMLButtonElement>(null);
  // What isWatching was when the effect last ran. It's a ref because writing it must not draw the
  // example again.
  const hasWatched = useRef(false);
  // On the first run hasWatched is still false, so merely opening a chapter doesn't move the
  // focus.
  useEffect(() => {
    // The player's own buttons are gone, and with them the keyboard's place on the page.
    if (hasWatched.current && !isWatching) watchButton.current?.focus();
    hasWatched.current = isWatching;
  }, [isWatching]);
  const { title, formula, steps, notes = [] } = example;
  // Without keys there is nothing to play, and the watch button is left out. The list skips a
  // screen for the last step, because the display below already shows that state.
  const keys = methodKeys(example);
  const rich = (text: string) => <ManualRichText model={model} text={text} />;
  const play = (mode: PlaybackMode) =>
    onTry(exampleToMethod(model, example), { v: "manual", id: model, ch: chapter.id, sec: sectionId }, mode);
  // The step is reset too, or a second viewing would begin with the marks of the first.
  const close = () => {
    setWatching(false);
    setStepInView(-1);
  };
  // With step 2 in view, items 0 and 1 get is-done, item 2 gets is-on and item 3 gets no class.
  const progress = (index: number) => {
    if (!isWatching) return undefined;
    return index === stepInView ? "is-on" : index < stepInView ? "is-done" : undefined;
  };
  const name = translate("manual.example", { n: number });
  return (
    <section
      className={`hm-example family-${familyOf(model)}${isWatching ? " is-watching" : ""}`}
      aria-label={name}
    >
      <header>
        <span className="hm-tag">{name}</span> <strong>{rich(title)}</strong>
      </header>
      {formula && (
        <WideContent className="hm-formula">
          <Formula latex={formula} display />
        </WideContent>
      )}
      <ol className="help-steps">
        {steps.map((step, index) => (
          <li key={index} className={progress(index)}>
            {rich(step.say)}{" "}
            {step.keys && step.keys.length > 0 && <KeySequence model={model} keys={step.keys} />}
            {step.shot && !isWatching && index < steps.length - 1 && (
              <LiveScreen model={model} keys={methodKeys({ steps: steps.slice(0, index + 1) })} max={260} />
            )}
          </li>
        ))}
      </ol>
      {isWatching ? (
        <ExamplePlayer model={model} ex={example} onStep={setStepInView} onClose={close} say={rich} />
      ) : (
        <div className="hm-shown">
          <LiveScreen model={model} keys={keys} max={300} />
          {keys.length > 0 && (
            <button ref={watchButton} type="button" className="btn" onClick={() => setWatching(true)}>
              <span aria-hidden="true">▶</span> {translate("manual.watch")}
            </button>
          )}
        </div>
      )}
      <p className="help-result">
        {translate("help.result")} <strong>{example.result ?? example.expect.join("   ")}</strong>
      </p>
      {notes.map((note) => (
        <p key={note}>{rich(note)}</p>
      ))}
      <div className="help-buttons">
        <button type="button" className="btn primary" onClick={() => play("guide")}>
          {translate("help.tryYourself")}
        </button>
        <button type="button" className="btn" onClick={() => play("show")}>
          {translate("help.showMe")}
        </button>
      </div>
    </section>
  );
}
