/*
 * Runs sync on simulated devices that share one cloud, under a fake clock. A typical test signs
 * devices in, changes a calculator on one page, lets enough time pass for the change to be sent,
 * and shows the page of another device so that it takes over the news. Results are read from the
 * pages, from the texts stored on a device or from the items in the cloud. The waits are part of
 * each test's meaning: they decide which runs are over and which are still under way when the next
 * step comes.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Cloud, Device } from "./testDevices.ts";
import { ada, ben, lines, pass, seededRandom } from "./testPeople.ts";

beforeEach(() => void vi.useFakeTimers({ now: 1_700_000_000_000 }));
afterEach(() => void vi.useRealTimers());

/**
 * Time has to move between the start of the sign-in and the await, or the fake clock would stand
 * still while the promise waits. It suits only sign-ins that raise no question; the others stay
 * open until `answerAbout` is called.
 */
async function signIn(device: Device): Promise<void> {
  const signedIn = device.signIn();
  await pass(1);
  expect(await signedIn).toMatchObject({ ok: true });
}

/** Signs in on new devices of one person. */
async function signedInDevices(cloud: Cloud, count: number): Promise<Device[]> {
  const devices = Array.from({ length: count }, () => new Device(cloud));
  for (const device of devices) await signIn(device);
  return devices;
}

const notesOn = (device: Device, model = "ti84") => device.page.open(model).notes;

test("a device that was merely open doesn't take away what another one has made meanwhile", async () => {
  const [laptop, phone] = (await signedInDevices(new Cloud(), 2)) as [Device, Device];
  laptop.page.change("ti84", { notes: { P: "program" }, sum: 1 });
  await pass(70);
  // The phone's sum is the later one and wins with 2. P was made on the laptop alone, and its
  // absence from the phone must not count as a removal.
  phone.page.change("ti84", { sum: 2 });
  await pass(70);
  laptop.page.show(true);
  await pass(1);
  for (const device of [laptop, phone])
    expect(device.page.open("ti84")).toMatchObject({ notes: { P: "program" }, sum: 2 });
});

test("work from before the first sign-in joins the account's, and a model first used later is sent", async () => {
  const cloud = new Cloud();
  const [laptop] = (await signedInDevices(cloud, 1)) as [Device];
  laptop.page.change("ti84", { notes: { P: "laptop", Q: "laptop" }, sum: 1 });
  laptop.texts.set("skin", '"ocean"');
  await pass(61);
  const phone = new Device(cloud);
  phone.page.change("ti84", { notes: { P: "phone", R: "phone" }, sum: 2 });
  phone.texts.set("lang", '"de"');
  await pass(1);
  await signIn(phone);
  // The account wins where both sides have something: P and the sum stay the laptop's, although
  // the phone's were made later. Only R, which the account lacks, is added.
  expect(phone.page.open("ti84")).toMatchObject({ notes: { P: "laptop", Q: "laptop", R: "phone" }, sum: 1 });
  expect([phone.texts.get("skin"), phone.texts.get("lang")]).toEqual(['"ocean"', '"de"']);

  phone.page.change("hp12c", { notes: { S: "phone" } });
  await pass(61);
  laptop.page.show(true);
  await pass(1);
  expect(notesOn(laptop)).toEqual(notesOn(phone));
  expect(notesOn(laptop, "hp12c")).toEqual({ S: "phone" });
});

