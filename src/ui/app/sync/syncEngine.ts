import { Listeners } from "../../../base/listeners.ts";
import type { SavedForm } from "../../../machines/contract.ts";
import { answerWithin } from "./answerWithin.ts";
import {
  collectItems,
  type LocalItems,
  loadItemForm,
  storeItem,
  type TextStore,
  waitsForNewerVersion,
} from "./localItems.ts";
import { mergeSync, type SyncPlan, type SyncRecord } from "./mergeSync.ts";
import type {
  SignInFailure,
  SignInResult,
  StoredItem,
  SyncBackend,
  SyncProvider,
  SyncUser,
} from "./syncBackend.ts";
import {
  addAgreement,
  adoptChanges,
  beginChanges,
  noteChanges,
  parkedIds,
  parkWork,
  readBases,
  readChangeTimes,
  readMeta,
  readOwner,
  storeOwner,
  unpark,
} from "./syncRecords.ts";

export interface SyncStatus {
  /** Whether the application was built with a cloud service. */
  readonly available: boolean;
  readonly status: "signed-out" | "signing-in" | "signed-in" | "syncing";
  readonly name: string | null;
  readonly lastSync: number | null;
  readonly error: SignInFailure | null;
  /** Whose work is on the device, while the person who signs in is asked whether to add it to theirs. */
  readonly asksAbout: Pick<SyncUser, "name"> | null;
}

export type SyncAge = "13plus" | "under13" | "unknown";

/** Everything the engine needs of the page, so that tests can be the page. */
export interface SyncServices {
  readonly isConfigured: boolean;
  readonly store: TextStore;
  flushWrites(): void;
  loadBackend(): Promise<SyncBackend>;
  loadForm(modelId: string): Promise<SavedForm>;
  /** Whether somebody is working in the page right now, who shouldn't see the calculator change. */
  isInUse(): boolean;
  /** Calls back whenever the page is shown or hidden; returns the function that ends this. */
  watchVisibility(listener: (isVisible: boolean) => void): () => void;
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
/** Other devices can get in between a look at the cloud and the write that follows it. */
const mostAttempts = 3;

/** Keeps the calculators and settings of one signed-in person the same on all devices. */
export class SyncEngine {
  private readonly services: SyncServices;
  private readonly listeners = new Listeners<[status: SyncStatus]>();
  private record: SyncStatus;
  private backend: SyncBackend | null = null;
  private session: Session | null = null;
  private run: Run | null = null;
  private stopWatching: (() => void) | null = null;
  /** The cloud has new work for this device, which waits until nobody is working in the page. */
  private hasNews = false;
  private answerQuestion: (adds: boolean) => void = () => {};

  constructor(services: SyncServices) {
    this.services = services;
    this.record = {
      available: services.isConfigured,
      status: "signed-out",
      name: null,
      lastSync: null,
      error: null,
      asksAbout: null,
    };
  }

  readonly status = (): SyncStatus => this.record;

