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
}

const wait = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

/** A document store in memory behind a network that a test can make bad. */
export class Cloud {
  readonly people = new Map<string, Map<string, StoredItem>>();
  deliver: () => Delivery = () => ({ arrives: 20, answers: 20 });
  writes = 0;

  items(uid: string): Map<string, StoredItem> {
    const items = this.people.get(uid) ?? new Map<string, StoredItem>();
    this.people.set(uid, items);
    return items;
  }

  async request<T>(action: () => T): Promise<T> {
    const { arrives, answers } = this.deliver();
    if (arrives === null) throw new Error("offline");
    await wait(arrives);
    const answer = action();
    if (answers === null) return new Promise<T>(() => {});
    await wait(answers);
    return answer;
  }
}

/** A device with its stored texts. Its page can be killed at any moment, and then has no effect any more. */
export class Device {
  readonly texts = new Map<string, string>();
  readonly cloud: Cloud;
  /** Who signs in here. */
  user: SyncUser = { uid: "ada", name: "Ada" };
  /** Who the cloud service takes this device for. */
  account: SyncUser | null = null;
  /** Kills the page at the write after that many. */
  writesLeft = Number.POSITIVE_INFINITY;
  page: Page;

  constructor(cloud: Cloud) {
    this.cloud = cloud;
    this.page = new Page(this);
  }

  open(): void {
    this.page.isAlive = false;
    this.writesLeft = Number.POSITIVE_INFINITY;
    this.page = new Page(this);
    void this.page.sync.startIfEnabled();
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
    { readonly notebook: Notebook; readonly state: StoredState }
  >();
  private readonly pending = new Map<string, () => string>();
  private readonly watchers = new Map<string, () => void>();
  private userChanged: (user: SyncUser | null) => void = () => {};
  private visibilityChanged: (isVisible: boolean) => void = () => {};

  constructor(device: Device) {
    this.device = device;
    this.sync = new SyncEngine({
      isConfigured: true,
      store: {
        names: () => [...device.texts.keys()],
        read: (name) => device.texts.get(name) ?? null,
        write: (name, text) => {
          this.store(name, text);
          this.watchers.get(name)?.();
        },
        remove: (name) => void (this.isAlive && device.texts.delete(name)),
      },
      flushWrites: () => this.flush(),
      loadBackend: async () => this.backend,
      loadForm: async () => new Notebook().form,
      isInUse: () => this.isInUse,
      watchVisibility: (listener) => {
        this.visibilityChanged = listener;
        return () => {};
      },
    });
  }

  open(model: string): Notebook {
    const opened = this.calculators.get(model);
    if (opened) return opened.notebook;
    const notebook = new Notebook();
    const storage = {
      readRaw: (name: string) => this.device.texts.get(name) ?? null,
      writeRaw: (name: string, text: string) => this.store(name, text),
      writeLater: (name: string, produce: () => string) => {
        this.pending.set(name, produce);
        setTimeout(() => this.flush(), 400);
      },
      removeKey: (name: string) => void this.device.texts.delete(name),
      watchStored: (name: string, watcher: () => void) => {
        this.watchers.set(name, watcher);
        return () => {};
      },
      now: () => Date.now(),
    };
    const state = new StoredState(notebook.load(), `state:v1:${model}`, storage, () => {});
    state.open();
    this.calculators.set(model, { notebook, state });
    return notebook;
  }

  /** What a person does to a calculator. */
  change(model: string, work: Partial<Pick<Notebook, "notes" | "sum">>): void {
    const notebook = this.open(model);
    Object.assign(notebook, work, { notes: { ...notebook.notes, ...work.notes } });
    this.calculators.get(model)?.state.storeLater();
  }

  show(isVisible: boolean): void {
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
      this.device.account = user;
      this.userChanged(user);
      return { ok: true, user };
    },
    signOut: async () => {
      this.device.account = null;
      this.userChanged(null);
    },
    fetchAll: (uid) => this.reach(() => Object.fromEntries(this.device.cloud.items(uid))),
    write: (uid, id, item, replaces) =>
      this.reach(() => {
        const items = this.device.cloud.items(uid);
        if (!mayReplace(items.get(id) ?? null, item.blob, replaces)) return false;
        this.device.cloud.writes += 1;
        items.set(id, item);
        return true;
      }),
  };
}