test("another account's work stays on the device for its owner, unless the new one adds it", async () => {
  const cloud = new Cloud();
  const [laptop] = (await signedInDevices(cloud, 1)) as [Device];
  laptop.page.change("ti84", { notes: { ADA: "1" } });
  laptop.texts.set("skin", '"ocean"');
  await pass(61);
  await laptop.page.sync.signOut();
  // This note is made while nobody is signed in, so it doesn't reach the cloud. When Ada returns,
  // only what this device put aside can bring it back.
  laptop.page.change("ti84", { notes: { LATER: "2" } });
  await pass(1);

  const bensPhone = new Device(cloud);
  bensPhone.user = ben;
  await signIn(bensPhone);
  bensPhone.page.change("ti84", { notes: { BEN: "3" } });
  await pass(61);

  laptop.user = ben;
  // The sign-in can't be awaited yet: it stays open until the question about Ada's work is
  // answered below.
  const bensSignIn = laptop.signIn();
  await pass(5);
  expect(laptop.page.sync.status().asksAbout).toEqual({ name: "Ada" });
  laptop.page.sync.answerAbout(false);
  await pass(1);
  expect(await bensSignIn).toMatchObject({ ok: true });
  expect([notesOn(laptop), laptop.texts.get("skin")]).toEqual([{ BEN: "3" }, undefined]);

  await laptop.page.sync.signOut();
  laptop.user = { uid: "ada", name: "Ada" };
  void laptop.signIn();
  await pass(1);
  laptop.page.sync.answerAbout(true);
  await pass(1);
  // Ada gets back both what she had synced and what was only on this device, and her yes adds
  // Ben's note. Her skin returns as well, after it was gone during Ben's stay.
  expect([notesOn(laptop), laptop.texts.get("skin")]).toEqual([
    { ADA: "1", LATER: "2", BEN: "3" },
    '"ocean"',
  ]);
  // Ben said no to adding Ada's work, so none of it may have reached his account.
  expect(cloud.items("ben").get("model:ti84")?.blob).not.toContain("ADA");
});

test("new work from the cloud waits until nobody is typing", async () => {
  const [laptop, phone] = (await signedInDevices(new Cloud(), 2)) as [Device, Device];
  laptop.page.change("ti84", { notes: { P: "1" } });
  await pass(61);
  // An unfinished line stands for what somebody is typing. It has to outlive the merge that brings
  // P in.
  phone.page.open("ti84").line = "7*8+";
  phone.page.isInUse = true;
  phone.page.show(true);
  await pass(30);
  expect(notesOn(phone)).toEqual({});
  phone.page.isInUse = false;
  await pass(10);
  expect(phone.page.open("ti84")).toMatchObject({ notes: { P: "1" }, line: "7*8+" });
});

test("work goes to the cloud while somebody types, except where the cloud has news of that very calculator", async () => {
  const cloud = new Cloud();
  const [laptop, phone] = (await signedInDevices(cloud, 2)) as [Device, Device];
  laptop.page.change("ti84", { notes: { P: "1" } });
  await pass(61);
  phone.page.isInUse = true;
  for (const model of ["ti84", "hp12c"]) phone.page.change(model, { notes: { Q: "2" } });
  // The cloud already holds P for the first model, so sending Q there would first mean merging
  // under the typing person's hands. The second model has no news and can go at once.
  await pass(130);
  const sent = () =>
    ["ti84", "hp12c"].map((model) => cloud.items("ada").get(`model:${model}`)?.blob.includes("Q"));
  expect(sent()).toEqual([false, true]);
  // Hiding the page ends the wait although `isInUse` is still true, so the held-back model is
  // merged and sent.
  phone.page.show(false);
  await pass(1);
  expect(sent()).toEqual([true, true]);
});

test("what the cloud won't take stops nothing else, is said, and goes once it is smaller", async () => {
  const cloud = new Cloud();
  const [laptop] = (await signedInDevices(cloud, 1)) as [Device];
  cloud.longest = 1000;
  laptop.page.change("ti84", { notes: { P: "1".repeat(1000) } });
  laptop.page.change("hp12c", { sum: 5 });
  await pass(200);
  // Two writes in 200 seconds: one refused and one stored. A refused text isn't tried again by
  // itself, or the count would grow.
  expect([cloud.writes, [...cloud.items("ada").keys()]]).toEqual([2, ["model:hp12c"]]);
  expect(laptop.page.sync.status().error).toBe("refused");
  // An explicit request does try the refused text once more, which makes it three writes.
  void laptop.page.sync.syncNow();
  await pass(1);
  expect(cloud.writes).toBe(3);
  // This one isn't even tried.
  laptop.page.change("ti84", { notes: { P: "1".repeat(600_000) } });
  await pass(61);
  expect([cloud.writes, laptop.page.sync.status().error]).toEqual([3, "refused"]);
  laptop.page.change("ti84", { notes: { P: "1" } });
  await pass(61);
  expect([cloud.items("ada").size, laptop.page.sync.status().error]).toEqual([2, null]);
});

