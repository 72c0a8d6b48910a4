import { useSyncExternalStore } from "react";
import type { MessageKey } from "../../locales/en.ts";
import { languages } from "../../locales/languages.ts";
import { startTexts } from "../../locales/startTexts.ts";

export type { MessageKey };
export { languages };

export type UiStringTable = Readonly<Record<string, string>>;
export type MessageParams = Readonly<Record<string, string | number>>;

const tableModules = import.meta.glob<UiStringTable>("../../locales/*.json", { import: "default" });

function tableLoader(code: string): (() => Promise<UiStringTable>) | undefined {
  if (code === "en") return async () => (await import("../../locales/en.ts")).english;
  return tableModules[`../../locales/${code}.json`];
}

const tables = new Map<string, UiStringTable>();
/** Until the whole table has come, English is what the calculator page starts with. */
let english: UiStringTable = startTexts;
const loading = new Map<string, Promise<void>>();
const listeners = new Set<() => void>();
let current = "en";
/** A table may arrive without a change of language, so components watch this and not the code. */
let version = 0;

function notify(): void {
  version += 1;
  for (const listener of [...listeners]) listener();
}

export function translate(key: MessageKey, params?: MessageParams): string {
  const table = tables.get(current) ?? english;
  const text = (Object.hasOwn(table, key) ? table[key] : undefined) ?? english[key] ?? key;
  if (!params) return text;
  return text.replace(/\{([A-Za-z0-9_]+)\}/g, (written, name: string) =>
    Object.hasOwn(params, name) ? String(params[name]) : written,
  );
}

export function hasMessage(key: string): key is MessageKey {
  return Object.hasOwn(english, key);
}

export function getLanguage(): string {
  return current;
}

/** Fetches a language's table once; never rejects, and a failed fetch is tried again the next time. */
export function loadLanguageTable(code: string): Promise<void> {
  if (tables.has(code)) return Promise.resolve();
  const inFlight = loading.get(code);
  if (inFlight) return inFlight;
  const load = tableLoader(code);
  if (!load) return Promise.resolve();
  const request = load()
    .then((table) => {
      tables.set(code, table);
      if (code === "en") english = table;
      // English fills the gaps of every other language.
      if (code === current || code === "en") notify();
    })
    .catch(() => {})
    .finally(() => loading.delete(code));
  loading.set(code, request);
  return request;
}

export function setLanguage(code: string): void {
  const language = languages.find((entry) => entry.code === code);
  current = language?.code ?? "en";
  if (typeof document !== "undefined") {
    document.documentElement.lang = current;
    document.documentElement.dir = language?.rtl ? "rtl" : "ltr";
  }
  // The rest of English waits until the first page is there.
  if (current !== "en") void loadLanguageTable(current);
  notify();
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** The current language; the component is drawn again when it changes or its table arrives. */
export function useLanguage(): string {
  const readVersion = () => version;
  useSyncExternalStore(subscribe, readVersion, readVersion);
  return current;
}

function browserLanguages(): readonly string[] {
  if (typeof navigator === "undefined") return [];
  return navigator.languages?.length ? navigator.languages : navigator.language ? [navigator.language] : [];
}

function languageOfTag(tag: string): string | undefined {
  const lower = tag.toLowerCase();
  if (/^zh-(tw|hk|mo|hant)/.test(lower)) return "zh-Hant";
  const base = lower.split("-")[0];
  return languages.find((entry) => entry.code === base)?.code;
}

export function detectLanguage(): string {
  for (const tag of browserLanguages()) {
    const code = languageOfTag(tag);
    if (code) return code;
  }
  return "en";
}

/** The browser's own locale tag for the interface language, so that numbers and dates follow the region. */
export function preferredLocale(tags: readonly unknown[] = browserLanguages()): string {
  const match = tags.find((tag) => typeof tag === "string" && tag !== "" && languageOfTag(tag) === current);
  return (match as string | undefined) ?? current;
}

// Unit tests have no page that would wait for the texts.
if (import.meta.env.SSR) await loadLanguageTable("en");
