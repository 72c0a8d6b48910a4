import { platform } from "./platform.ts";

export type EventParameters = Readonly<Record<string, string | number | boolean>>;

declare global {
  /** The hosting page may provide it; without it nothing leaves the page. */
  var gtag: ((command: "event", name: string, parameters: EventParameters) => void) | undefined;
}

const optOutKey = "jyb_owner";
const longestMessage = 100;

const usedOnceKeys = new Set<string>();

function isLocalHost(host: string): boolean {
  return ["localhost", "127.0.0.1", "[::1]"].includes(host) || host.endsWith(".localhost");
}

/** Hands an event to the host's analytics. A once key lets the event through once a page load. */
export function track(name: string, parameters: EventParameters = {}, onceKey?: string): void {
  if (onceKey !== undefined) {
    if (usedOnceKeys.has(onceKey)) return;
    usedOnceKeys.add(onceKey);
  }
  try {
    if (typeof globalThis.gtag !== "function") return;
    if (isLocalHost(location.hostname) || localStorage.getItem(optOutKey)) return;
    globalThis.gtag("event", name, { ...parameters, platform });
  } catch {
    // The application never fails for its statistics.
  }
}

function trackError(context: "window" | "promise", readMessage: () => unknown): void {
  let message = "error";
  try {
    message = String(readMessage()).slice(0, longestMessage);
  } catch {
    // Anything can be thrown, also a value without a text.
  }
  track("js_error", { context, message });
}

/** Reports the start and, from now on, errors that nobody handled. */
export function installAnalytics(): void {
  track("app_open", {}, "app_open");
  window.addEventListener("error", (event) => trackError("window", () => event.message || "error"));
  window.addEventListener("unhandledrejection", ({ reason }) =>
    trackError("promise", () => reason?.message || (reason ?? "rejection")),
  );
}
