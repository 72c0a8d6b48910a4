import { Listeners } from "../../../base/listeners.ts";
import { ownerName } from "../../services/storage.ts";
import { allOrNothing } from "./allOrNothing.ts";
import { answerWithin } from "./answerWithin.ts";
import { type LeftNews, takeNews } from "./cloudNews.ts";
import { collectItems, type ItemForm, loadItemForm, type TextStore } from "./localItems.ts";
import { isTooLong } from "./mergeSync.ts";
import { keepWork } from "./parkedWork.ts";
import { nextWrite, noteAnswer, noteWrite } from "./sentWork.ts";
import type {
  SignInFailure,
  SignInResult,
  StoredItem,
  SyncBackend,
  SyncProvider,
  SyncUser,
} from "./syncBackend.ts";
import { syncHash } from "./syncHash.ts";
import {
  adoptChanges,
  beginChanges,
  beginGuestChanges,
  disable,
  enable,
  forgetDamaged,
  isEnabled,
  nobody,
  noteChanges,
  readMeta,
  readOwner,
  readSent,
  storeOwner,
} from "./syncRecords.ts";
import { changedIds, hasReplaced, type ItemForms, leaveWork, othersIds, takeWork } from "./takenWork.ts";

export interface SyncStatus {
  /** Whether the application was built with a cloud service. */
  readonly available: boolean;
  readonly status: "signed-out" | "signing-in" | "signed-in" | "syncing" | "signing-out";
  readonly name: string | null;
  readonly lastSync: number | null;
  /** "refused" where the cloud won't take something. */
  readonly error: SignInFailure | "refused" | null;
  /** Whose work is on the device, while the person who signs in is asked whether to add it to theirs. */
  readonly asksAbout: WorkOwner | null;
}

/** "nobody" where somebody without an account has replaced work of the last owner. */
export type WorkOwner = Pick<SyncUser, "name"> | "nobody";

export type SyncAge = "13plus" | "under13" | "unknown";

/** Everything the engine needs of the page, so that tests can be the page. */
export interface SyncServices {
  readonly isConfigured: boolean;
  readonly store: TextStore;
  flushWrites(): void;
  loadBackend(): Promise<SyncBackend>;
  loadForm(modelId: string): Promise<ItemForm>;
  /** Whether somebody is working in the page or another tab right now, who shouldn't see the calculator change. */
  isInUse(): boolean;
  /** Whether the calculator is running a program, which would store its own settings over new ones. */
  isBusy(): boolean;
  /** Calls back whenever the page is shown or hidden. */
  watchVisibility(listener: (isVisible: boolean) => void): void;
}

class Session {
  readonly uid: string;
  readonly end: AbortController;
  /** Items with news from the cloud that couldn't be joined yet. They aren't sent before that. */
  held: ReadonlySet<string> = new Set();
  /** There is no room here for some of the news. */
  isFull = false;
  /** By item, the hash of the text that the cloud won't take. */
  readonly refused = new Map<string, string>();

  constructor(uid: string, end = new AbortController()) {
    this.uid = uid;
    this.end = end;
  }
}

/** A sign-out that still sends the last work. */
interface Leaving {
  readonly end: AbortController;
  readonly done: Promise<void>;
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
/** Somebody who signs out is about to go. */
const longestGoodbye = 5_000;
/** Other devices can get in between a look at the cloud and the write that follows it. */
const mostAttempts = 3;

/** Keeps the calculators and settings of one signed-in person the same on all devices. */
export class SyncEngine {
  private readonly services: SyncServices;
  private readonly listeners = new Listeners<[status: SyncStatus]>();
  private record: SyncStatus;
  private backend: SyncBackend | null = null;
  /** Whom the cloud service takes this tab for, as far as it has said. */
  private account: SyncUser | null = null;
  private session: Session | null = null;
  private leaving: Leaving | null = null;
  private run: Run | null = null;
  private isWatching = false;
  /** The cloud has new work for this device, which waits until it disturbs nobody. */
  private hasNews = false;
  /** Somebody has asked for the work of their other devices and expects it at once. */
  private isAwaited = false;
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
    const isStored = this.attempt((store) => store.write("sync:age", age));
    this.update({ error: isStored ? null : "storage" });
  }

  async startIfEnabled(): Promise<void> {
    if (!this.services.isConfigured) return;
    if (!this.isWatching) {
      const worker = this.worker();
      if (worker !== null) this.attempt((store) => adoptChanges(store, worker));
      // Also without a session: what is made now competes later with the work of other devices, by its time. And
      // somebody may sign in in another tab.
      this.watch();
    }
    if (!this.isEnabled()) return;
    try {
      await this.startBackend();
      await new Promise((resolve) => setTimeout(resolve, startDelay));
      await this.sync();
    } catch {
      // Without the cloud the application works as ever; a later run tries again.
    }
  }

