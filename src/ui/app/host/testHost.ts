import { loadModel } from "../../../machines/loader.ts";
import { MachineHost } from "./machineHost.ts";

/** A host for tests with the real models, which stores at once and never ticks. */
export const testHost = (model: string, stored = new Map<string, string>()): MachineHost =>
  new MachineHost(model, {
    loadModel,
    readRaw: (name) => stored.get(name) ?? null,
    writeRaw: (name, text) => void stored.set(name, text),
    writeLater: (name, produce) => void stored.set(name, produce()),
    removeKey: (name) => void stored.delete(name),
    readForTab: () => null,
    writeForTab: () => {},
    flushWrites: () => {},
    watchStored: () => () => {},
    nextFrame: () => () => {},
    now: () => 0,
  });
