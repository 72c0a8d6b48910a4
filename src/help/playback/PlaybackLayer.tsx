/*
 * Keeps one Playback for as long as the component is mounted and draws its state as a status bar
 * and, when there is one, a pointer. The Playback holds the state outside React, which reads it
 * through useSyncExternalStore; a new request starts or resumes a method on that same instance.
 * Callbacks tell the parent whether something is playing, that the playback has ended and which
 * help route to return to. The order of the effects matters, because on unmount their cleanups run
 * in that order and the lesson must be stored before the playback ends.
 */
import { useEffect, useRef, useState, useSyncExternalStore } from "react";
import { DemoPointer, prefersReducedMotion, useElementSize } from "../../ui/display/index.ts";
import type { ShowToast } from "../../ui/page/index.ts";
import { useBackHandler } from "../../ui/services/backNavigation.ts";
import { isCoarsePointer } from "../../ui/services/coarsePointer.ts";
import { translate } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";
import type { Method } from "../records.ts";
import type { HelpRoute } from "../route.ts";
import { PlaybackBar } from "./PlaybackBar.tsx";
import { type KeyGuard, Playback, type PlaybackMode } from "./playback.ts";
import type { PlayedCalculator } from "./playedCalculator.ts";
import * as stageKeys from "./stageKeys.ts";
import { type LeftLesson, storeLesson } from "./storedLesson.ts";
import "./keyMark.css";
import "./playback.css";

export interface PlaybackRequest {
  readonly method: Method;
  readonly back: HelpRoute;
  readonly mode: PlaybackMode;
  /** The lesson goes on from where it was left. */
  readonly left?: LeftLesson;
}

export interface PlaybackLayerProps {
  readonly request: PlaybackRequest;
  readonly calculator: PlayedCalculator;
  readonly press: (key: string) => void;
  readonly flash: (key: string) => void;
  /**
   * Holds the playback while the layer is mounted and null afterwards.
   */
  readonly guard: { current: KeyGuard | null };
  readonly onPlaying: (isPlaying: boolean) => void;
  readonly onEnd: () => void;
  readonly onBack: (route: HelpRoute) => void;
  readonly play: (request: PlaybackRequest) => void;
  readonly showToast: ShowToast;
  readonly closeSheet: () => void;
  readonly keepsWork: boolean;
}

/** The page keeps the bar's height free. */
function useRoomOnPage(height: number): void {
  // A new height first runs the cleanup and then sets both again, so a bar that wraps onto a
  // second line gets more room.
  useEffect(() => {
    const { dataset, style } = document.documentElement;
    dataset.helpBar = "";
    style.setProperty("--help-bar", `${height}px`);
    return () => {
      delete dataset.helpBar;
      style.removeProperty("--help-bar");
    };
  }, [height]);
}

/** What somebody types on a lesson's calculator outlives the page. */
function useStoredLesson(playback: Playback): void {
  useEffect(() => {
    // Reads playback.left when the event comes, so what was typed last is included.
    const store = () => storeLesson(playback.left);
    // Phones may end a hidden page without another event.
    window.addEventListener("pagehide", store);
    document.addEventListener("visibilitychange", store);
    return () => {
      window.removeEventListener("pagehide", store);
      document.removeEventListener("visibilitychange", store);
      // Another page has taken the calculator's place: the lesson goes on when the person comes back.
      const isPageGone = document.querySelector(".stage") === null;
      // With the stage still there, the lesson was closed on the calculator's own page, and
      // undefined takes the place of the stored one.
      storeLesson(isPageGone ? playback.left : undefined);
      if (isPageGone) playback.close();
    };
  }, [playback]);
}

/** A method on the calculator in use: its pointer and its status bar. */
export function PlaybackLayer(props: PlaybackLayerProps) {
  const { request, calculator, press, flash, guard } = props;
  const onLeft = useStableCallback((left: LeftLesson) => {
    // The action uses the hide that this very call returns, so it must not run before showToast
    // has returned.
    const hide = props.showToast(translate("help.typedStays"), () => {
      hide();
      props.closeSheet();
      props.play({ ...left.progress, left });
    });
  });
  const keepsWork = useStableCallback(() => props.keepsWork);
  // Made once, with the calculator, press and flash of the first render; later values of these
  // props don't reach it. onLeft and keepsWork are stable callbacks for that reason.
  const [playback] = useState(
    () =>
      new Playback({
        calculator,
        press,
        flash,
        prefersReducedMotion,
        stage: stageKeys,
        onLeft,
        keepsWork,
      }),
  );
  const progress = useSyncExternalStore(playback.subscribe, playback.current);
  // Follows the calculator and not the playback: a key typed after the try takes the undo away
  // without any change in progress.
  const canUndo = useSyncExternalStore(calculator.live.subscribe, () => playback.canUndo);
  useStoredLesson(playback);
  useEffect(() => {
    guard.current = playback;
    return () => {
      guard.current = null;
      playback.end();
    };
  }, [guard, playback]);
  // Requests are compared by identity, so the same method in a new object starts again.
  useEffect(() => {
    const { method, back, mode, left } = request;
    if (left) void playback.resume(left);
    else playback.start(method, back, mode);
  }, [playback, request]);

  const onEnd = useStableCallback(props.onEnd);
  useEffect(
    () =>
      playback.subscribe(() => {
        // A method that replaces another doesn't pass through null, so null does mean the end.
        if (playback.current() === null) onEnd();
      }),
    [playback, onEnd],
  );
  const onPlaying = useStableCallback(props.onPlaying);
  // False once the outcome is known, although the bar still stands.
  const isPlaying = progress !== null && !progress.done;
  useEffect(() => {
    onPlaying(isPlaying);
    return () => onPlaying(false);
  }, [isPlaying, onPlaying]);
  useBackHandler(true, () => {
    playback.end();
    return true;
  });

  const bar = useRef<HTMLDivElement>(null);
  useRoomOnPage(useElementSize(bar).h);
  const hasShown = progress?.mode === "show" && progress.done !== undefined;
  useEffect(() => {
    // Whoever started it by keyboard is ten tabs away from the person's own try.
    if (hasShown && document.querySelector("main:focus-visible"))
      bar.current?.querySelector<HTMLElement>(".primary")?.focus();
  }, [hasShown]);
  useEffect(() => {
    const stage = document.querySelector(".stage");
    if (!stage) return;
    // The keys have found their new places one frame later.
    const observer = new ResizeObserver(() => requestAnimationFrame(() => playback.pointAgain()));
    observer.observe(stage);
    return () => observer.disconnect();
  }, [playback]);

  // Comes after the last hook, since React needs the same hooks in each render.
  if (!progress) return null;
  const { pointer, mode } = progress;
  return (
    <>
      <PlaybackBar
        bar={bar}
        progress={progress}
        playback={playback}
        canUndo={canUndo}
        onBack={() => {
          // The progress of this render still knows the way back after end has emptied the
          // playback's own.
          playback.end();
          props.onBack(progress.back);
        }}
      />
      {pointer && (
        <div className="help-pointer-layer" aria-hidden="true">
          <DemoPointer {...pointer} finger={isCoarsePointer()} hint={mode === "guide"} />
        </div>
      )}
    </>
  );
}
