import type { LoadedModel, Machine } from "../../../machines/contract.ts";
import { ownerName } from "../../services/storage.ts";
import { StoredState } from "../host/storedState.ts";
import { Notebook } from "../host/testNotebook.ts";
import {
  mayReplace,
  type SignInResult,
  type StoredItem,
  type SyncBackend,
  type SyncUser,
} from "./syncBackend.ts";
import { SyncEngine } from "./syncEngine.ts";

/** What the network does to one request: when it reaches the service, and when the answer comes back. */
export interface Delivery {
  /** Milliseconds; null when the request is lost and fails. */
  readonly arrives: number | null;
  /** Milliseconds after the arrival; null when no answer ever comes. */
  readonly answers: number | null;
  /** Milliseconds after the arrival, when the request arrives once more. */
  readonly again?: number | undefined;
}

const toldLate = 20_000;

const wait = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

/** A document store in memory behind a network that a test can make bad. */
export class Cloud {
  readonly people = new Map<string, Map<string, StoredItem>>();
  deliver: () => Delivery = () => ({ arrives: 20, answers: 20 });
  writes = 0;
  /** The longest text that the service takes. */
  longest = Number.POSITIVE_INFINITY;

  items(uid: string): Map<string, StoredItem> {
    const items = this.people.get(uid) ?? new Map<string, StoredItem>();
    this.people.set(uid, items);
    return items;
  }

  async request<T>(action: () => T): Promise<T> {
    const { arrives, answers, again } = this.deliver();
    if (arrives === null) throw new Error("offline");
    await wait(arrives);
    if (again !== undefined) setTimeout(action, again);
    const answer = action();
    if (answers === null) return new Promise<T>(() => {});
    await wait(answers);
    return answer;
  }
}

const notebooks = new WeakMap<Machine, Notebook>();

function loadNotebook(): LoadedModel {
  const notebook = new Notebook();
  const loaded = notebook.load();
  notebooks.set(loaded.machine, notebook);
  return loaded;
}

/** A device with its stored texts. Its page can be killed at any moment, and then has no effect any more. */
export class Device {
  readonly texts = new Map<string, string>();
  readonly cloud: Cloud;
  /** What each model's calculator is. */
  readonly load: (model: string) => LoadedModel;
  /** Who signs in here. */
  user: SyncUser = { uid: "ada", name: "Ada" };
  /** Who the cloud service takes this device for. */
  account: SyncUser | null = null;
  /** Whether the cloud service's client can be loaded. */
  hasClient = true;
  /** How many characters there is room for. */
  room = Number.POSITIVE_INFINITY;
  /** Kills the page at the write after that many. */
  writesLeft = Number.POSITIVE_INFINITY;
  /** The page that is in front. */
  page: Page;
  readonly tabs = new Set<Page>();

  constructor(cloud: Cloud, load: (model: string) => LoadedModel = loadNotebook) {
    this.cloud = cloud;
    this.load = load;
    this.page = new Page(this);
    this.tabs.add(this.page);
  }

  /** Loads the page in front again. */
  open(): void {
    this.page.isAlive = false;
    this.tabs.delete(this.page);
    this.openTab();
  }

  openTab(): void {
    this.writesLeft = Number.POSITIVE_INFINITY;
    this.page = new Page(this);
    this.tabs.add(this.page);
    void this.page.sync.startIfEnabled();
  }

  /** Puts another tab in front. */
  changeTab(): void {
    const next = [...this.tabs].find((tab) => tab !== this.page);
    if (!next) return;
    this.page.show(false);
    this.page = next;
    next.show(true);
  }

  async signIn(): Promise<SignInResult> {
    this.page.sync.storeAge("13plus");
    return this.page.sync.signIn("google");
  }
}

/** A page with its calculators, each a notebook that is stored a moment after a change. */
export class Page {
  isAlive = true;
  /** Somebody is typing here. */
  isInUse = false;
  readonly sync: SyncEngine;
  private readonly device: Device;
  private readonly calculators = new Map<
    string,
    { readonly machine: Machine; readonly state: StoredState }
  >();
  private readonly pending = new Map<string, () => string>();
  private readonly watchers = new Map<string, () => void>();
  private owner: string | undefined;
  private userChanged: (user: SyncUser | null) => void = () => {};
  private visibilityChanged: (isVisible: boolean) => void = () => {};

  constructor(device: Device) {
    this.device = device;
    this.owner = device.texts.get(ownerName);
    this.sync = new SyncEngine({
      isConfigured: true,
      store: {
        // A killed page goes on looking only here, which would take most of the test's time.
        names: () => (this.isAlive ? [...device.texts.keys()] : []),
        read: (name) => device.texts.get(name) ?? null,
        write: (name, text) => {
          const others = [...device.texts].filter(([other]) => other !== name);
          const taken = others.reduce((sum, [, other]) => sum + other.length, text.length);
          if (taken > device.room) throw new Error("full");
          this.store(name, text);
          queueMicrotask(() => this.hear(name));
        },
        remove: (name) => this.remove(name),
      },
      flushWrites: () => this.flush(),
      loadBackend: async () => {
        if (!device.hasClient) throw new Error("offline");
        return this.backend;
      },
      loadForm: async (model) => {
        const { savedForm, machine } = device.load(model);
        return { form: savedForm, fresh: machine.serialize() };
      },
      isInUse: () => [...device.tabs].some((tab) => tab.isInUse),
      isBusy: () => [...this.calculators.values()].some(({ machine }) => machine.screen().ind.busy),
      watchVisibility: (listener) => {
        this.visibilityChanged = listener;
      },
    });
  }