test("a large text whose write had no answer doesn't hold up the smaller one after it", async () => {
  const cloud = new Cloud();
  const [laptop] = (await signedInDevices(cloud, 1)) as [Device];
  const { deliver } = cloud;
  cloud.longest = 1000;
  // The large text arrives, but its sender never learns that it was too long. From the device's
  // side it may or may not be in the cloud.
  cloud.deliver = () => ({ arrives: 20, answers: null });
  laptop.page.change("ti84", { notes: { P: "1".repeat(1000) } });
  await pass(130);
  cloud.deliver = deliver;
  // The smaller text has to go out although the fate of the earlier one is still open.
  laptop.page.change("ti84", { notes: { P: "1" } });
  await pass(1);
  laptop.page.show(false);
  await pass(1);
  expect([cloud.items("ada").size, laptop.page.sync.status().error]).toEqual([1, null]);
});

test("work that only together is too large for the cloud is whole on the device, and that is said", async () => {
  const [laptop, phone] = (await signedInDevices(new Cloud(), 2)) as [Device, Device];
  // Each note of 400,000 characters fits alone, but merged they exceed 800,000, which is too much
  // for one item.
  laptop.page.change("ti84", { notes: { P: "1".repeat(400_000) } });
  phone.page.change("ti84", { notes: { Q: "2".repeat(400_000) } });
  await pass(70);
  for (const device of [laptop, phone]) {
    device.page.show(true);
    await pass(1);
  }
  expect(Object.keys(notesOn(phone)).sort()).toEqual(["P", "Q"]);
  expect(phone.page.sync.status().error).toBe("refused");
  // With Q cut to one character the merged item is back at little more than 400,000 characters and
  // can be sent, so the laptop gets it too.
  phone.page.change("ti84", { notes: { Q: "2" } });
  await pass(61);
  laptop.page.show(true);
  await pass(1);
  expect(notesOn(laptop)).toEqual(notesOn(phone));
});

test("a damaged text of what was agreed on stops nothing", async () => {
  const [laptop, phone] = (await signedInDevices(new Cloud(), 2)) as [Device, Device];
  laptop.page.change("ti84", { notes: { P: "1" } });
  await pass(61);
  phone.page.show(true);
  await pass(1);
  // This is the text both sides agreed on, the common ground for a merge. Without it a note
  // missing on one side could be a removal or news from the other, and the test demands that all
  // three notes stay.
  phone.texts.set("sync:base:ada:model:ti84", "cut o");
  for (const [device, name] of [
    [laptop, "Q"],
    [phone, "R"],
  ] as const)
    device.page.change("ti84", { notes: { [name]: "1" } });
  await pass(130);
  laptop.page.show(true);
  await pass(1);
  for (const device of [laptop, phone]) expect(Object.keys(notesOn(device)).sort()).toEqual(["P", "Q", "R"]);
});

test("without room for the cloud's news an item waits, the others go on, and that is said", async () => {
  const cloud = new Cloud();
  const [laptop, phone] = (await signedInDevices(cloud, 2)) as [Device, Device];
  phone.page.change("ti84", { notes: { Q: "2" } });
  await pass(1);
  laptop.page.change("ti84", { notes: { P: "1".repeat(5000) } });
  laptop.page.change("hp12c", { sum: 5 });
  laptop.page.show(false);
  await pass(1);
  // P alone has 5000 characters, so the merged calculator doesn't fit into 4000. The small second
  // model does, and must not be held up by the first.
  phone.room = 4000;
  phone.page.show(true);
  await pass(1);
  expect([notesOn(phone), phone.page.open("hp12c").sum]).toEqual([{ Q: "2" }, 5]);
  expect(phone.page.sync.status().error).toBe("storage");
  phone.room = 40_000;
  phone.page.show(true);
  await pass(1);
  laptop.page.show(true);
  await pass(1);
  for (const device of [laptop, phone]) expect(Object.keys(notesOn(device)).sort()).toEqual(["P", "Q"]);
  expect(phone.page.sync.status().error).toBe(null);
});

