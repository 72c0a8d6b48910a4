import { answerWithin } from "./answerWithin.ts";
import { collectItems, type LocalItems, storeItem, type TextStore } from "./localItems.ts";
import { mergeSync, type SyncPlan } from "./mergeSync.ts";
import type { SignInFailure, SignInResult, SyncBackend, SyncProvider, SyncUser } from "./syncBackend.ts";
import {
  addToMeta,
  adoptChanges,
  beginChanges,
  endChanges,
  noteChanges,
  readChangeTimes,
  readMeta,
} from "./syncRecords.ts";

export interface SyncStatus {
  /** Whether the application was built with a cloud service. */
  readonly available: boolean;
  readonly status: "signed-out" | "signing-in" | "signed-in" | "syncing";
  readonly name: string | null;
  readonly lastSync: number | null;
  readonly error: SignInFailure | null;
}

export type SyncAge = "13plus" | "under13" | "unknown";

/** Everything the engine needs of the page, so that tests can be the page. */
export interface SyncServices {
  readonly isConfigured: boolean;
  readonly store: TextStore;
  flushWrites(): void;
  loadBackend(): Promise<SyncBackend>;
  /** Calls back whenever the page is shown or hidden; returns the function that ends this. */
  watchVisibility(listener: (isVisible: boolean) => void): () => void;
  reloadPage(): void;
}

interface Session {
  readonly uid: string;
  readonly end: AbortController;
}

interface Run {
  readonly session: Session;
  readonly full: boolean;
  readonly done: Promise<void>;
}

const quickRunInterval = 60_000;
/** A killed page can't say afterwards when its last change was made, so it looks often. */
const lookInterval = 5_000;
/** Leaves a starting page its network and processor. */
const startDelay = 1_500;
const longestWait = 60_000;

/** Keeps the calculators and settings of one signed-in person the same on all devices. */
export class SyncEngine {
  private readonly services: SyncServices;
  private readonly listeners = new Set<(status: SyncStatus) => void>();
  private record: SyncStatus;
  private backend: SyncBackend | null = null;
  private session: Session | null = null;
  private run: Run | null = null;
  private stopWatching: (() => void) | null = null;

  constructor(services: SyncServices) {
    this.services = services;
    this.record = {
      available: services.isConfigured,
      status: "signed-out",
      name: null,
      lastSync: null,
      error: null,
    };
  }

  readonly status = (): SyncStatus => this.record;