  async signIn(provider: SyncProvider): Promise<SignInResult> {
    if (!this.services.isConfigured) return { ok: false, reason: "unavailable" };
    if (this.readAge() !== "13plus") return { ok: false, reason: "age" };
    this.leaving?.end.abort();
    await this.leaving?.done;
    this.update({ status: "signing-in", error: null });
    try {
      const backend = await this.startBackend();
      const result = await backend.signIn(provider);
      if (!result.ok) return this.refuse(result.reason);
      if (!(await this.takeDevice(result.user))) return this.refuse("storage");
      this.account = result.user;
      this.enter(result.user);
      await this.syncNow();
      return result;
    } catch {
      return this.refuse("error");
    }
  }

  private refuse(reason: SignInFailure): SignInResult {
    this.update({ status: "signed-out", error: reason === "cancelled" ? null : reason });
    return { ok: false, reason };
  }

  /** The answer to `asksAbout`: whether the work on the device is added to the account. */
  readonly answerAbout = (adds: boolean): void => this.answerQuestion(adds);

  /** Makes the device the user's. False when it has no room for what has to be kept. */
  private async takeDevice(user: SyncUser): Promise<boolean> {
    const { store } = this.services;
    const owner = readOwner(store);
    const hasLeft = !isEnabled(store);
    if (!owner)
      return allOrNothing(store, (texts) => {
        storeOwner(texts, user);
        enable(texts);
      });
    const isReturn = owner.uid === user.uid;
    // The cloud service had merely forgotten them.
    if (isReturn && !hasLeft) return true;

    this.lookAtLatest();
    const asked = store.read(ownerName);
    const changed = await this.loadForms(changedIds(store, owner.uid, false));
    const isReplaced = hasLeft && hasReplaced(store, owner.uid, changed);
    const isAdded = (isReplaced || !isReturn) && (await this.askAbout(isReplaced ? "nobody" : owner));
    const forms = await this.loadForms(changedIds(store, owner.uid, isAdded));
    // Another tab was faster.
    if (isEnabled(store) === hasLeft || store.read(ownerName) !== asked) return this.takeDevice(user);

    this.lookAtLatest();
    return allOrNothing(store, (texts) => {
      takeWork(texts, { user, owner, hasLeft, isReplaced, isAdded, forms });
      enable(texts);
    });
  }

  private async askAbout(owner: WorkOwner): Promise<boolean> {
    const answer = new Promise<boolean>((resolve) => {
      this.answerQuestion = resolve;
    });
    this.update({ asksAbout: owner === "nobody" ? owner : { name: owner.name } });
    const adds = await answer;
    this.update({ asksAbout: null });
    return adds;
  }

  signOut(): Promise<void> {
    if (this.leaving) return this.leaving.done;
    const end = new AbortController();
    const done = this.finish(end).finally(() => {
      this.leaving = null;
      // Somebody may have signed in in another tab meanwhile.
      this.follow();
    });
    this.leaving = { end, done };
    return done;
  }

  /** Sends the last work, as far as there is time. What the cloud then lacks waits here for its owner. */
  private async finish(end: AbortController): Promise<void> {
    const { backend, session } = this;
    this.lookAtLatest();
    const owner = this.isEnabled() ? this.owner() : null;
    this.leave();
    // Before anything is sent, so that other tabs stop and nobody goes on in this account if the page is killed.
    this.attempt(disable);
    const isKept = owner !== null && this.keepWorkOf(owner);
    if (owner && backend && session) {
      this.update({ status: "signing-out" });
      const sent = this.exchangeAll(backend, new Session(owner.uid, end), false);
      await answerWithin(sent, longestGoodbye, end.signal).catch(() => {});
      end.abort();
    }
    if (owner) await this.bringOthers(owner, isKept);
    this.follow();
    // Somebody has signed in in another tab, which counts for all.
    if (this.session) return;
    this.update({ status: "signed-out", name: null, lastSync: null, error: null });
    // The next person may be about to.
    if (owner && this.account && this.account.uid !== owner.uid) return;
    try {
      await backend?.signOut();
    } catch {
      // This device has stopped syncing in any case.
    }
  }

