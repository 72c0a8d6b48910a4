import type {
  GraphSpec,
  HistoryEntry,
  LoadedModel,
  Machine,
  PressOptions,
} from "../../../machines/contract.ts";
import type { Screen } from "../../../machines/screen.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import { stateKey } from "../../../packs/registry.ts";
import { type StateStorage, StoredState } from "./storedState.ts";

/** What the calculator page sees of the machine in use. A new record whenever anything in it changes. */
export interface ActiveCalculator {
  /** The model that the record shows; the wanted one when there is no machine. */
  readonly modelId: string;
  readonly status: "loading" | "ready" | "error";
  readonly pack: ModelPack | null;
  readonly machine: Machine | null;
  readonly screen: Screen | null;
  readonly history: readonly HistoryEntry[];
}

/** Everything the host needs of the browser, so that tests can drive it by hand. */
export interface HostServices extends StateStorage {
  loadModel(id: string): Promise<LoadedModel>;
  flushWrites(): void;
  nextFrame(run: () => void): () => void;
}

const publishInterval = 33;

interface TickLoop {
  readonly machine: Machine;
  lastPublished: number;
  cancelFrame: () => void;
}

/**
 * Loads, restores, drives, ticks and stores the machine of one calculator page.
 * While another model loads, the previous one stays in use under its own `modelId`.
 */
export class MachineHost {
  private readonly services: HostServices;
  private readonly listeners = new Set<() => void>();
  private record: ActiveCalculator;
  private wanted: string | null = null;
  private loads = 0;
  private loop: TickLoop | null = null;
  private stored: StoredState | null = null;

  constructor(modelId: string, services: HostServices) {
    this.services = services;
    this.record = emptyRecord(modelId, "loading");
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  readonly current = (): ActiveCalculator => this.record;

  show(modelId: string): void {
    if (modelId === this.wanted) return;
    this.wanted = modelId;
    this.loads += 1;
    const load = this.loads;
    this.stopTicking();
    this.services.flushWrites();
    if (!this.record.machine) this.update(emptyRecord(modelId, "loading"));
    this.services.loadModel(modelId).then(
      (loaded) => {
        if (load === this.loads) this.adopt(modelId, loaded);
      },
      () => {
        if (load === this.loads) this.failed(modelId);
      },
    );
  }

  /** Ends the tick loop and stores what is pending; a load that is still under way is dropped. */
  close(): void {
    this.loads += 1;
    this.wanted = null;
    this.stopTicking();
    this.services.flushWrites();
    this.stored?.close();
  }

  readonly press = (key: string, options?: PressOptions): Screen | null =>
    this.act((machine) => machine.press(key, options));

  readonly reset = (): void => {
    this.act((machine) => machine.reset());
  };

  readonly refresh = (): Screen | null => this.act(() => {});

  readonly input = (text: string): boolean => {
    if (!this.record.machine?.input) return false;
    this.act((machine) => machine.input?.(text));
    return true;
  };

  readonly loadGraph = (spec: GraphSpec): boolean => {
    if (!this.record.machine?.loadGraph) return false;
    this.act((machine) => machine.loadGraph?.(spec));
    return true;
  };

  private act(change: (machine: Machine) => void): Screen | null {
    const { machine } = this.record;
    if (!machine) return null;
    change(machine);
    return this.publish(machine);
  }

  private adopt(modelId: string, loaded: LoadedModel): void {
    const { machine, pack } = loaded;
    // Keys pressed while this machine was loading may still wait to be stored, even for the same model.
    this.stopTicking();
    this.services.flushWrites();
    this.stored?.close();
    this.stored = new StoredState(loaded, stateKey(modelId), this.services, () => this.showState(machine));
    this.stored.open();
    this.update({
      modelId,
      status: "ready",
      pack,
      machine,
      screen: machine.screen(),
      history: [...machine.history()],
    });
  }

  private failed(modelId: string): void {
    if (this.record.machine && this.record.modelId === modelId) return;
    this.stopTicking();
    this.services.flushWrites();
    this.stored?.close();
    this.update(emptyRecord(modelId, "error"));
  }

  private publish(machine: Machine): Screen {
    this.stored?.storeLater();
    return this.showState(machine);
  }

  private showState(machine: Machine): Screen {
    const shown = machine.screen();
    // Displays redraw by identity: a machine that changed its last screen in place would keep the old number.
    const screen = shown === this.record.screen ? { ...shown } : shown;
    this.update({ ...this.record, screen, history: copyOfHistory(machine, this.record.history) });
    if (screen.ind.busy) this.startTicking(machine);
    return screen;
  }

  private startTicking(machine: Machine): void {
    if (!machine.tick || this.loop?.machine === machine) return;
    this.stopTicking();
    const loop: TickLoop = { machine, lastPublished: 0, cancelFrame: () => {} };
    this.loop = loop;
    loop.cancelFrame = this.services.nextFrame(() => this.tick(loop));
  }

  private stopTicking(): void {
    this.loop?.cancelFrame();
    this.loop = null;
  }

  private tick(loop: TickLoop): void {
    const { machine } = loop;
    if (this.loop !== loop || this.record.machine !== machine) return;
    let busy = false;
    try {
      ignoreFailure(() => machine.tick?.());
      busy = machine.screen().ind.busy === true;
      const now = this.services.now();
      if (!busy || now - loop.lastPublished >= publishInterval) {
        this.publish(machine);
        loop.lastPublished = now;
      }
    } finally {
      // A screen that throws must not leave the loop marked as running, or no later key could start it.
      if (!busy && this.loop === loop) this.loop = null;
    }
    if (busy) loop.cancelFrame = this.services.nextFrame(() => this.tick(loop));
  }

  private update(record: ActiveCalculator): void {
    this.record = record;
    for (const listener of [...this.listeners]) listener();
  }
}

/** The last copy where it still holds, so that a key that ends no calculation doesn't redraw the history. */
function copyOfHistory(machine: Machine, last: readonly HistoryEntry[]): readonly HistoryEntry[] {
  const entries = machine.history();
  const isSame = entries.length === last.length && entries.every((entry, index) => entry === last[index]);
  return isSame ? last : [...entries];
}

function emptyRecord(modelId: string, status: "loading" | "error"): ActiveCalculator {
  return { modelId, status, pack: null, machine: null, screen: null, history: [] };
}

function ignoreFailure(action: () => void): void {
  try {
    action();
  } catch {
    // The machine stays in use; its next key press shows its own error.
  }
}
