import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { loadEngine } from "../../../machines/loader.ts";
import { valueIn, withValue } from "../../../machines/testTexts.ts";
import { Cloud, Device } from "./testDevices.ts";
import { ada, ben, faultsAfter, pass, signIn } from "./testPeople.ts";

beforeEach(() => void vi.useFakeTimers({ now: 1_700_000_000_000 }));
afterEach(() => void vi.useRealTimers());

const engines = Object.fromEntries(
  await Promise.all(["ti84", "hp12c", "ba2"].map(async (id) => [id, await loadEngine(id)] as const)),
);

/** A new calculator of the real model. */
function load(model: string) {
  const { create, ...engine } = engines[model]!;
  return { ...engine, machine: create(), preview: false };
}

const goodLine = { isBadLine: false, hasGuests: true };
const badLine = { isBadLine: true, hasGuests: true };

test.each([
  { seed: 1, ...goodLine },
  { seed: 3, ...goodLine },
  { seed: 5, ...badLine },
  { seed: 7, ...badLine },
  { seed: 8, ...badLine },
])("whatever people do on their devices, nobody loses work or gets another's: %o", async (course) => {
  expect(await faultsAfter(load, course)).toEqual([]);
});

/** Two devices of one person that know each other's work. */
async function twoDevices(): Promise<[Device, Device]> {
  const cloud = new Cloud();
  const devices: [Device, Device] = [new Device(cloud, load), new Device(cloud, load)];
  for (const device of devices) await signIn(device);
  return devices;
}

const set = (device: Device, model: string, place: string, value: unknown) =>
  device.page.edit(model, (saved) => withValue(saved, place, value));

const read = ({ texts }: Device, model: string, place: string) =>
  valueIn(texts.get(`state:v1:${model}`) ?? "{}", place);

/** Both devices send what changed there, and get the other's. */
async function meet(...devices: readonly Device[]): Promise<void> {
  for (const device of [...devices, ...devices]) {
    device.page.show(true);
    await pass(10);
  }
}

test("cash flows that two devices have changed aren't mixed, and everything else of both stays", async () => {
  const [laptop, phone] = await twoDevices();
  set(laptop, "hp12c", "regs", withFlows(["-100", "60", "60"]));
  await meet(laptop, phone);
  set(laptop, "hp12c", "regs", withFlows(["-100", "70", "60"]));
  set(laptop, "hp12c", "begin", true);
  await pass(10);
  set(phone, "hp12c", "regs", withFlows(["-100", "80", "90"]));
  await meet(laptop, phone);
  for (const device of [laptop, phone]) {
    expect(read(device, "hp12c", "regs")).toEqual(withFlows(["-100", "80", "90"]));
    expect(read(device, "hp12c", "begin")).toBe(true);
  }
});

const withFlows = (flows: readonly string[]) => [...flows, ...new Array<string>(20 - flows.length).fill("0")];

test("a setting that another device or tab has changed back stays so with the next calculation", async () => {
  const [laptop, phone] = await twoDevices();
  set(laptop, "ti84", "mode.angle", "DEG");
  await meet(laptop, phone);
  set(phone, "ti84", "mode.angle", "RAD");
  await meet(phone, laptop);
  set(laptop, "ti84", "env.vars.A", { k: "r", v: "5" });
  await meet(laptop, phone);
  for (const device of [laptop, phone]) expect(read(device, "ti84", "mode.angle")).toBe("RAD");

  const [tab] = [laptop.page];
  tab.edit("ti84", (saved) => withValue(saved, "mode.angle", "DEG"));
  await pass(1);
  laptop.openTab();
  set(laptop, "ti84", "mode.angle", "RAD");
  await pass(1);
  tab.edit("ti84", (saved) => withValue(saved, "env.vars.A", { k: "r", v: "6" }));
  await pass(1);
  expect(read(laptop, "ti84", "mode.angle")).toBe("RAD");
});

test("work that somebody adds to their account replaces nothing there, and stays its owner's too", async () => {
  const [laptop, phone] = await twoDevices();
  for (const [place, value] of [
    ["programs.P", "Disp 1"],
    ["programs.Q", "Disp 1"],
    ["mode.fix", 4],
  ] as const)
    set(laptop, "ti84", place, value);
  await pass(61);
  await laptop.page.sync.signOut();
  set(laptop, "ti84", "programs.R", "Disp 1");
  await pass(1);

  phone.user = ben;
  await phone.page.sync.signOut();
  await signIn(phone);
  set(phone, "ti84", "programs.P", "Disp 2");
  await pass(61);

  laptop.user = ben;
  await signIn(laptop, true);
  await meet(phone, laptop);
  const [one, two] = ["Disp 1", "Disp 2"];
  for (const device of [laptop, phone]) {
    expect(read(device, "ti84", "programs")).toEqual({ P: two, Q: one, R: one });
    expect(read(device, "ti84", "mode.fix")).toBe("float");
  }

  laptop.user = ada;
  await laptop.page.sync.signOut();
  await signIn(laptop);
  expect(read(laptop, "ti84", "programs")).toEqual({ P: one, Q: one, R: one });
});