  readonly subscribe = this.listeners.add;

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
      this.attempt((store) => {
        const owner = readOwner(store);
        if (owner) adoptChanges(store, owner.uid);
      });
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
      await this.takeDevice(result.user);
      this.writeText("sync:enabled", "1");
      this.enter(result.user);
      await this.sync();
      return result;
    } catch {
      this.update({ status: "signed-out", error: "error" });
      return { ok: false, reason: "error" };
    }
  }

  /** The answer to `asksAbout`: whether the other person's work is added to the new account. */
  readonly answerAbout = (adds: boolean): void => this.answerQuestion(adds);

  /** Makes the work on this device the user's, unless they leave another account's work to its owner. */
  private async takeDevice(user: SyncUser): Promise<void> {
    const { store } = this.services;
    const owner = readOwner(store);
    if (owner && owner.uid !== user.uid) {
      const answer = new Promise<boolean>((resolve) => {
        this.answerQuestion = resolve;
      });
      this.update({ asksAbout: { name: owner.name } });
      const adds = await answer;
      this.update({ asksAbout: null });
      this.attempt(() => this.services.flushWrites());
      if (!adds) parkWork(store, owner.uid);
    }
    for (const id of parkedIds(store, user.uid))
      unpark(store, user.uid, id, await loadItemForm(id, this.services.loadForm));
    storeOwner(store, user);
  }

  async signOut(): Promise<void> {
    this.leave();
    this.stopWatching?.();
    this.stopWatching = null;
    this.attempt((store) => store.remove("sync:enabled"));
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
    if (session.end.signal.aborted) return;
    if (full) this.update({ status: "syncing" });
    try {
      let isFull = full;
      for (let attempt = 0; attempt < mostAttempts; attempt++) {
        if (await this.exchange(backend, session, isFull)) break;
        isFull = true;
      }
      this.update({ status: "signed-in", lastSync: Date.now(), error: null });
    } catch {
      if (this.session === session) this.update({ status: "signed-in", error: "error" });
    }
  }

  /** False when the cloud held something else than expected, so that both sides have to be compared again. */
  private async exchange(backend: SyncBackend, session: Session, full: boolean): Promise<boolean> {
    const { store } = this.services;
    const { uid } = session;
    const without = <T>(items: Readonly<Record<string, T>>) =>
      Object.fromEntries(Object.entries(items).filter(([id]) => !waitsForNewerVersion(store, id)));
    const remote = full ? without(await this.answer(session, backend.fetchAll(uid))) : null;
    const forms = remote ? await this.answer(session, this.loadForms(remote)) : {};
    this.lookAtLatest();
    const local = without(collectItems(store));
    const meta = readMeta(store, uid);
    const plan = mergeSync(local, meta, remote, Date.now(), {
      changedAt: readChangeTimes(store, uid),
      bases: readBases(store, uid, Object.keys(forms)),
      forms,
    });

    const moving = new Set([...plan.push, ...plan.pull].map(({ id }) => id));
    for (const [id, agreement] of Object.entries(plan.meta))
      if (agreement !== meta[id] && !moving.has(id))
        addAgreement(store, uid, { id, blob: local[id] ?? "", updatedAt: agreement.updatedAt });

    const refused = await this.send(backend, session, plan);
    const pulled = plan.pull.filter(({ id }) => !refused.has(id));
    this.hasNews = pulled.length > 0 && this.services.isInUse();
    if (!this.hasNews) this.storePulled(uid, local, pulled);
    return refused.size === 0;
  }

  /** Answers the ids that the cloud refused, since it holds something else by now. */
  private async send(
    backend: SyncBackend,
    session: Session,
    { push, pull }: SyncPlan,
  ): Promise<ReadonlySet<string>> {
    const refused = new Set<string>();
    for (const record of push) {
      const { id, blob, updatedAt, replaces } = record;
      const isStored = await this.answer(
        session,
        backend.write(session.uid, id, { blob, updatedAt }, replaces),
      );
      if (!isStored) refused.add(id);
      // Recorded item by item, so that a page that is killed now doesn't send them all again. A merged item is
      // agreed on when this device has it too.
      else if (!pull.some((pulled) => pulled.id === id))
        addAgreement(this.services.store, session.uid, record);
    }
    return refused;
  }

  /** How to merge the items that this device has as well, but with another content. */
  private async loadForms(remote: Readonly<Record<string, StoredItem>>): Promise<Record<string, SavedForm>> {
    const local = collectItems(this.services.store);
    const different = Object.keys(remote).filter((id) => id in local && local[id] !== remote[id]?.blob);
    const { loadForm } = this.services;
    return Object.fromEntries(
      await Promise.all(different.map(async (id) => [id, await loadItemForm(id, loadForm)] as const)),
    );
  }

  /** Stores what other devices changed, except where a person has gone on working here during the run. */
  private storePulled(uid: string, merged: LocalItems, pulled: readonly SyncRecord[]): void {
    if (pulled.length === 0) return;
    const { store } = this.services;
    this.lookAtLatest();
    const latest = collectItems(store);
    try {
      for (const record of pulled)
        if (latest[record.id] === merged[record.id] && storeItem(store, record.id, record.blob))
          addAgreement(store, uid, record);
    } finally {
      this.attempt(() => adoptChanges(store, uid));
    }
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
      // The service may remember a person who has switched sync off here, or hasn't said yet whose work this is.
      const owner = readOwner(this.services.store);
      if (this.isEnabled() && (!owner || owner.uid === user.uid)) this.enter(user);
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
    const looks = setInterval(() => {
      this.look();
      if (this.hasNews && !this.services.isInUse()) void this.sync();
    }, lookInterval);
    const quickRuns = setInterval(() => void this.sync(false), quickRunInterval);
    const unwatch = this.services.watchVisibility((isVisible) => {
      // A hidden page may never run again, so this can't wait for the run.
      if (!isVisible) this.lookAtLatest();
      void this.sync(isVisible || this.hasNews);
    });
    this.stopWatching = () => {
      clearInterval(looks);
      clearInterval(quickRuns);
      unwatch();
    };
  }

  private lookAtLatest(): void {
    this.attempt(() => this.services.flushWrites());
    this.look();
  }

  private look(): void {
    const { uid } = this.session ?? {};
    if (uid !== undefined) this.attempt((store) => noteChanges(store, uid, Date.now()));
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
    this.listeners.call(this.record);
  }
}
