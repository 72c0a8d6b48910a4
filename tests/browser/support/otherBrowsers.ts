/*
 * Starts an installed Firefox or WebKit browser in child processes and gives both the same small
 * interface, so a caller needn't know which one it drives. Each start function looks for its
 * programs first and returns undefined if one is missing; then it spawns them with a random local
 * port and asks until something there answers. A session has to be made before the first order.
 * Firefox takes its orders over a raw socket, where numbers match replies to commands, and WebKit
 * over HTTP, with the session's id in the path.
 */
import { type ChildProcess, spawn } from "node:child_process";
import { existsSync, readdirSync } from "node:fs";
import { mkdtemp, writeFile } from "node:fs/promises";
import { connect, type Socket } from "node:net";
import { delimiter, join } from "node:path";
import { setTimeout as pause } from "node:timers/promises";

/** A browser that Playwright can't drive as it is installed. Its own automation port takes the orders. */
export interface OtherBrowser {
  open(address: string): Promise<void>;
  /** Runs a function body in the page and returns what it returns. */
  run(script: string): Promise<unknown>;
  close(): void;
}

const programPath = (name: string): string | undefined =>
  (process.env.PATH ?? "")
    .split(delimiter)
    .map((folder) => join(folder, name))
    .find(existsSync);

/**
 * A rejected try counts like an undefined result, so a refused connection only leads to the next
 * one. The pauses alone add up to 120 × 250 ms, or 30 seconds, before this gives up.
 */
async function until<Result>(ask: () => Promise<Result | undefined>): Promise<Result> {
  for (let tries = 0; tries < 120; tries++) {
    const result = await ask().catch(() => undefined);
    if (result !== undefined) return result;
    await pause(250);
  }
  throw new Error("The browser didn't answer.");
}

const freePort = () => 20_000 + Math.floor(Math.random() * 20_000);

/** Firefox speaks lines of JSON with their length in front. */
class Marionette {
  private readonly socket: Socket;
  /**
   * Bytes that don't make a whole message yet. They stay bytes because the length in front counts
   * bytes and a part may end inside a character.
   */
  private received = Buffer.alloc(0);
  private readonly waiting = new Map<number, { done(value: unknown): void; fail(error: Error): void }>();
  private sent = 0;

  constructor(socket: Socket) {
    this.socket = socket;
    socket.on("data", (part) => this.take(part));
  }

  ask(command: string, parameters: object = {}): Promise<unknown> {
    const id = ++this.sent;
    const line = JSON.stringify([0, id, command, parameters]);
    this.socket.write(`${Buffer.byteLength(line)}:${line}`);
    // The callbacks are in the map before any reply can be handled, since the function given to a
    // promise runs at once.
    return new Promise((done, fail) => this.waiting.set(id, { done, fail }));
  }

  end(): void {
    this.socket.destroy();
  }

  private take(part: Buffer): void {
    this.received = Buffer.concat([this.received, part]);
    for (;;) {
      const colon = this.received.indexOf(":");
      // `13:[1,1,null,{}]` has its colon at 2, so its message ends before 2 + 1 + 13 = 16. With
      // fewer bytes than that, the rest is awaited; with more, the loop goes on to the next
      // message.
      const end = colon + 1 + Number(this.received.subarray(0, colon));
      if (colon < 0 || this.received.length < end) return;
      const message: unknown = JSON.parse(this.received.subarray(colon + 1, end).toString());
      this.received = this.received.subarray(end);
      // Firefox greets a new connection with an object, which answers no command.
      if (!Array.isArray(message)) continue;
      const [, id, error, result] = message;
      const asked = this.waiting.get(id);
      this.waiting.delete(id);
      if (error) asked?.fail(new Error(JSON.stringify(error)));
      else asked?.done(result);
    }
  }
}

const answered = (answer: unknown): unknown => (answer as { value?: unknown }).value;

export async function startFirefox(folder: string): Promise<OtherBrowser | undefined> {
  const program = programPath("firefox-esr") ?? programPath("firefox");
  if (!program) return undefined;
  const profile = await mkdtemp(join(folder, "firefox-"));
  const port = freePort();
  // Firefox reads this file when it starts, so the port must be in it before the program is
  // spawned.
  await writeFile(join(profile, "user.js"), `user_pref("marionette.port", ${port});\n`);
  const child = spawn(program, ["--headless", "--marionette", "--no-remote", "--profile", profile], {
    stdio: "ignore",
    env: { ...process.env, HOME: profile },
  });
  const socket = await until(
    () =>
      new Promise<Socket | undefined>((done) => {
        const line = connect(port, "127.0.0.1", () => done(line));
        // Without a listener, a refused connection would be thrown as an uncaught error. Once
        // connected, a later error calls `done` without effect.
        line.on("error", () => done(undefined));
      }),
  );
  const browser = new Marionette(socket);
  await browser.ask("WebDriver:NewSession", {});
  return {
    open: async (url) => void (await browser.ask("WebDriver:Navigate", { url })),
    run: async (script) => answered(await browser.ask("WebDriver:ExecuteScript", { script, args: [] })),
    close: () => {
      browser.end();
      child.kill();
    },
  };
}

/** WebKit's small browser, the nearest relative of Safari on Linux. It needs a screen, if only a pretended one. */
export async function startWebKit(folder: string): Promise<OtherBrowser | undefined> {
  const driver = programPath("WebKitWebDriver");
  const screen = programPath("Xvfb");
  const libraries = "/usr/lib";
  // The folder below `/usr/lib` differs between systems, so each is tried, with 4.1 before 4.0.
  const binary = existsSync(libraries)
    ? readdirSync(libraries)
        .flatMap((name) => ["4.1", "4.0"].map((v) => join(libraries, name, `webkit2gtk-${v}`, "MiniBrowser")))
        .find(existsSync)
    : undefined;
  if (!driver || !screen || !binary) return undefined;
  const port = freePort();
  const display = `:${port}`;
  const children: ChildProcess[] = [];
  const start = (program: string, words: string[], env: Record<string, string> = {}) =>
    children.push(spawn(program, words, { stdio: "ignore", env: { ...process.env, ...env } }));
  start(screen, [display, "-screen", "0", "1280x900x24", "-nolisten", "tcp"]);
  start(driver, [`--port=${port}`], {
    DISPLAY: display,
    HOME: await mkdtemp(join(folder, "webkit-")),
    GDK_BACKEND: "x11",
    LIBGL_ALWAYS_SOFTWARE: "1",
    // Containers have no sandbox to offer, and only the project's own page is opened.
    WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: "1",
  });
  const ask = async (path: string, body: object): Promise<unknown> => {
    const answer = await fetch(`http://127.0.0.1:${port}${path}`, {
      method: "POST",
      body: JSON.stringify(body),
      headers: { "content-type": "application/json" },
    });
    const text = await answer.text();
    if (!answer.ok) throw new Error(text);
    return answered(JSON.parse(text));
  };
  const options = { "webkitgtk:browserOptions": { binary, args: ["--automation"] } };
  // The driver may not be listening yet: `fetch` then rejects and `until` asks again.
  const session = await until(() => ask("/session", { capabilities: { alwaysMatch: options } }));
  const place = `/session/${(session as { sessionId: string }).sessionId}`;
  return {
    open: async (url) => void (await ask(`${place}/url`, { url })),
    run: (script) => ask(`${place}/execute/sync`, { script, args: [] }),
    close: () => {
      for (const child of children) child.kill();
    },
  };
}