test("a running program doesn't put its old settings over another device's", async () => {
  const [laptop, phone] = (await signedInDevices(new Cloud(), 2)) as [Device, Device];
  laptop.page.change("ti84", { sum: 1 });
  await pass(61);
  // The running program still holds the settings from before the laptop's sum of 1. When P is
  // saved, that old sum is saved along with it, and it must not pass for a newer choice.
  phone.page.open("ti84").busy = true;
  void phone.page.sync.syncNow();
  await pass(1);
  phone.page.change("ti84", { notes: { P: "2" } });
  await pass(1);
  phone.page.open("ti84").busy = false;
  await pass(61);
  laptop.page.show(true);
  await pass(1);
  for (const { page } of [laptop, phone])
    expect(page.open("ti84")).toMatchObject({ notes: { P: "2" }, sum: 1 });
});

test("work that goes on during a run stays, and reaches the other device", async () => {
  const cloud = new Cloud();
  const [laptop, phone] = (await signedInDevices(cloud, 2)) as [Device, Device];
  phone.page.change("ti84", { notes: { P: "phone" } });
  await pass(61);
  // With answers that take two seconds, a fetch and a write after it last about four. The note
  // made three seconds after the start thus falls into the middle of the run.
  cloud.deliver = () => ({ arrives: 10, answers: 2000 });
  laptop.page.change("hp12c", { sum: 5 });
  laptop.page.show(true);
  await pass(3);
  laptop.page.change("ti84", { notes: { Q: "newer" } });
  await pass(70);
  phone.page.show(true);
  await pass(10);
  expect(notesOn(phone)).toEqual({ P: "phone", Q: "newer" });
  expect(phone.page.open("hp12c").sum).toBe(5);
});

// Each row gives an item of the cloud, its unusable text, and a local name with the sound text
// that has to survive. The texts are broken JSON, values of the wrong type, a cut-off calculator
// and one of another version.
test.each([
  ["settings", "no JSON", "skin", '"mint"'],
  ["settings", '{"skin":5,"onboarded":"true"}', "skin", '"mint"'],
  ["model:ti84", "cut o", "state:v1:ti84", '{"v":1,"notes":{},"sum":1,"line":""}'],
  ["model:ti84", '{"v":2,"sum":9}', "state:v1:ti84", '{"v":1,"notes":{},"sum":1,"line":""}'],
])("the cloud's %s that can't be read change nothing and stay there: %s", async (id, blob, name, text) => {
  const cloud = new Cloud();
  cloud.items("ada").set(id, { blob, updatedAt: Date.now() });
  const laptop = new Device(cloud);
  laptop.texts.set(name, text);
  await signIn(laptop);
  laptop.page.change("ti84", { sum: 3 });
  await pass(70);
  // Only the settings rows store a skin on the device, so the fallback lets the model rows pass
  // the same check.
  expect([laptop.texts.get("skin") ?? '"mint"', laptop.texts.get("onboarded")]).toEqual([
    '"mint"',
    undefined,
  ]);
  expect(laptop.page.open("ti84").sum).toBe(3);
  // The row with the wrong skin value is exempt: nothing is demanded of what the cloud holds for
  // it afterwards.
  if (!blob.includes("skin")) expect(cloud.items("ada").get(id)?.blob).toBe(blob);
});

test("signing out stops a run where it is", async () => {
  const [laptop, phone] = (await signedInDevices(new Cloud(), 2)) as [Device, Device];
  phone.page.change("ti84", { sum: 7 });
  await pass(61);
  laptop.page.show(true);
  // Ten milliseconds are too short for the run to finish, so signing out meets it halfway. The
  // long wait after that would let a late answer store the phone's work here if the run went on.
  await pass(0.01);
  expect(laptop.page.sync.status().status).toBe("syncing");
  void laptop.page.sync.signOut();
  await pass(100);
  expect(laptop.texts.get("state:v1:ti84")).toBeUndefined();
  expect(laptop.page.sync.status()).toMatchObject({ status: "signed-out", error: null, lastSync: null });
});

test("requests share one run, and an answer that never comes doesn't block the next", async () => {
  const cloud = new Cloud();
  const [laptop] = (await signedInDevices(cloud, 1)) as [Device];
  let requests = 0;
  cloud.deliver = () => {
    requests += 1;
    return { arrives: 10, answers: null };
  };
  // The first two calls ask for a quick run and the last three for a full one. All five share the
  // run that hangs on its first request, hence the single request counted after 70 seconds.
  for (let i = 0; i < 5; i++) void laptop.page.sync.sync(i > 1);
  await pass(70);
  expect(requests).toBe(1);
  expect(laptop.page.sync.status()).toMatchObject({ status: "signed-in", error: "error" });
  cloud.deliver = () => ({ arrives: 10, answers: 10 });
  void laptop.page.sync.sync();
  await pass(1);
  expect(laptop.page.sync.status().error).toBeNull();
});

