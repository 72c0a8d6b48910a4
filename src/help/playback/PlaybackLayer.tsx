import { useEffect, useRef, useState, useSyncExternalStore } from "react";
import { DemoPointer, prefersReducedMotion, useElementSize } from "../../ui/display/index.ts";
import { useBackHandler } from "../../ui/services/backNavigation.ts";
import { isCoarsePointer } from "../../ui/services/coarsePointer.ts";
import { useStableCallback } from "../../ui/stable.ts";
import type { Method } from "../records.ts";
import type { HelpRoute } from "../route.ts";
import { PlaybackBar } from "./PlaybackBar.tsx";
import { type KeyGuard, Playback, type PlaybackMode } from "./playback.ts";
import type { PlayedCalculator } from "./playedCalculator.ts";
import * as stageKeys from "./stageKeys.ts";
import "./keyMark.css";
import "./playback.css";

export interface PlaybackRequest {
  readonly method: Method;
  readonly back: HelpRoute;
  readonly mode: PlaybackMode;
}

export interface PlaybackLayerProps {
  readonly request: PlaybackRequest;
  readonly calculator: PlayedCalculator;
  readonly press: (key: string) => void;
  readonly flash: (key: string) => void;
  readonly guard: { current: KeyGuard | null };
  readonly onPlaying: (isPlaying: boolean) => void;
  readonly onEnd: () => void;
  readonly onBack: (route: HelpRoute) => void;
}

/** The page keeps the bar's height free. */
function useRoomOnPage(height: number): void {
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

/** A method on the calculator in use: its pointer and its status bar. */
export function PlaybackLayer(props: PlaybackLayerProps) {
  const { request, calculator, press, flash, guard } = props;
  const [playback] = useState(
    () => new Playback({ calculator, press, flash, prefersReducedMotion, stage: stageKeys }),
  );
  const progress = useSyncExternalStore(playback.subscribe, playback.current);
  const canUndo = useSyncExternalStore(calculator.live.subscribe, () => playback.canUndo);
  useEffect(() => {
    guard.current = playback;
    return () => {
      guard.current = null;
      playback.end();
    };
  }, [guard, playback]);
  useEffect(() => playback.start(request.method, request.back, request.mode), [playback, request]);

  const onEnd = useStableCallback(props.onEnd);
  useEffect(
    () =>
      playback.subscribe(() => {
        if (playback.current() === null) onEnd();
      }),
    [playback, onEnd],
  );
  const onPlaying = useStableCallback(props.onPlaying);
  const isPlaying = progress !== null && !progress.asks && !progress.done;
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
    // Whoever started it by keyboard is ten tabs away from the person's own try, and the bar stays only while in use.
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
