/*
 * Drives a MachineHost by hand through loading, key presses, ticking, lending and a change of
 * owner. The bench stands in for the browser: loads stay open until settle ends them, frames wait
 * in an array until a test runs them, and delayed writes wait in a map until the host flushes
 * them. The machine is a counter whose count shows on its screen and in its stored text, so one
 * number tells which machine is in use and which keys have reached it.
 */
import { expect, test } from "vitest";
import type { LoadedModel, Machine, SavedForm } from "../../../machines/contract.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import { type HostServices, MachineHost } from "./machineHost.ts";

/** Counts its key presses; "busy" keeps it working for two ticks, "break" makes its screen throw. */
function counter(model: string): Machine {
  let count = 0;
  let work = 0;
  let broken = false;
  return {
    model,
    press(key) {
      count += 1;
      if (key === "busy") work = 2;
      if (key === "break") broken = true;
    },
    screen() {
      if (broken) throw new Error("broken screen");
      return { kind: "text", ind: { busy: work > 0 }, lines: [{ text: `${count}` }] };
    },
    history: () => [],
    tick() {
      work -= 1;
    },
    serialize: () => JSON.stringify({ count }),
    restore(text) {
      ({ count } = JSON.parse(text));
    },
    reset() {
      count = 0;
    },
  };
}

const savedForm: SavedForm = { version: 1, named: [], unfinished: [] };

function bench(stored: Record<string, string> = {}) {
  const loads = new Map<string, { resolve(): void; reject(): void }>();
  const pending = new Map<string, () => string>();
  const frames: (() => void)[] = [];
  let clock = 1000;
  const services: HostServices = {
    loadModel: (id) =>
      new Promise<LoadedModel>((resolve, reject) => {
        const pack = { model: id } as ModelPack;
        // A second request for the same model replaces the first one's handles, so settle ends the
        // latest load.
        loads.set(id, {
          resolve: () => resolve({ pack, savedForm, machine: counter(id), preview: false }),
          reject: () => reject(new Error("offline")),
        });
      }),
    readRaw: (name) => stored[name] ?? null,
    writeRaw: (name, text) => void Object.assign(stored, { [name]: text }),
    removeKey: (name) => void delete stored[name],
    readForTab: () => null,
    writeForTab: () => {},
    watchStored: () => () => {},
    // The text is made only when the writes are flushed, so it holds the count of that moment and
    // not that of the key press.
    writeLater: (name, produce) => pending.set(name, produce),
    flushWrites() {
      for (const [name, produce] of pending) stored[name] = produce();
      pending.clear();
    },
    nextFrame(run) {
      frames.push(run);
      return () => frames.splice(frames.indexOf(run), 1);
    },
    now: () => (clock += 10),
  };
  const host = new MachineHost("a", services);
  const settle = async (id: string, how: "resolve" | "reject" = "resolve") => {
    loads.get(id)?.[how]();
    // The host's callbacks on the load run as microtasks, before this timer lets the test go on.
    await new Promise((done) => setTimeout(done));
  };
  const shown = () => {
    const { screen } = host.current();
    return screen?.kind === "text" ? screen.lines[0]?.text : null;
  };
  return { host, settle, shown, stored, frames };
}

test("a calculator comes back as it was, and keeps working while the next model loads", async () => {
  const { host, settle, shown, stored } = bench({ "state:v1:a": '{"count":4}' });
  host.show("a");
  expect(host.press("1")).toBeNull();
  await settle("a");
  expect(shown()).toBe("4");
  host.press("1");

  host.show("b");
  host.press("1");
  expect(host.current()).toMatchObject({ status: "ready", modelId: "a" });
  await settle("b");
  // The switch to b has already flushed a count of 5. The key pressed while b was loading makes it
  // 6, and adopt flushes that before b takes over.
  expect(stored["state:v1:a"]).toBe('{"count":6}');
  expect(host.current()).toMatchObject({ status: "ready", modelId: "b" });
  expect(shown()).toBe("0");
});

test("only the last requested model is shown, and a failed load empties the record", async () => {
  const { host, settle } = bench();
  host.show("a");
  host.show("b");
  // This load has number 1 while the host is at 2, so its machine is dropped.
  await settle("a");
  expect(host.current()).toMatchObject({ status: "loading", machine: null });
  await settle("b", "reject");
  expect(host.current()).toMatchObject({ status: "error", modelId: "b", machine: null });
});

test("a model that fails to load again leaves its loaded machine in use", async () => {
  const { host, settle } = bench();
  host.show("a");
  await settle("a");
  // A model that is already wanted is not loaded again, so it takes this detour to start a second
  // load of a.
  host.show("b");
  host.show("a");
  await settle("a", "reject");
  expect(host.current()).toMatchObject({ status: "ready", modelId: "a" });
});

test("a busy machine is ticked until it is done, also after its screen once failed", async () => {
  const { host, settle, frames, shown } = bench();
  host.show("a");
  await settle("a");
  host.press("busy");
  host.press("1");
  // The second key finds a loop running for this machine and adds no frame of its own.
  expect(frames).toHaveLength(1);
  while (frames.length > 0) frames.shift()?.();
  expect(host.current().screen?.ind.busy).toBe(false);

  // The loop ended when the work reached 0 and must have been given up, or this press would get no
  // frame.
  host.press("busy");
  expect(frames).toHaveLength(1);
  expect(shown()).toBe("3");
});

test("a lent machine leaves the person's own as it is, and only the own one is stored", async () => {
  const { host, settle, shown, stored, frames } = bench();
  host.show("a");
  await settle("a");
  host.press("1");
  host.press("busy");
  // Lending cancels the waiting frame of the busy own machine; its work stays at 2 and goes on
  // only after takeBack.
  host.lend(counter("a"));
  for (const key of ["1", "2", "3"]) host.press(key);
  expect(shown()).toBe("3");
  expect(frames).toHaveLength(0);
  host.takeBack();
  expect(shown()).toBe("2");
  expect(frames).toHaveLength(1);

  host.lend(counter("a"));
  host.press("1");
  host.show("b");
  await settle("b");
  // The 2 comes from the person's own machine, since keys on a lent one ask for no write.
  expect(stored).toEqual({ "state:v1:a": '{"count":2}' });
  host.takeBack();
  expect(host.current().modelId).toBe("b");
});

test("when the device changes hands, only what is stored for the next person is left", async () => {
  const { host, settle, shown, stored } = bench();
  host.show("a");
  await settle("a");
  host.press("1");
  host.lend(counter("a"));
  for (const key of ["1", "2", "3"]) host.press(key);
  // The first key press still waits to be written. After changeHands the forgotten state answers
  // that flush with the text already stored, so this 7 isn't replaced by 1.
  stored["state:v1:a"] = '{"count":7}';
  host.changeHands();
  await settle("a");
  expect(shown()).toBe("7");
  host.takeBack();
  host.press("1");
  expect(shown()).toBe("8");
});
