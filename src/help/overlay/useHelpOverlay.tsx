import { type ReactNode, useEffect, useRef, useState } from "react";
import type { ModelFamily } from "../../packs/pack.ts";
import { fetchAhead, overlayOnDemand, type ShowToast } from "../../ui/page/index.ts";
import { readForTab } from "../../ui/services/storage.ts";
import { useStableCallback } from "../../ui/stable.ts";
import type { PlaybackRequest } from "../playback/PlaybackLayer.tsx";
import type { KeyGuard, PlaybackMode } from "../playback/playback.ts";
import type { PlayedCalculator } from "../playback/playedCalculator.ts";
import type { Method } from "../records.ts";
import type { HelpRoute } from "../route.ts";
import { takeGuideParam } from "./guideParam.ts";
import { type KeypadHandlers, useKeyTooltip } from "./useKeyTooltip.ts";
import { isCovered, useOnceUncovered } from "./useOnceUncovered.ts";
import { useTour } from "./useTour.ts";

const HelpDialog = overlayOnDemand(
  async () => (await import("./HelpDialog.tsx")).HelpDialog,
  ({ onClose }) => onClose(),
);
const PlaybackLayer = overlayOnDemand(
  async () => (await import("../playback/PlaybackLayer.tsx")).PlaybackLayer,
  ({ onEnd }) => onEnd(),
);
const TourOverlay = overlayOnDemand(
  async () => (await import("../tour/TourOverlay.tsx")).TourOverlay,
  ({ onEnd }) => onEnd(),
);
/** Until the first key is asked for, none of the person's reaches the calculator. */
const keepsKeys: KeyGuard = { isShowing: true, isPlaying: true, intercept: () => true, makeWay: () => {} };

/** A guide from the page's address opens when its sheet has the calculator behind it. */
const guideDelay = 50;

export interface HelpOverlayProps {
  /** The wanted model, which may still be loading. */
  readonly modelId: string;
  readonly family: ModelFamily;
  readonly calculator: PlayedCalculator & { readonly modelId: string; readonly status: string };
  /** Presses a key past the guard. */
  readonly press: (key: string) => void;
  readonly flash: (key: string) => void;
  /** Filled while a method is played. */
  readonly guard: { current: KeyGuard | null };
  /** False when the model was refused; the page has said why. */
  readonly selectModel: (id: string) => boolean;
  /** Runs something as soon as its model is ready, and never if it can't be loaded. */
  readonly whenReady: (model: string, run: () => void) => void;
  readonly onboarded: boolean;
  /** Exam practice leaves only the key reference. */
  readonly limited: boolean;
  readonly wide: boolean;
  /** During exam practice nothing comes back from a lesson. */
  readonly inExam: boolean;
  readonly showToast: ShowToast;
  readonly closeSheet: () => void;
  readonly onGraphsBack: () => void;
  readonly onOpenGraphs?: () => void;
}

export interface HelpOverlay {
  /** Without a route: the start page. */
  readonly open: (route?: HelpRoute) => void;
  readonly tryMethod: (method: Method, back: HelpRoute, mode?: PlaybackMode) => void;
  /** The method that is being played. */
  readonly played: Method | undefined;
  /** For the root of every keypad of the page. */
  readonly keypadProps: KeypadHandlers;
  /** For the end of the page's tree. */
  readonly elements: ReactNode;
}

/** After a sheet the focus would be on the button that opened it, where Enter opens it again. */
function useFocusOnCalculator(isOpen: boolean): void {
  const wasOpen = useRef(isOpen);
  useEffect(() => {
    const hasClosed = wasOpen.current && !isOpen;
    wasOpen.current = isOpen;
    if (hasClosed && !isCovered())
      document.querySelector<HTMLElement>(".stage")?.focus({ preventScroll: true });
  }, [isOpen]);
}

