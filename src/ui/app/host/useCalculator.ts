import { useEffect, useMemo, useState, useSyncExternalStore } from "react";
import { loadModel } from "../../../machines/loader.ts";
import { flushWrites, readRaw, writeLater } from "../../services/storage.ts";
import { type ActiveCalculator, type HostServices, MachineHost } from "./machineHost.ts";

export type Calculator = ActiveCalculator &
  Pick<MachineHost, "press" | "input" | "loadGraph" | "reset" | "refresh">;

const browserServices: HostServices = {
  loadModel,
  readRaw,
  writeLater,
  flushWrites,
  nextFrame(run) {
    const frame = requestAnimationFrame(run);
    return () => cancelAnimationFrame(frame);
  },
  now: () => performance.now(),
};

/** The calculator page's one machine host: loads the model, drives it and keeps its state stored. */
export function useCalculator(modelId: string): Calculator {
  const [host] = useState(() => new MachineHost(modelId, browserServices));
  useEffect(() => host.show(modelId), [host, modelId]);
  useEffect(() => () => host.close(), [host]);
  const record = useSyncExternalStore(host.subscribe, host.current);
  return useMemo(
    () => ({
      ...record,
      press: host.press,
      input: host.input,
      loadGraph: host.loadGraph,
      reset: host.reset,
      refresh: host.refresh,
    }),
    [host, record],
  );
}
