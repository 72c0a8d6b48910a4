import { useEffect, useState, useSyncExternalStore } from "react";
import type { LoadedModel } from "../../../machines/contract.ts";
import { loadModel } from "../../../machines/loader.ts";
import { firstLcds } from "../../display/index.ts";
import {
  flushWrites,
  readForTab,
  readRaw,
  removeKey,
  watchStored,
  writeForTab,
  writeLater,
  writeRaw,
} from "../../services/storage.ts";
import { useStableRecord } from "../../stable.ts";
import { type ActiveCalculator, type HostServices, MachineHost } from "./machineHost.ts";

/** The record of the machine in use, which changes with every key. */
export type LiveCalculator = Pick<MachineHost, "subscribe" | "current">;

/** The machine in use and what drives it: the same record until the machine changes. */
export type Calculator = Omit<ActiveCalculator, "screen" | "history" | "actions"> &
  Pick<
    MachineHost,
    "press" | "input" | "loadGraph" | "goBackTo" | "reset" | "refresh" | "lend" | "takeBack" | "changeHands"
  > & {
    /** Its screen and history, for `useLive` or for a look at any time. */
    readonly live: LiveCalculator;
  };

/** A calculator never stands there with an empty display while what draws it is on its way. */
async function loadWithDisplay(id: string): Promise<LoadedModel> {
  const loaded = await loadModel(id);
  await firstLcds[loaded.pack.screen.kind]?.fetch();
  return loaded;
}

const browserServices: HostServices = {
  loadModel: loadWithDisplay,
  readRaw,
  writeRaw,
  writeLater,
  removeKey,
  readForTab,
  writeForTab,
  flushWrites,
  watchStored,
  nextFrame(run) {
    const frame = requestAnimationFrame(run);
    return () => cancelAnimationFrame(frame);
  },
  now: () => performance.now(),
};

/**
 * A part of the live record; only a change of this part draws its user again. `read` answers a value of the
 * record, never a new object.
 */
export function useLive<T>({ subscribe, current }: LiveCalculator, read: (record: ActiveCalculator) => T): T {
  return useSyncExternalStore(subscribe, () => read(current()));
}

/** The calculator page's one machine host: loads the model, drives it and keeps its state stored. */
export function useCalculator(modelId: string): Calculator {
  const [host] = useState(() => new MachineHost(modelId, browserServices));
  useEffect(() => host.show(modelId), [host, modelId]);
  useEffect(() => () => host.close(), [host]);
  return useStableRecord({
    modelId: useLive(host, (record) => record.modelId),
    status: useLive(host, (record) => record.status),
    pack: useLive(host, (record) => record.pack),
    machine: useLive(host, (record) => record.machine),
    preview: useLive(host, (record) => record.preview),
    press: host.press,
    input: host.input,
    loadGraph: host.loadGraph,
    goBackTo: host.goBackTo,
    reset: host.reset,
    refresh: host.refresh,
    lend: host.lend,
    takeBack: host.takeBack,
    changeHands: host.changeHands,
    live: host,
  });
}
