/*
 * Hands the outputs that still wait for the advanced engine over to it and tells the page when an
 * answer has arrived. Nothing is requested before the engine is enabled, which outside the native
 * app needs a stored consent. Each change of the outputs collects the pending requests again, and
 * a set of keys that outlives the renders keeps a key from being requested twice at the same time.
 * The callback carries no result: it just signals that one is there.
 */
import { useEffect, useRef, useState } from "react";
import {
  advancedStatus,
  cacheAdvancedWorkerScript,
  cancelStaleAdvanced,
  forgetTransientAdvErrors,
  requestAdvanced,
  useAdvancedStatus,
} from "../../advanced/index.ts";
import { isNativeApp } from "../../ui/services/platform.ts";
import { readJson, writeJson } from "../../ui/services/storage.ts";
import { useStableCallback } from "../../ui/stable.ts";
import { pendingAdvancedRequests } from "../evaluate/evaluateNotebook.ts";
import type { AdvancedLineUi } from "../render/AdvancedLineOutput.tsx";
import type { WorkState } from "./notebookWork.ts";

const CONSENT_KEY = "advanced:ok";
const hasConsent = (): boolean => isNativeApp() || readJson<unknown>(CONSENT_KEY, false) === true;

export interface AdvancedEngine {
  /** Starts the engine, or first asks whether it may be downloaded. */
  readonly enable: () => void;
  readonly isEnabled: boolean;
  readonly isAsking: boolean;
  readonly accept: () => void;
  readonly decline: () => void;
  /**
   * Undefined unless the engine is enabled and loading; a loading status that names no stage
   * counts as "runtime".
   */
  readonly loading: AdvancedLineUi["loading"];
  readonly busyKeys: ReadonlySet<string>;
}

/** Asks the advanced engine what the outputs wait for. While a run is on its way, some of them are missing. */
export function useAdvancedEngine(
  { outputs, isRunning }: Pick<WorkState, "outputs" | "isRunning">,
  onAnswer: () => void,
): AdvancedEngine {
  const status = useAdvancedStatus();
  // It may have been started on an earlier visit of the page.
  const [isEnabled, setIsEnabled] = useState(() => advancedStatus().status !== "idle");
  const [isAsking, setIsAsking] = useState(false);
  const [busyKeys, setBusyKeys] = useState<ReadonlySet<string>>(new Set());
  const inFlight = useRef(new Set<string>());
  const answer = useStableCallback(onAnswer);

  useEffect(() => {
    if (!isNativeApp() && hasConsent()) cacheAdvancedWorkerScript();
  }, []);

  useEffect(() => {
    if (!isEnabled) return;
    const requests = pendingAdvancedRequests(outputs);
    // While a run is going on, a key may be absent just because its output hasn't come yet. Once
    // the run is over, an absent key is no longer wanted.
    if (!isRunning) cancelStaleAdvanced(new Set(requests.map(({ key }) => key)));
    // A copy, because React compares state by identity and the set in the ref is changed in place.
    const showBusy = () => setBusyKeys(new Set(inFlight.current));
    for (const { key, req } of requests) {
      if (inFlight.current.has(key)) continue;
      inFlight.current.add(key);
      requestAdvanced(key, req).then((result) => {
        inFlight.current.delete(key);
        showBusy();
        // A cancelled request has brought nothing new, so just its busy mark goes. Other failures
        // count as answers, too.
        if (result.ok || result.error !== "cancelled") answer();
      });
    }
    showBusy();
  }, [isEnabled, outputs, isRunning, answer]);

  const enable = useStableCallback(() => {
    // What failed for want of a connection is tried again.
    forgetTransientAdvErrors();
    if (hasConsent()) setIsEnabled(true);
    else setIsAsking(true);
  });
  return {
    enable,
    isEnabled,
    isAsking,
    accept: () => {
      writeJson(CONSENT_KEY, true);
      setIsAsking(false);
      setIsEnabled(true);
    },
    decline: () => setIsAsking(false),
    loading: isEnabled && status.status === "loading" ? (status.stage ?? "runtime") : undefined,
    busyKeys,
  };
}