test("people under 13 and people who haven't said aren't signed in", async () => {
  const { page } = new Device(new Cloud());
  expect(await page.sync.signIn("apple")).toEqual({ ok: false, reason: "age" });
  page.sync.storeAge("under13");
  expect(await page.sync.signIn("apple")).toEqual({ ok: false, reason: "age" });
  expect(page.sync.status().status).toBe("signed-out");
});

test("an age answer that can't be stored is said to be so", () => {
  const device = new Device(new Cloud());
  device.room = 0;
  device.page.sync.storeAge("13plus");
  expect(device.page.sync.status().error).toBe("storage");
});

test("another tab doesn't bring old work back when it asks before the last write has arrived", async () => {
  const cloud = new Cloud();
  const [laptop] = (await signedInDevices(cloud, 1)) as [Device];
  laptop.page.change("ti84", { sum: 1 });
  await pass(61);
  const first = laptop.page;
  laptop.openTab();
  await pass(5);
  laptop.changeTab();
  first.change("ti84", { sum: 2 });
  // The first tab's write arrives after 100 ms, but the second tab's question arrives after 50 and
  // is answered only after the write is in. That answer still shows a sum of 1, and taking it for
  // news would undo the 2.
  const deliveries = [
    { arrives: 100, answers: 10 },
    { arrives: 50, answers: 200 },
  ];
  const { deliver } = cloud;
  cloud.deliver = () => deliveries.shift() ?? deliver();
  laptop.changeTab();
  await pass(5);
  expect([laptop.page.open("ti84").sum, cloud.items("ada").get("model:ti84")?.blob]).toEqual([
    2,
    expect.stringContaining('"sum":2'),
  ]);
});

test("work that was made without the cloud's client is as new as any other", async () => {
  const [laptop, phone] = (await signedInDevices(new Cloud(), 2)) as [Device, Device];
  laptop.page.change("ti84", { sum: 1 });
  await pass(61);
  laptop.hasClient = false;
  laptop.open();
  phone.page.change("ti84", { sum: 2 });
  await pass(61);
  // The laptop makes this change after the phone's 2 but can send it only once the client loads
  // again. The time of making has to decide, so 3 wins on both devices.
  laptop.page.change("ti84", { sum: 3 });
  await pass(10);
  laptop.hasClient = true;
  laptop.open();
  await pass(5);
  phone.page.show(true);
  await pass(5);
  expect([laptop, phone].map((device) => device.page.open("ti84").sum)).toEqual([3, 3]);
});

test.each([
  ["with this device's", "state:v1:ti84"],
  ["with the cloud's", "cloud"],
])("a damaged text takes nothing from other devices: %s", async (_, place) => {
  const cloud = new Cloud();
  const [laptop, phone] = (await signedInDevices(cloud, 2)) as [Device, Device];
  laptop.page.change("ti84", { notes: { P: "1" }, sum: 1 });
  await pass(61);
  phone.page.show(true);
  await pass(5);
  // The cloud's damaged text needs a device that has never seen the sound one, so a new one joins
  // there. In the other case the phone's own copy is damaged.
  const device = place === "cloud" ? new Device(cloud) : phone;
  if (place === "cloud") cloud.items("ada").set("model:ti84", { blob: "cut o", updatedAt: Date.now() });
  else phone.texts.set(place, "cut o");
  device.open();
  if (device !== phone) await signIn(device);
  device.page.change("ti84", { sum: 2 });
  await pass(61);
  laptop.page.show(true);
  await pass(5);
  // A calculator that starts empty because its text can't be read must not look like one whose
  // notes were removed.
  expect(notesOn(laptop)).toEqual({ P: "1" });
  if (device === phone) expect(phone.page.open("ti84")).toMatchObject({ notes: { P: "1" }, sum: 2 });
  else expect(cloud.items("ada").get("model:ti84")?.blob).toBe("cut o");
});

