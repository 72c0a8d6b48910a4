import type { SignInResult, StoredItem, SyncBackend, SyncUser } from "./syncBackend.ts";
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
  reloads = 0;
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

export class Page {
  isAlive = true;
  readonly sync: SyncEngine;
  private readonly device: Device;
  private readonly pending = new Map<string, string>();
  private userChanged: (user: SyncUser | null) => void = () => {};
  private visibilityChanged: (isVisible: boolean) => void = () => {};

  constructor(device: Device) {
    this.device = device;
    this.sync = new SyncEngine({
      isConfigured: true,
      store: {
        names: () => [...device.texts.keys()],
        read: (name) => device.texts.get(name) ?? null,
        write: (name, text) => this.store(name, text),
        remove: (name) => void (this.isAlive && device.texts.delete(name)),
      },
      flushWrites: () => this.flush(),
      loadBackend: async () => this.backend,
      watchVisibility: (listener) => {
        this.visibilityChanged = listener;
        return () => {};
      },
      reloadPage: () => {
        if (!this.isAlive) return;
        device.reloads += 1;
        this.show(false);
        device.open();
      },
    });
  }

  /** A calculator stores its state a moment after the key. */
  change(name: string, text: string): void {
    this.pending.set(name, text);
    setTimeout(() => this.flush(), 400);
  }

  show(isVisible: boolean): void {
    this.visibilityChanged(isVisible);
  }

  private flush(): void {
    for (const [name, text] of this.pending) this.store(name, text);
    this.pending.clear();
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
    write: (uid, id, item) =>
      this.reach(() => {
        const items = this.device.cloud.items(uid);
        if ((items.get(id)?.updatedAt ?? 0) > item.updatedAt) return;
        this.device.cloud.writes += 1;
        items.set(id, item);
      }),
  };
}
