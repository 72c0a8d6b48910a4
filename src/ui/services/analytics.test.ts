/*
 * Checks which events reach `gtag` and how unhandled errors are worded, with the browser's globals
 * replaced by stubs. `openPage` sets the host and the opt-out and returns the recorder. Used once
 * keys stay in the imported module from test to test, so each test needs keys of its own.
 */
import { afterEach, expect, test, vi } from "vitest";
import { installAnalytics, track } from "./analytics.ts";

afterEach(() => vi.unstubAllGlobals());

function openPage(hostname: string, optOut: string | null = null) {
  const sent = vi.fn();
  vi.stubGlobal("gtag", sent);
  vi.stubGlobal("location", { hostname });
  // Any text but an empty one opts out, even `"0"`.
  vi.stubGlobal("localStorage", { getItem: (key: string) => (key === "jyb_owner" ? optOut : null) });
  return sent;
}

test.each([
  ["calculator.example", null, true],
  ["calculator.example", "", true],
  ["calculator.example", "0", false],
  ["localhost", null, false],
  ["127.0.0.1", null, false],
  ["[::1]", null, false],
  ["preview.localhost", null, false],
])("on %s with the opt-out %j, an event is sent: %s", (host, optOut, isSent) => {
  const sent = openPage(host, optOut);
  // The caller's `platform` is overwritten, because the module spreads the parameters before it
  // adds its own.
  track("model_selected", { model: "ti84", platform: "mine" });
  expect(sent.mock.calls).toEqual(
    isSent ? [["event", "model_selected", { model: "ti84", platform: "web" }]] : [],
  );
});

test("a once key is used up even where nothing can be sent", () => {
  vi.stubGlobal("gtag", undefined);
  track("calc_used", {}, "first press in a test");
  const sent = openPage("calculator.example");
  track("calc_used", {}, "first press in a test");
  expect(sent).not.toHaveBeenCalled();
});

test("unhandled errors are reported with a short message", () => {
  const sent = openPage("calculator.example");
  const page = new EventTarget();
  vi.stubGlobal("window", page);
  installAnalytics();
  const report = (type: string, fields: object) => page.dispatchEvent(Object.assign(new Event(type), fields));
  report("error", { message: "x".repeat(150) });
  report("unhandledrejection", { reason: new Error("offline") });
  report("unhandledrejection", {});
  // A reason without a text must not raise the next error.
  report("unhandledrejection", { reason: Object.create(null) });
  const messages = sent.mock.calls
    .filter(([, name]) => name === "js_error")
    .map(([, , { message }]) => message);
  // The 150 characters are cut to 100. A missing reason becomes `rejection`; an object without a
  // prototype makes `String` throw, which leaves the default `error`.
  expect(messages).toEqual(["x".repeat(100), "offline", "rejection", "error"]);
});
