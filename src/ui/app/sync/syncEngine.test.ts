import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Cloud, type Delivery, Device } from "./testDevices.ts";

beforeEach(() => void vi.useFakeTimers({ now: 1_700_000_000_000 }));
afterEach(() => void vi.useRealTimers());

const ti84 = "state:v1:ti84";
const hp12c = "state:v1:hp12c";
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

/** Signs in on new devices of one person. */
async function signedInDevices(cloud: Cloud, count: number): Promise<Device[]> {
  const devices = Array.from({ length: count }, () => new Device(cloud));
  for (const device of devices) {
    const signedIn = device.signIn();
    await pass(1);
    expect(await signedIn).toMatchObject({ ok: true });
  }
  return devices;
}

test("a calculator and the settings follow a person to another device", async () => {
  const cloud = new Cloud();
  const [laptop] = await signedInDevices(cloud, 1);
  laptop!.page.change(ti84, "42");
  laptop!.texts.set("skin", '"ocean"');
  await pass(1);
  laptop!.page.show(true);
  await pass(1);
  expect(laptop!.reloads).toBe(0);

  const phone = new Device(cloud);
  phone.texts.set(ti84, "untouched");
  phone.texts.set("lang", '"de"');
  void phone.signIn();
  await pass(5);
  expect(phone.texts.get(ti84)).toBe("42");
  expect([phone.texts.get("skin"), phone.texts.get("lang")]).toEqual(['"ocean"', '"de"']);
  expect(phone.reloads).toBe(1);
});

test("work that goes on during a run stays, and reaches the other device", async () => {
  const cloud = new Cloud();
  const [laptop, phone] = await signedInDevices(cloud, 2);
  phone!.page.change(ti84, "phone");
  await pass(61);
  phone!.page.show(true);
  await pass(1);
  cloud.deliver = () => ({ arrives: 10, answers: 2000 });
  laptop!.page.change(hp12c, "laptop");
  laptop!.page.show(true);
  await pass(3);
  laptop!.page.change(ti84, "newer");
  await pass(10);
  expect(laptop!.texts.get(ti84)).toBe("newer");
  laptop!.page.show(true);
  await pass(10);
  phone!.page.show(true);
  await pass(10);
  expect([phone!.texts.get(ti84), phone!.texts.get(hp12c)]).toEqual(["newer", "laptop"]);
});

test.each(["no JSON", "null", '{"skin":5,"onboarded":"true"}'])(
  "settings that can't be used change nothing and don't reload the page: %s",
  async (blob) => {
    const cloud = new Cloud();
    cloud.items("ada").set("settings", { blob, updatedAt: Date.now() });
    const laptop = new Device(cloud);
    laptop.texts.set("skin", '"mint"');
    void laptop.signIn();
    await pass(5);
    expect([laptop.texts.get("skin"), laptop.texts.get("onboarded")]).toEqual(['"mint"', undefined]);
    expect(laptop.reloads).toBe(0);
  },
);

test("signing out stops a run where it is", async () => {
  const cloud = new Cloud();
  const [laptop, phone] = await signedInDevices(cloud, 2);
  phone!.page.change(ti84, "phone");
  await pass(1);
  phone!.page.show(true);
  await pass(1);
  laptop!.page.show(true);
  await pass(0.01);
  expect(laptop!.page.sync.status().status).toBe("syncing");
  void laptop!.page.sync.signOut();
  await pass(100);
  expect(laptop!.texts.get(ti84)).toBeUndefined();
  expect(laptop!.page.sync.status()).toMatchObject({ status: "signed-out", error: null, lastSync: null });

  laptop!.user = { uid: "ben", name: "Ben" };
  void laptop!.signIn();
  await pass(5);
  expect(laptop!.texts.get(ti84)).toBeUndefined();
});

test("requests share one run, and an answer that never comes doesn't block the next", async () => {
  const cloud = new Cloud();
  const [laptop] = await signedInDevices(cloud, 1);
  let requests = 0;
  cloud.deliver = () => {
    requests += 1;
    return { arrives: 10, answers: null };
  };
  for (let i = 0; i < 5; i++) void laptop!.page.sync.sync(i > 1);
  await pass(70);
  expect(requests).toBe(1);
  expect(laptop!.page.sync.status()).toMatchObject({ status: "signed-in", error: "error" });
  cloud.deliver = () => ({ arrives: 10, answers: 10 });
  void laptop!.page.sync.sync();
  await pass(1);
  expect(laptop!.page.sync.status().error).toBeNull();
});

test("people under 13 and people who haven't said aren't signed in", async () => {
  const { page } = new Device(new Cloud());
  expect(await page.sync.signIn("apple")).toEqual({ ok: false, reason: "age" });
  page.sync.storeAge("under13");
  expect(await page.sync.signIn("apple")).toEqual({ ok: false, reason: "age" });
  expect(page.sync.status().status).toBe("signed-out");
});

/** Numbers from 0 to 1 that are the same in every run of the test. */
function seededRandom(seed: number): () => number {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}

test.each([3, 13, 20, 23, 33, 36, 39])(
  "the newest work survives lost and late answers, killed pages and another device (order %i)",
  async (seed) => {
    const random = seededRandom(seed);
    const chance = (share: number) => random() < share;
    const cloud = new Cloud();
    const devices = await signedInDevices(cloud, 2);
    // Only one device has this setting, so that a pull leaves neither side's settings.
    devices[0]!.texts.set("lang", '"de"');
    const badNetwork = (): Delivery => ({
      arrives: chance(0.15) ? null : random() * (chance(0.2) ? 200_000 : 3000),
      answers: chance(0.2) ? null : random() * 3000,
    });
    const goodNetwork = cloud.deliver;
    cloud.deliver = badNetwork;

    const newest = new Map<string, string>();
    for (let step = 0; step < 60; step++) {
      const device = devices[chance(0.5) ? 0 : 1]!;
      const action = random();
      if (action < 0.5) {
        const name = chance(0.5) ? ti84 : chance(0.5) ? hp12c : "skin";
        device.page.change(name, `${device === devices[0] ? "laptop" : "phone"} ${step}`);
        // One person works on one device at a time.
        await pass(6);
        const text = device.texts.get(name);
        if (text?.endsWith(` ${step}`)) newest.set(name, text);
      } else if (action < 0.75) device.page.show(chance(0.7));
      else if (action < 0.85) device.open();
      else {
        device.writesLeft = Math.floor(random() * 6);
        device.page.show(true);
      }
      await pass(random() * (chance(0.1) ? 300 : 10));
      if (!device.page.isAlive) device.open();
      device.writesLeft = Number.POSITIVE_INFINITY;
    }

    cloud.deliver = goodNetwork;
    await pass(300);
    for (const device of [...devices, ...devices, ...devices]) {
      device.open();
      await pass(10);
    }
    for (const device of devices)
      expect([...newest.keys()].map((name) => device.texts.get(name))).toEqual([...newest.values()]);
    const { writes } = cloud;
    for (const device of devices) device.page.show(true);
    await pass(70);
    expect(cloud.writes, "devices that agree send nothing").toBe(writes);
  },
);