  private use(model: string): { readonly machine: Machine; readonly state: StoredState } {
    const opened = this.calculators.get(model);
    if (opened) return opened;
    const loaded = this.device.load(model);
    const storage = {
      readRaw: (name: string) => this.device.texts.get(name) ?? null,
      writeRaw: (name: string, text: string) => this.store(name, text),
      writeLater: (name: string, produce: () => string) => {
        this.pending.set(name, produce);
        setTimeout(() => this.flush(), 400);
      },
      removeKey: (name: string) => this.remove(name),
      readForTab: () => null,
      writeForTab: () => {},
      watchStored: (name: string, watcher: () => void) => {
        this.watchers.set(name, watcher);
        return () => {};
      },
      now: () => Date.now(),
    };
    const state = new StoredState(loaded, `state:v1:${model}`, storage, () => {});
    state.open();
    const calculator = { machine: loaded.machine, state };
    this.calculators.set(model, calculator);
    return calculator;
  }

  open(model: string): Notebook {
    const notebook = notebooks.get(this.use(model).machine);
    if (!notebook) throw new Error("a real calculator");
    return notebook;
  }

  /** What a person does to a calculator. */
  change(model: string, work: Partial<Pick<Notebook, "notes" | "sum">>): void {
    const notebook = this.open(model);
    Object.assign(notebook, work, { notes: { ...notebook.notes, ...work.notes } });
    this.use(model).state.storeLater();
  }

  /** What a person does to a real calculator, as a change of its saved text. Answers the text before it. */
  edit(model: string, change: (saved: string) => string): string {
    const { machine, state } = this.use(model);
    const before = machine.serialize();
    machine.restore(change(before));
    state.storeLater();
    return before;
  }

  /** Another tab, or sync, has stored something. */
  private hear(name: string): void {
    if (!this.isAlive) return;
    if (name === ownerName) this.changeHands();
    this.watchers.get(name)?.();
  }

  /** The calculators start anew from what is stored. */
  private changeHands(): void {
    const last = this.owner;
    this.owner = this.device.texts.get(ownerName);
    if (last === undefined || last === this.owner) return;
    for (const { state } of this.calculators.values()) state.forget();
    this.flush();
    this.calculators.clear();
    this.watchers.clear();
  }

  private tellOthers(name: string): void {
    for (const tab of this.device.tabs) if (tab !== this) setTimeout(() => tab.hear(name), 3);
  }

  private remove(name: string): void {
    if (!this.isAlive) return;
    this.device.texts.delete(name);
    this.tellOthers(name);
  }

  /** The cloud service tells all tabs, the others late. */
  private changeAccount(user: SyncUser | null): void {
    this.device.account = user;
    this.userChanged(user);
    for (const tab of this.device.tabs)
      if (tab !== this) setTimeout(() => tab.userChanged(this.device.account), toldLate);
  }

  show(isVisible: boolean): void {
    if (!isVisible) this.isInUse = false;
    this.visibilityChanged(isVisible);
  }

  private flush(): void {
    const writes = [...this.pending];
    this.pending.clear();
    for (const [name, produce] of writes) this.store(name, produce());
  }

  private store(name: string, text: string): void {
    if (this.device.writesLeft <= 0) this.isAlive = false;
    if (!this.isAlive) return;
    this.device.writesLeft -= 1;
    this.device.texts.set(name, text);
    this.tellOthers(name);
  }

  private reach<T>(action: () => T): Promise<T> {
    return this.isAlive ? this.device.cloud.request(action) : new Promise<T>(() => {});
  }

  private readonly backend: SyncBackend = {
    init: () => {},
    onUser: (callback) => {
      this.userChanged = callback;
      // The service restores its person only after a moment.
      setTimeout(() => callback(this.device.account), 5);
      return () => {};
    },
    signIn: async () => {
      const { user } = this.device;
      this.changeAccount(user);
      return { ok: true, user };
    },
    signOut: async () => {
      this.changeAccount(null);
    },
    fetchAll: (uid) => this.reach(() => Object.fromEntries(this.device.cloud.items(uid))),
    write: (uid, id, item, replaces) =>
      this.reach(() => {
        const items = this.device.cloud.items(uid);
        if (!mayReplace(items.get(id) ?? null, item.blob, replaces)) return "outdated";
        this.device.cloud.writes += 1;
        if (item.blob.length > this.device.cloud.longest) return "refused";
        items.set(id, item);
        return "stored";
      }),
  };
}