/** A lesson that was left with the page goes on when its calculator is back. */
function useLeftLesson(
  isReady: boolean,
  { live }: HelpOverlayProps["calculator"],
  goOn: (request: PlaybackRequest | null) => void,
): void {
  const [left, setLeft] = useState(() => readForTab("lesson"));
  useEffect(() => {
    if (!isReady || !left) return;
    setLeft(null);
    import("../playback/storedLesson.ts")
      .then(({ requestFor }) => goOn(requestFor(left, live.current())))
      .catch(() => {});
  }, [isReady, left, live, goOn]);
}

/** Everything that the help centre puts on the calculator page. */
export function useHelpOverlay(props: HelpOverlayProps): HelpOverlay {
  const { modelId, family, calculator, limited, wide, selectModel, whenReady } = props;
  const [route, setRoute] = useState<HelpRoute | null>(null);
  const [request, setRequest] = useState<PlaybackRequest | null>(null);
  const [isPlaying, setPlaying] = useState(false);
  const [askedGuide, setAskedGuide] = useState(takeGuideParam);
  const isReady = props.onboarded && calculator.status === "ready" && calculator.modelId === modelId;

  useEffect(() => (isReady ? fetchAhead([HelpDialog]) : undefined), [isReady]);
  const isQuiet = route === null && request === null && askedGuide === undefined;
  const tour = useTour(family, isReady && isQuiet && !props.inExam);
  useFocusOnCalculator(route !== null || tour.family !== null);
  useFocusOnCalculator(request !== null);

  const open = useStableCallback((next: HelpRoute = { v: "home" }) => {
    tour.close();
    if (next.v === "graphs") props.onGraphsBack();
    else setRoute(next);
  });
  useOnceUncovered(isReady && askedGuide !== undefined, guideDelay, () => {
    if (askedGuide !== undefined) open({ v: "guide", id: askedGuide });
    setAskedGuide(undefined);
  });

  const play = useStableCallback((next: PlaybackRequest) => {
    if (next.left && props.inExam) return;
    const { model } = next.method;
    setRoute(null);
    if (model !== modelId && !selectModel(model)) return;
    whenReady(model, () => setRequest(next));
  });
  const tryMethod = useStableCallback((method: Method, back: HelpRoute, mode: PlaybackMode = "show") =>
    play({ method, back, mode }),
  );
  useLeftLesson(isReady && !props.inExam, calculator, setRequest);
  // Its remaining keys mean something else on another model, and belong on no other person's calculator. An exam that
  // another tab has started hides guides at once.
  useEffect(() => {
    setRequest((current) => (isReady && !limited && current?.method.model === modelId ? current : null));
  }, [isReady, modelId, limited]);

  const { guard } = props;
  const isLesson = request !== null;
  useEffect(() => {
    if (!isLesson) return;
    guard.current ??= keepsKeys;
    return () => {
      guard.current = null;
    };
  }, [guard, isLesson]);

  const explainsKeys = route === null && tour.family === null && !isPlaying;
  const { tip, keypadProps } = useKeyTooltip(explainsKeys, modelId);

  const openGraphs = props.onOpenGraphs;
  const elements = (
    <>
      {route && (
        <HelpDialog
          start={route}
          active={modelId}
          limited={limited}
          wide={wide}
          onClose={() => setRoute(null)}
          onTry={tryMethod}
          onTour={() => {
            setRoute(null);
            tour.start();
          }}
          onGraphs={
            openGraphs &&
            (() => {
              setRoute(null);
              openGraphs();
            })
          }
        />
      )}
      {tip && <tip.View tip={tip} model={modelId} />}
      {tour.family && (
        <TourOverlay family={tour.family} model={modelId} onEnd={tour.close} onSeen={tour.markSeen} />
      )}
      {request && (
        <PlaybackLayer
          request={request}
          calculator={calculator}
          press={props.press}
          flash={props.flash}
          guard={guard}
          onPlaying={setPlaying}
          onEnd={() => setRequest(null)}
          onBack={open}
          keepsWork={!props.inExam}
          showToast={props.showToast}
          closeSheet={props.closeSheet}
          play={play}
        />
      )}
    </>
  );
  return { open, tryMethod, played: request?.method, keypadProps, elements };
}
