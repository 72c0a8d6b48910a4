import { Listeners } from "../../../base/listeners.ts";
import type {
  GraphSpec,
  HistoryEntry,
  InputOptions,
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
  readonly preview: boolean;
  readonly screen: Screen | null;
  readonly history: readonly HistoryEntry[];
  /** Counted up by everything that somebody does to the machine, but not by its own work. */
  readonly actions: number;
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
  private readonly listeners = new Listeners();
  private record: ActiveCalculator;
  private wanted: string | null = null;
  private loads = 0;
  private loop: TickLoop | null = null;
  private stored: StoredState | null = null;
  /** The person's own machine, while another one is lent. Only this one is stored. */
  private own: ActiveCalculator | null = null;

  constructor(modelId: string, services: HostServices) {
    this.services = services;
    this.record = emptyRecord(modelId, "loading");
  }

  readonly subscribe = this.listeners.add;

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
    this.own = null;
    this.stopTicking();
    this.services.flushWrites();
    this.stored?.close();
  }

  /** Puts another machine of the same model in the place of the person's own, which stays as it is. */
  readonly lend = (machine: Machine): void => {
    this.own ??= this.record;
    this.exchange({ ...this.record, machine });
  };

  /** The person's own machine is in use again. */
  readonly takeBack = (): void => {
    const { own } = this;
    if (!own) return;
    this.own = null;
    this.exchange(own);
  };

  /** Goes back to a text of the machine in use. It goes to a new one, on which nothing is left of what came since. */
  readonly goBackTo = (text: string): void => {
    const { modelId, preview } = this.record;
    this.services.flushWrites();
    this.services.writeRaw(stateKey(modelId, preview), text);
    // While another model loads, the text waits until this one is chosen again.
    if (this.wanted !== modelId) return;
    this.wanted = null;
    this.show(modelId);
  };

  /**
   * The device belongs to somebody else now. The calculator starts anew from what is stored, with nothing that only this
   * tab knows of the last person's work: a lent machine, a half-typed line.
   */
  readonly changeHands = (): void => {
    const { wanted } = this;
    if (wanted === null) return;
    this.stored?.forget();
    // Whatever goes on with the last person's machine, such as a lesson, ends.
    this.update({ ...this.record, status: "loading" });
    this.wanted = null;
    this.show(wanted);
  };

  readonly press = (key: string, options?: PressOptions): Screen | null =>
    this.act((machine) => machine.press(key, options));

  readonly reset = (): void => {
    this.act((machine) => machine.reset());
  };

  readonly refresh = (): Screen | null => this.act(() => {});

  readonly input = (text: string, options?: InputOptions): boolean => {
    if (!this.record.machine?.input) return false;
    this.act((machine) => machine.input?.(text, options));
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
    this.record = withAction(this.record);
    return this.publish(machine);
  }

  private exchange(record: ActiveCalculator): void {
    this.stopTicking();
    this.record = record;
    if (record.machine) this.showState(record.machine);
  }

  private adopt(modelId: string, loaded: LoadedModel): void {
    const { machine, pack, preview } = loaded;
    // Keys pressed while this machine was loading may still wait to be stored, even for the same model.
    this.stopTicking();
    this.services.flushWrites();
    this.stored?.close();
    this.own = null;
    const name = stateKey(modelId, preview);
    this.stored = new StoredState(loaded, name, this.services, () => this.takeIn(machine));
    this.stored.open();
    this.update({
      modelId,
      status: "ready",
      pack,
      machine,
      preview,
      screen: machine.screen(),
      history: [...machine.history()],
      actions: 0,
    });
  }

  /** The machine has got work from another tab or device. */
  private takeIn(machine: Machine): void {
    if (this.own) {
      this.own = withAction(this.own);
      return;
    }
    this.record = withAction(this.record);
    this.showState(machine);
  }

  private failed(modelId: string): void {
    if (this.record.machine && this.record.modelId === modelId) return;
    this.stopTicking();
    this.services.flushWrites();
    this.stored?.close();
    this.own = null;
    this.update(emptyRecord(modelId, "error"));
  }

  private publish(machine: Machine): Screen {
    if (!this.own) this.stored?.storeLater();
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
    this.listeners.call();
  }
}

/** The last copy where it still holds, so that a key that ends no calculation doesn't redraw the history. */
function copyOfHistory(machine: Machine, last: readonly HistoryEntry[]): readonly HistoryEntry[] {
  const entries = machine.history();
  const isSame =
    entries.length === last.length && entries.every((entry, index) => isEqual(entry, last[index]));
  return isSame ? last : [...entries];
}

const isEqual = (one: HistoryEntry, other: HistoryEntry | undefined): boolean =>
  one.at === other?.at && one.input === other.input && one.result === other.result;

const withAction = (record: ActiveCalculator): ActiveCalculator => ({
  ...record,
  actions: record.actions + 1,
});

function emptyRecord(modelId: string, status: "loading" | "error"): ActiveCalculator {
  return {
    modelId,
    status,
    pack: null,
    machine: null,
    preview: false,
    screen: null,
    history: [],
    actions: 0,
  };
}

function ignoreFailure(action: () => void): void {
  try {
    action();
  } catch {
    // The machine stays in use; its next key press shows its own error.
  }
}