  readonly subscribe = (listener: (status: SyncStatus) => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  readAge(): SyncAge {
    const answer = this.readText("sync:age");
    return answer === "13plus" || answer === "under13" ? answer : "unknown";
  }

  storeAge(age: SyncAge): void {
    this.writeText("sync:age", age);
  }

  async startIfEnabled(): Promise<void> {
    if (!this.services.isConfigured || !this.isEnabled()) return;
    if (!this.stopWatching) {
      this.attempt(adoptChanges);
      this.watch();
    }
    try {
      await this.startBackend();
      await new Promise((resolve) => setTimeout(resolve, startDelay));
      await this.sync();
    } catch {
      // Without the cloud the application works as ever; the next page load tries again.
    }
  }

  async signIn(provider: SyncProvider): Promise<SignInResult> {
    if (!this.services.isConfigured) return { ok: false, reason: "unavailable" };
    if (this.readAge() !== "13plus") return { ok: false, reason: "age" };
    this.update({ status: "signing-in", error: null });
    try {
      const backend = await this.startBackend();
      const result = await backend.signIn(provider);
      if (!result.ok) {
        this.update({ status: "signed-out", error: result.reason === "cancelled" ? null : result.reason });
        return result;
      }
      this.writeText("sync:enabled", "1");
      this.enter(result.user);
      await this.sync();
      return result;
    } catch {
      this.update({ status: "signed-out", error: "error" });
      return { ok: false, reason: "error" };
    }
  }

  async signOut(): Promise<void> {
    this.leave();
    this.stopWatching?.();
    this.stopWatching = null;
    this.attempt((store) => store.remove("sync:enabled"));
    this.attempt(endChanges);
    this.update({ status: "signed-out", name: null, lastSync: null, error: null });
    try {
      await this.backend?.signOut();
    } catch {
      // This device has stopped syncing in any case.
    }
  }

  /** One sync run at a time. A quick one only sends what changed here, a full one compares everything. */
  sync(full = true): Promise<void> {
    const { backend, session, run } = this;
    if (!backend || !session) return Promise.resolve();
    if (run) {
      const isEnough = run.session === session && (run.full || !full);
      return isEnough ? run.done : run.done.then(() => this.sync(full));
    }
    const done = Promise.resolve()
      .then(() => this.perform(backend, session, full))
      .finally(() => {
        this.run = null;
      });
    this.run = { session, full, done };
    return done;
  }

  private async perform(backend: SyncBackend, session: Session, full: boolean): Promise<void> {
    const { store } = this.services;
    const { uid } = session;
    if (session.end.signal.aborted) return;
    if (full) this.update({ status: "syncing" });
    try {
      const remote = full ? await this.answer(session, backend.fetchAll(uid)) : null;
      this.lookAtLatest();
      const local = collectItems(store);
      const plan = mergeSync(local, readMeta(store, uid), remote, Date.now(), readChangeTimes(store));
      const moving = new Set([...plan.push, ...plan.pull].map(({ id }) => id));
      addToMeta(store, uid, Object.fromEntries(Object.entries(plan.meta).filter(([id]) => !moving.has(id))));

      for (const { id, blob, updatedAt } of plan.push) {
        await this.answer(session, backend.write(uid, id, { blob, updatedAt }));
        // Recorded item by item, so that a page that is killed now doesn't send them all again.
        this.agree(uid, id, plan);
      }
      this.storePulled(uid, local, plan);
      this.update({ status: "signed-in", lastSync: Date.now(), error: null });
    } catch {
      if (this.session === session) this.update({ status: "signed-in", error: "error" });
    }
  }

  /** Stores what other devices changed, except where a person has gone on working here during the run. */
  private storePulled(uid: string, merged: LocalItems, plan: SyncPlan): void {
    if (plan.pull.length === 0) return;
    const { store } = this.services;
    this.lookAtLatest();
    const latest = collectItems(store);
    let hasStored = false;
    try {
      for (const record of plan.pull) {
        if (latest[record.id] !== merged[record.id] || !storeItem(store, record)) continue;
        hasStored = true;
        this.agree(uid, record.id, plan);
      }
    } finally {
      this.attempt(adoptChanges);
      // The machines in this page still hold the old states, and their next key would store them again.
      if (hasStored) this.services.reloadPage();
    }
  }

  private agree(uid: string, id: string, { meta }: SyncPlan): void {
    const agreement = meta[id];
    if (agreement) addToMeta(this.services.store, uid, { [id]: agreement });
  }

  private async answer<T>(session: Session, request: Promise<T>): Promise<T> {
    const answer = await answerWithin(request, longestWait, session.end.signal);
    session.end.signal.throwIfAborted();
    return answer;
  }

  private async startBackend(): Promise<SyncBackend> {
    const backend = await this.services.loadBackend();
    if (!this.backend) {
      this.backend = backend;
      backend.onUser((user) => this.userChanged(user));
    }
    return backend;
  }

  private userChanged(user: SyncUser | null): void {
    if (user) {
      // The service may remember a person who has switched sync off here.
      if (this.isEnabled()) this.enter(user);
      return;
    }
    this.leave();
    // The first report can come while the person is still choosing an account.
    if (this.record.status !== "signing-in") this.update({ status: "signed-out", name: null });
  }

  private enter({ uid, name }: SyncUser): void {
    const isSyncing = this.session?.uid === uid && this.record.status === "syncing";
    if (this.session?.uid !== uid) {
      this.leave();
      this.session = { uid, end: new AbortController() };
      this.attempt((store) => beginChanges(store, uid, Date.now()));
    }
    this.update({ status: isSyncing ? "syncing" : "signed-in", name });
    this.watch();
  }

  /** Ends the waits of a run for this person; whatever is answered later has no effect any more. */
  private leave(): void {
    this.session?.end.abort();
    this.session = null;
  }

  private watch(): void {
    if (this.stopWatching) return;
    const looks = setInterval(() => this.attempt((store) => noteChanges(store, Date.now())), lookInterval);
    const quickRuns = setInterval(() => void this.sync(false), quickRunInterval);
    const unwatch = this.services.watchVisibility((isVisible) => {
      // A hidden page may never run again, so this can't wait for the run.
      if (!isVisible) this.lookAtLatest();
      void this.sync(isVisible);
    });
    this.stopWatching = () => {
      clearInterval(looks);
      clearInterval(quickRuns);
      unwatch();
    };
  }

  private lookAtLatest(): void {
    this.attempt(() => this.services.flushWrites());
    this.attempt((store) => noteChanges(store, Date.now()));
  }

  private isEnabled(): boolean {
    return this.readText("sync:enabled") === "1";
  }

  private readText(name: string): string | null {
    try {
      return this.services.store.read(name);
    } catch {
      return null;
    }
  }

  private writeText(name: string, text: string): void {
    this.attempt((store) => store.write(name, text));
  }

  private attempt(action: (store: TextStore) => void): void {
    try {
      action(this.services.store);
    } catch {
      // Storage is full or forbidden: sync does what it can without it.
    }
  }

  private update(change: Partial<SyncStatus>): void {
    this.record = { ...this.record, ...change };
    for (const listener of [...this.listeners]) listener(this.record);
  }
}
