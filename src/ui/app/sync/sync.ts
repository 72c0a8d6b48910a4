import { useSyncExternalStore } from "react";
import type { SavedForm } from "../../../machines/contract.ts";
import { hasEngine, loadEngine } from "../../../machines/loader.ts";
import { stateKey } from "../../../packs/registry.ts";
import { isAndroid } from "../../services/platform.ts";
import {
  flushWrites,
  forgetUnstored,
  ownerName,
  readRaw,
  storagePrefix,
  storedElsewhere,
  watchStored,
} from "../../services/storage.ts";
import type { ItemForm, TextStore } from "./localItems.ts";
import type { SignInResult, SyncBackend, SyncProvider } from "./syncBackend.ts";
import { readSyncConfig } from "./syncConfig.ts";
import { type SyncAge, SyncEngine, type SyncStatus } from "./syncEngine.ts";
import { isInUse, watchTouches } from "./touches.ts";

const config = readSyncConfig(import.meta.env.VITE_SYNC_CONFIG);

/** A moment later, as from another tab: what had no room together has been taken back by then. */
const tellPage = (name: string) => queueMicrotask(() => storedElsewhere(name));

/**
 * Reads and writes past the deferred writes, so that every text arrives on other devices exactly as stored. The page
 * takes over what is written here as it does another tab's work.
 */
const store: TextStore = {
  names: () =>
    Object.keys(localStorage)
      .filter((key) => key.startsWith(storagePrefix))
      .map((key) => key.slice(storagePrefix.length)),
  read: (name) => localStorage.getItem(storagePrefix + name),
  write: (name, text) => {
    localStorage.setItem(storagePrefix + name, text);
    tellPage(name);
  },
  remove: (name) => {
    localStorage.removeItem(storagePrefix + name);
    tellPage(name);
  },
};

let loadingBackend: Promise<SyncBackend> | null = null;

async function loadConfiguredBackend(): Promise<SyncBackend> {
  // Asked of the build itself, so that an application without a cloud service doesn't even contain its client.
  if (!import.meta.env.VITE_SYNC_CONFIG || !config) throw new Error("No cloud service is configured");
  const backend: SyncBackend = await import("./firebaseBackend.ts");
  backend.init(config);
  return backend;
}

/** Loads the cloud service's client once; after a failure the next call tries again. */
export function loadSyncBackend(): Promise<SyncBackend> {
  loadingBackend ??= loadConfiguredBackend().catch((error) => {
    loadingBackend = null;
    throw error;
  });
  return loadingBackend;
}

function watchVisibility(listener: (isVisible: boolean) => void): void {
  const options = { capture: true, passive: true };
  document.addEventListener(
    "visibilitychange",
    () => listener(document.visibilityState === "visible"),
    options,
  );
  window.addEventListener("pagehide", () => listener(false), options);
  watchTouches();
}

/** Work on a model whose engine only newer versions of the application have: it stays as it is. */
const unknownForm: SavedForm = { version: -1, named: [], unfinished: [] };

async function loadForm(modelId: string): Promise<ItemForm> {
  if (!hasEngine(modelId)) return { form: unknownForm, fresh: "{}" };
  const { savedForm, create } = await loadEngine(modelId);
  return { form: savedForm, fresh: create().serialize() };
}

/** The calculator page says whether its calculator is running a program. */
let isBusy = () => false;

const engine = new SyncEngine({
  isConfigured: config !== null,
  store,
  flushWrites,
  loadBackend: loadSyncBackend,
  loadForm,
  isInUse,
  isBusy: () => isBusy(),
  watchVisibility,
});

export function syncConfigured(): boolean {
  return config !== null;
}

/** Whether the settings offer sync. */
export function syncVisible(): boolean {
  return syncConfigured() && !isAndroid;
}

export function getSyncStatus(): SyncStatus {
  return engine.status();
}

export function subscribeSync(listener: (status: SyncStatus) => void): () => void {
  return engine.subscribe(listener);
}

export function useSyncStatus(): SyncStatus {
  return useSyncExternalStore(subscribeSync, getSyncStatus, getSyncStatus);
}

export function getSyncAge(): SyncAge {
  return engine.readAge();
}

export function setSyncAge(age: SyncAge): void {
  engine.storeAge(age);
}

/** A full run for somebody who waits for it, or a quick one that only sends what changed here. */
export function runSync(full = true): Promise<void> {
  return full ? engine.syncNow() : engine.sync(false);
}

export function signInSync(provider: SyncProvider): Promise<SignInResult> {
  return engine.signIn(provider);
}

/** The answer to the status's `asksAbout`. */
export function answerSyncQuestion(adds: boolean): void {
  engine.answerAbout(adds);
}

export function signOutSync(): Promise<void> {
  return engine.signOut();
}

function watchOwner(changeHands: () => void): () => void {
  let owner = readRaw(ownerName);
  return watchStored(ownerName, () => {
    const last = owner;
    owner = readRaw(ownerName);
    // Whoever is the first to sign in has made all that is here.
    if (last === null || last === owner) return;
    forgetUnstored(stateKey(""));
    changeHands();
  });
}

let stopWatchingOwner = () => {};

/** For the calculator page when it appears. The calculator starts anew when the device changes hands. */
export function startSyncIfEnabled(isCalculatorBusy: () => boolean, changeHands: () => void): void {
  isBusy = isCalculatorBusy;
  stopWatchingOwner();
  stopWatchingOwner = watchOwner(changeHands);
  void engine.startIfEnabled();
}