  /** False when there was no room. */
  private keepWorkOf({ uid }: SyncUser): boolean {
    let isKept = false;
    this.attempt((store) => {
      isKept = allOrNothing(store, (texts) => keepWork(texts, uid));
    });
    return isKept;
  }

  /** The device is for everybody again, unless somebody has signed in in another tab. */
  private async bringOthers(owner: SyncUser, isKept: boolean): Promise<void> {
    const { store } = this.services;
    let forms: ItemForms = {};
    try {
      forms = await this.loadForms(othersIds(store));
    } catch {
      // Without them the other work comes back whole.
    }
    if (this.isEnabled()) return;
    this.lookAtLatest();
    // Now there may be room. Only then, since somebody else may have begun to work here.
    if (!isKept) this.keepWorkOf(owner);
    this.attempt(() => allOrNothing(store, (texts) => leaveWork(texts, owner, forms)));
    this.attempt(() => beginGuestChanges(store, Date.now()));
  }

  /** One sync run at a time. A quick one only sends what changed here, a full one compares everything. */
  sync(full = true): Promise<void> {
    this.follow();
    const { backend, session, run } = this;
    // Somebody has signed in in another tab.
    if (!backend && this.isEnabled()) this.startBackend().catch(() => {});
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

  /** For somebody who asks: what other devices have changed appears at once, also while they use the page. */
  async syncNow(): Promise<void> {
    this.isAwaited = true;
    this.session?.refused.clear();
    await this.sync();
    // The run that was under way may have looked before the question.
    if (this.hasNews) await this.sync();
    this.isAwaited = false;
  }

  private async perform(backend: SyncBackend, session: Session, full: boolean): Promise<void> {
    if (session.end.signal.aborted) return;
    if (full) this.update({ status: "syncing" });
    try {
      const isDone = await this.exchangeAll(backend, session, full);
      this.hasNews ||= !isDone;
      const isRefused =
        session.refused.size > 0 || Object.values(collectItems(this.services.store)).some(isTooLong);
      const error = session.isFull ? "storage" : isRefused ? "refused" : null;
      this.update({ status: "signed-in", lastSync: Date.now(), error });
    } catch {
      if (this.session === session) this.update({ status: "signed-in", error: "error" });
    }
  }

  private async exchangeAll(backend: SyncBackend, session: Session, full: boolean): Promise<boolean> {
    let isDone = await this.exchange(backend, session, full);
    for (let attempt = 1; attempt < mostAttempts && !isDone; attempt++)
      isDone = await this.exchange(backend, session, true);
    return isDone;
  }

  /** False when the cloud held something else than expected, so that both sides have to be compared again. */
  private async exchange(backend: SyncBackend, session: Session, full: boolean): Promise<boolean> {
    const { store } = this.services;
    const left = full ? await this.joinNews(backend, session) : null;
    this.lookAtLatest();
    forgetDamaged(store, session.uid);
    const ids = Object.keys(collectItems(store)).filter((id) => !session.held.has(id));
    const hasNoAnswer = (id: string) => readSent(store, session.uid, id).length > 0;
    let isDone = !left?.late.length;
    // What had no answer comes last, since it may hold up the others again.
    for (const id of [...ids.filter((each) => !hasNoAnswer(each)), ...ids.filter(hasNoAnswer)])
      isDone = (await this.send(backend, session, id, left?.missing.includes(id) ?? false)) && isDone;
    return isDone;
  }

  private async joinNews(backend: SyncBackend, session: Session): Promise<LeftNews> {
    const { store } = this.services;
    const { uid } = session;
    const asked = readMeta(store, uid);
    const remote = await this.answer(session, backend.fetchAll(uid));
    // What waits to be stored is part of the comparison, also of a model that was never stored before.
    this.lookAtLatest();
    const forms = await this.answer(session, this.loadForms(this.differentIds(remote)));
    this.lookAtLatest();
    forgetDamaged(store, uid);
    const isLeaving = session !== this.session;
    const isDisturbing = isLeaving ? this.services.isBusy() : this.wouldDisturb();
    const mayChange = isDisturbing ? "none" : isLeaving ? "unsent" : "all";
    const left = takeNews(store, uid, { remote, asked, forms, mayChange });
    session.held = new Set([...left.waiting, ...left.unstored, ...left.unreadable]);
    session.isFull = left.unstored.length > 0;
    this.hasNews = left.waiting.length > 0;
    return left;
  }

  /** Whether the calculator can't change now under the hands of whoever uses it. */
  private wouldDisturb(): boolean {
    const { isBusy, isInUse } = this.services;
    return isBusy() || (!this.isAwaited && isInUse());
  }

  /** Sends what the cloud lacks of an item. False when the cloud holds something else by now. */
  private async send(
    backend: SyncBackend,
    session: Session,
    id: string,
    isMissing: boolean,
  ): Promise<boolean> {
    const { store } = this.services;
    const { uid, refused } = session;
    const write = nextWrite(store, uid, id, isMissing);
    const hash = write && syncHash(write.blob);
    if (refused.get(id) !== hash) refused.delete(id);
    if (!write || refused.has(id)) return true;
    noteWrite(store, uid, write);
    const { blob, updatedAt, replaces } = write;
    const answer = await this.answer(session, backend.write(uid, id, { blob, updatedAt }, replaces));
    noteAnswer(store, uid, write, answer);
    if (answer === "unsent") throw new Error("The cloud can't be reached");
    if (answer === "refused" && hash) refused.set(id, hash);
    if (answer === "outdated") return false;
    // What was on its way came first, as it was. Now what has been made since.
    return write.isAgain ? this.send(backend, session, id, false) : true;
  }

  /** The items that this device has as well, but with another content. */
  private differentIds(remote: Readonly<Record<string, StoredItem>>): string[] {
    const local = collectItems(this.services.store);
    return Object.keys(remote).filter((id) => id in local && local[id] !== remote[id]?.blob);
  }

  /** How to merge items. */
  private async loadForms(ids: readonly string[]): Promise<ItemForms> {
    const { loadForm } = this.services;
    return Object.fromEntries(
      await Promise.all(ids.map(async (id) => [id, await loadItemForm(id, loadForm)] as const)),
    );
  }

  private async answer<T>(session: Session, request: Promise<T>): Promise<T> {
    const answer = await answerWithin(request, longestWait, session.end.signal);
    this.follow();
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
    this.account = user;
    // An earlier version hasn't stored who is signed in.
    if (user && this.isEnabled() && !this.owner()) this.attempt((store) => storeOwner(store, user));
    this.follow();
  }

  /**
   * Signs this tab in and out as the device says, where other tabs have done so. What the cloud service has said last may
   * be old, or about somebody who hasn't said yet whose work this is.
   */
  private follow(): void {
    const owner = this.isEnabled() ? this.owner() : null;
    const { account, session } = this;
    if (owner) this.leaving?.end.abort();
    if (owner && account?.uid === owner.uid) {
      if (session?.uid !== owner.uid) this.enter(account);
    } else if (session) {
      this.leave();
      this.update({ status: "signed-out", name: null, lastSync: null });
    }
  }

  private enter({ uid, name }: SyncUser): void {
    const isSyncing = this.session?.uid === uid && this.record.status === "syncing";
    if (this.session?.uid !== uid) {
      this.leave();
      this.session = new Session(uid);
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

  /** From the first account on, for as long as the page lives. Without a session nothing is sent or asked. */
  private watch(): void {
    if (this.isWatching) return;
    this.isWatching = true;
    setInterval(() => {
      this.look();
      if (this.hasNews && !this.wouldDisturb()) void this.sync();
    }, lookInterval);
    setInterval(() => void this.sync(false), quickRunInterval);
    this.services.watchVisibility((isVisible) => {
      // A hidden page may never run again, so this can't wait for the run.
      if (!isVisible) this.lookAtLatest();
      void this.sync(isVisible || this.hasNews);
    });
  }

  private lookAtLatest(): void {
    this.attempt(() => this.services.flushWrites());
    this.look();
  }

  private look(): void {
    this.follow();
    const worker = this.worker();
    if (worker !== null) this.attempt((store) => noteChanges(store, worker, Date.now()));
  }

  /** Whose account counts what is made now; none before the first sign-in on this device. */
  private worker(): string | null {
    const owner = this.owner();
    return owner && (this.isEnabled() ? owner.uid : nobody);
  }

  private owner(): SyncUser | null {
    try {
      return readOwner(this.services.store);
    } catch {
      return null;
    }
  }

  private isEnabled(): boolean {
    try {
      return isEnabled(this.services.store);
    } catch {
      return false;
    }
  }

  private readText(name: string): string | null {
    try {
      return this.services.store.read(name);
    } catch {
      return null;
    }
  }

  /** Whether the storage has taken it. */
  private attempt(action: (store: TextStore) => void): boolean {
    try {
      action(this.services.store);
      return true;
    } catch {
      // Storage is full or forbidden: sync does what it can without it.
      return false;
    }
  }

  private update(change: Partial<SyncStatus>): void {
    this.record = { ...this.record, ...change };
    this.listeners.call(this.record);
  }
}