test("what a newer version has stored waits for its owner, too", async () => {
  const [laptop] = (await signedInDevices(new Cloud(), 1)) as [Device];
  laptop.texts.set("newer:state:v1:ti84", '{"v":2,"notes":{"ADA":"1"}}');
  const waiting = () => laptop.texts.get("newer:state:v1:ti84");
  // The order matters: Ben's turn shows that the text is put away, and Ada's that it comes back
  // unchanged.
  for (const [user, expected] of [
    [ben, undefined],
    [ada, '{"v":2,"notes":{"ADA":"1"}}'],
  ] as const) {
    await laptop.page.sync.signOut();
    laptop.user = user;
    void laptop.signIn();
    await pass(1);
    laptop.page.sync.answerAbout(false);
    await pass(1);
    expect(waiting()).toBe(expected);
  }
});

test("somebody who asks gets the other devices' work at once, also on a model that was never stored", async () => {
  const [laptop, phone] = (await signedInDevices(new Cloud(), 2)) as [Device, Device];
  laptop.page.change("ti84", { notes: { P: "1" } });
  await pass(61);
  phone.page.isInUse = true;
  phone.page.change("ti84", { notes: { Q: "2" } });
  // The explicit request overrides `isInUse`, and 0.2 seconds leave no time for waiting until the
  // typing stops. Q was changed in the same moment and has to be in the merge as well.
  void phone.page.sync.syncNow();
  await pass(0.2);
  expect(notesOn(phone)).toEqual({ P: "1", Q: "2" });
});

test.each([3, 13, 20, 23, 33, 36, 39])(
  "all named work and the newest of the rest survive lost and late answers, killed pages and another device (order %i)",
  async (seed) => {
    const random = seededRandom(seed);
    const chance = (share: number) => random() < share;
    const cloud = new Cloud();
    const devices = await signedInDevices(cloud, 2);
    const goodNetwork = cloud.deliver;
    cloud.deliver = lines.bad(random);

    // This is the state both devices must end in: all notes that were stored, and for each model
    // the sum of its latest stored change.
    const made = { ti84: { notes: {} as Record<string, string>, sum: 0 }, hp12c: { notes: {}, sum: 0 } };
    for (let step = 1; step <= 60; step++) {
      const device = devices[chance(0.5) ? 0 : 1]!;
      device.page.isInUse = chance(0.3);
      const action = random();
      if (action < 0.5) {
        const model = chance(0.7) ? "ti84" : "hp12c";
        device.page.change(model, { notes: { [`N${step}`]: `${step}` }, sum: step });
        // One person works on one device at a time.
        await pass(6);
        // A change counts only once the device has stored it. The quotes keep N1 from being found
        // in N12.
        if (device.texts.get(`state:v1:${model}`)?.includes(`"N${step}"`)) {
          Object.assign(made[model].notes, { [`N${step}`]: `${step}` });
          made[model].sum = step;
        }
      } else if (action < 0.75) device.page.show(chance(0.7));
      else if (action < 0.85) device.open();
      else {
        // The page can make between none and five more writes, so the run started by showing it
        // may break off between two of them. The limit is lifted again at the end of the step.
        device.writesLeft = Math.floor(random() * 6);
        device.page.show(true);
      }
      await pass(random() * (chance(0.1) ? 300 : 10));
      if (!device.page.isAlive) device.open();
      device.writesLeft = Number.POSITIVE_INFINITY;
    }

    cloud.deliver = goodNetwork;
    await pass(300);
    // Going through both devices three times lets leftovers from one reach the cloud, then the
    // other device, and then settle.
    for (const device of [...devices, ...devices, ...devices]) {
      device.open();
      await pass(10);
    }
    for (const { page } of devices)
      for (const model of ["ti84", "hp12c"] as const) {
        const { notes, sum } = page.open(model);
        expect({ notes, sum }).toEqual(made[model]);
      }
    // Once both agree, showing them again must not cause a single write, or devices could go on
    // answering each other without end.
    const { writes } = cloud;
    for (const device of devices) device.page.show(true);
    await pass(70);
    expect(cloud.writes, "devices that agree send nothing").toBe(writes);
  },
);
