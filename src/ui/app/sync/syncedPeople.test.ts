/*
 * Plays out whole scenarios in which simulated devices, each with tabs and a text store, share one
 * simulated cloud. Edits go in through a device's current page, `pass` gives the sync time to
 * work, and the checks then read the stored texts or the cloud's items. Bad connections are staged
 * by swapping the cloud's `deliver` for a while and putting the old one back. The order of edits,
 * pauses and sign-outs matters, since it decides which change counts as the newer one and what has
 * already been sent.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { loadEngine } from "../../../machines/loader.ts";
import { valueIn, withValue } from "../../../machines/testTexts.ts";
import { Cloud, Device } from "./testDevices.ts";
import { ada, ben, type Course, faultsAfter, pass, signIn } from "./testPeople.ts";

// The clock starts at a fixed time and stands still until a test moves it, so the age of each
// change depends on the test's own pauses.
beforeEach(() => void vi.useFakeTimers({ now: 1_700_000_000_000 }));
afterEach(() => void vi.useRealTimers());

/**
 * Loaded once, before any hook has installed the fake timers, so that `load` can work without
 * waiting.
 */
const engines = Object.fromEntries(
  await Promise.all(["ti84", "hp12c", "ba2"].map(async (id) => [id, await loadEngine(id)] as const)),
);

/** A new calculator of the real model. */
function load(model: string) {
  // `create` is called anew each time, so that two devices share the engine but not the machine. A
  // model that isn't in the list above fails here.
  const { create, ...engine } = engines[model]!;
  return { ...engine, machine: create(), preview: false };
}

// The title prints the whole course, so a failure names the seed and the line it happened with.
test.each<Course>([
  { seed: 1, line: "good", hasGuests: true },
  { seed: 3, line: "good", hasGuests: true },
  { seed: 5, line: "bad", hasGuests: true },
  { seed: 7, line: "bad", hasGuests: true },
  { seed: 8, line: "veryBad", hasGuests: true },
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

/**
 * Reads the stored text and not the page's state. A missing or empty text counts as an empty
 * object, so a place in it can be checked without a parse failure.
 */
const read = ({ texts }: Device, model: string, place: string) =>
  valueIn(texts.get(`state:v1:${model}`) || "{}", place);

/** Both devices send what changed there, and get the other's. */
async function meet(...devices: readonly Device[]): Promise<void> {
  // Two rounds are needed: in the first, the laptop looks before the phone has sent its change,
  // and gets it only in the second.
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
  // The pause makes the phone's flows the later ones, so its list is expected on both devices.
  // `begin` was changed only on the laptop and has to survive that.
  await pass(10);
  set(phone, "hp12c", "regs", withFlows(["-100", "80", "90"]));
  await meet(laptop, phone);
  for (const device of [laptop, phone]) {
    expect(read(device, "hp12c", "regs")).toEqual(withFlows(["-100", "80", "90"]));
    expect(read(device, "hp12c", "begin")).toBe(true);
  }
});

test("a joined write that arrives without an answer takes nothing away, whatever is stored until the line is good", async () => {
  const [laptop, phone] = await twoDevices();
  const { cloud } = laptop;
  // Kept so that the normal line can be put back. It is also called on its own below, without the
  // cloud as its `this`.
  const { deliver } = cloud;
  // Null for `arrives` means that the write never gets there, null for `answers` that no reply
  // comes back.
  const lost = { arrives: null, answers: null };
  set(phone, "hp12c", "regs.1", "108");
  await pass(61);
  cloud.deliver = () => lost;
  set(laptop, "hp12c", "regs.0", "128");
  await pass(61);
  set(laptop, "hp12c", "regs.0", "129");
  // Used up in turn: the first delivery is a normal one, the second arrives without an answer, and
  // all later ones are lost until the line is restored.
  const deliveries = [deliver(), { arrives: 20, answers: null }];
  cloud.deliver = () => deliveries.shift() ?? lost;
  laptop.page.show(true);
  // Each value replaces the stored text while the unanswered write is still open. At the end
  // register 0 must hold the last value, 5, and register 1 the phone's 108.
  for (const value of ["1", "2", "3", "4", "5"]) {
    await pass(61);
    set(laptop, "hp12c", "regs.0", value);
  }
  cloud.deliver = deliver;
  await meet(laptop, phone);
  for (const device of [laptop, phone])
    expect([0, 1].map((register) => read(device, "hp12c", `regs.${register}`))).toEqual(["5", "108"]);
});

test.each([20, null])(
  "an edited program stays when another device has deleted it: answer after %s ms",
  async (answers) => {
    const [laptop, phone] = await twoDevices();
    const { cloud } = laptop;
    const { deliver } = cloud;
    set(laptop, "ti84", "programs", { P: "Disp 1", Q: "Disp 1" });
    await meet(laptop, phone);
    set(laptop, "ti84", "programs.P", "Disp 2");
    await pass(5);
    set(phone, "ti84", "programs", {});
    await pass(1);
    phone.page.show(false);
    await pass(1);
    // The write arrives in both rows of the table, and only the answer differs. Q was untouched on
    // the laptop, so its deletion stands, while the edited P outlives the deletion although that
    // came later.
    cloud.deliver = () => ({ arrives: 20, answers });
    await pass(61);
    cloud.deliver = deliver;
    await meet(laptop, phone);
    for (const device of [laptop, phone]) expect(read(device, "ti84", "programs")).toEqual({ P: "Disp 2" });
  },
);

/**
 * Fills up to 20 registers: three flows are followed by 17 zeros. More than 20 flows would throw.
 * The test further up can use this constant because its body runs only after the module has been
 * evaluated.
 */
const withFlows = (flows: readonly string[]) => [...flows, ...new Array<string>(20 - flows.length).fill("0")];

test("a setting that another device or tab has changed back stays so with the next calculation", async () => {
  const [laptop, phone] = await twoDevices();
  set(laptop, "ti84", "mode.angle", "DEG");
  await meet(laptop, phone);
  set(phone, "ti84", "mode.angle", "RAD");
  await meet(phone, laptop);
  // Only a variable changes here, so the laptop's older DEG mustn't travel along and undo the
  // phone's RAD.
  set(laptop, "ti84", "env.vars.A", { k: "r", v: "5" });
  await meet(laptop, phone);
  for (const device of [laptop, phone]) expect(read(device, "ti84", "mode.angle")).toBe("RAD");

  // The page is held on to before another tab opens, since `set` goes through whatever
  // `laptop.page` is at that moment.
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
  // Made after the sign-out, yet expected in both accounts at the end: in Ben's because he adds
  // the work, in Ada's because she comes back to it.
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
    // Ben's own P wins over Ada's, and Q and R fill gaps. Her `mode.fix` of 4 is no gap to fill,
    // so his stays at "float".
    expect(read(device, "ti84", "programs")).toEqual({ P: two, Q: one, R: one });
    expect(read(device, "ti84", "mode.fix")).toBe("float");
  }

  laptop.user = ada;
  await laptop.page.sync.signOut();
  await signIn(laptop);
  expect(read(laptop, "ti84", "programs")).toEqual({ P: one, Q: one, R: one });
});

const number = (value: number) => ({ k: "r", v: `${value}` });

/** Signs out, with time for what is sent then. */
async function signOut(device: Device): Promise<void> {
  // Not awaited, because the clock moves only in `pass`: a sign-out that waits for a lost answer
  // could otherwise hang the test.
  void device.page.sync.signOut();
  // A tab takes a removal for its own for two seconds.
  await pass(6);
}

test("guests empty nobody's account, and what they put in the place of something waits for an answer", async () => {
  const [laptop, phone] = await twoDevices();
  const fresh = load("ti84").machine.serialize();
  set(laptop, "ti84", "programs.P", "Disp 1");
  set(laptop, "ti84", "env.vars.A", number(77));
  set(laptop, "ti84", "line", "6");
  await pass(61);
  await signOut(laptop);
  // The guest starts from a fresh text, so A and P are merely missing and not replaced by
  // something else.
  laptop.page.edit("ti84", () => withValue(withValue(fresh, "env.vars.B", number(4)), "line", "7"));
  laptop.texts.set("lang", '"de"');
  await pass(3);
  // Nobody is asked about what is only missing or new, a half-typed line or a guest's language.
  const back = laptop.signIn();
  await pass(1);
  expect(await back).toMatchObject({ ok: true });
  await meet(laptop, phone);
  for (const device of [laptop, phone]) {
    expect(device.texts.get("lang")).toBeUndefined();
    expect(read(device, "ti84", "programs.P")).toBe("Disp 1");
    expect(["A", "B"].map((name) => read(device, "ti84", `env.vars.${name}`))).toEqual([
      number(77),
      number(4),
    ]);
  }

  await signOut(laptop);
  // Now 5 stands where the owner had 77, which is what calls for a question.
  set(laptop, "ti84", "env.vars.A", number(5));
  await pass(3);
  // Refusing comes first: the guest's 5 must then be back after the sign-out, so that the second
  // round can start from the same state and add it.
  for (const [adds, expected] of [
    [false, 77],
    [true, 5],
  ] as const) {
    expect(read(laptop, "ti84", "env.vars.A"), "a guest's work is back after a sign-out").toEqual(number(5));
    void laptop.signIn();
    await pass(1);
    expect(laptop.page.sync.status().asksAbout).toBe("nobody");
    laptop.page.sync.answerAbout(adds);
    await meet(laptop, phone);
    for (const device of [laptop, phone])
      expect(read(device, "ti84", "env.vars.A")).toEqual(number(expected));
    await signOut(laptop);
  }
});

test("work from just before a sign-out is on the other devices, or waits for its owner", async () => {
  const [laptop, phone] = await twoDevices();
  // There is no pause before the sign-out, so the sign-out itself has to get this value to the
  // cloud.
  set(laptop, "ti84", "env.vars.F", number(66));
  await signOut(laptop);
  await meet(phone);
  expect(read(phone, "ti84", "env.vars.F")).toEqual(number(66));

  const { cloud } = laptop;
  const { deliver } = cloud;
  await signIn(laptop);
  cloud.deliver = () => ({ arrives: null, answers: null });
  set(laptop, "ti84", "env.vars.F", number(67));
  await signOut(laptop);
  // The line is good again before Ben signs in, so 67 could reach the cloud under his account if
  // it were taken for his.
  cloud.deliver = deliver;
  laptop.user = ben;
  await signIn(laptop);
  expect(read(laptop, "ti84", "env.vars.F")).toBeUndefined();
  await signOut(laptop);
  laptop.user = ada;
  await signIn(laptop);
  await meet(phone);
  expect(read(phone, "ti84", "env.vars.F")).toEqual(number(67));
});

test("work for which there was no room at a sign-out is still its owner's", async () => {
  const [laptop, phone] = await twoDevices();
  const { cloud } = laptop;
  const { deliver } = cloud;
  set(laptop, "ti84", "mode.fix", 3);
  await meet(laptop, phone);
  cloud.deliver = () => ({ arrives: null, answers: null });
  set(laptop, "ti84", "mode.fix", 4);
  await pass(1);
  // The room is exactly what the stored texts take up, so the sign-out can't put aside another
  // copy of the work.
  laptop.room = [...laptop.texts.values()].join("").length;
  await signOut(laptop);
  laptop.room = Number.POSITIVE_INFINITY;
  cloud.deliver = deliver;
  const back = laptop.signIn();
  await pass(1);
  expect(await back).toMatchObject({ ok: true });
  await meet(laptop, phone);
  for (const device of [laptop, phone]) expect(read(device, "ti84", "mode.fix")).toBe(4);
});

test("all tabs follow a sign-out and the next person, and send nobody's work to another account", async () => {
  const [tablet] = await twoDevices();
  const first = tablet.page;
  tablet.openTab();
  await pass(5);
  await signOut(tablet);
  expect(first.sync.status().status).toBe("signed-out");
  tablet.user = ben;
  await signIn(tablet);
  set(tablet, "ti84", "programs.BEN", "Disp 1");
  first.show(true);
  await pass(70);
  expect(first.sync.status()).toMatchObject({ status: "signed-in", name: "Ben" });
  // Looks into the cloud itself, since a wrong upload needn't show on the tablet. Ada may have no
  // item there, which counts as an empty text.
  const sent = (uid: string) => tablet.cloud.items(uid).get("model:ti84")?.blob;
  expect([sent("ada") ?? "", sent("ben")]).toEqual([
    expect.not.stringContaining("BEN"),
    expect.stringContaining("BEN"),
  ]);
});

test("whoever signs in again in another tab while their last work is sent stays signed in everywhere", async () => {
  const [tablet] = await twoDevices();
  const first = tablet.page;
  tablet.openTab();
  await pass(5);
  set(tablet, "ti84", "env.vars.F", number(66));
  await pass(1);
  // The slow arrival keeps the last write under way while the other tab signs in.
  tablet.cloud.deliver = () => ({ arrives: 3000, answers: 100 });
  void first.sync.signOut();
  await pass(1);
  void tablet.signIn();
  await pass(60);
  expect([...tablet.tabs].map(({ sync }) => sync.status())).toEqual([
    expect.objectContaining({ status: "signed-in", name: "Ada" }),
    expect.objectContaining({ status: "signed-in", name: "Ada" }),
  ]);
});

test("a whole class can use one tablet, and whoever comes back has their work also without a line", async () => {
  const cloud = new Cloud();
  const tablet = new Device(cloud, load);
  // Each pupil's program has 300,000 characters, so 25 of them need 7,500,000 and can't all stay
  // on the tablet.
  tablet.room = 5_000_000;
  const pupils = Array.from({ length: 25 }, (_, index) => ({ uid: `pupil${index}`, name: null }));
  for (const pupil of pupils) {
    tablet.user = pupil;
    await signIn(tablet);
    set(tablet, "ti84", "programs", { [pupil.uid.toUpperCase()]: "Disp 1".repeat(50_000) });
    await pass(61);
    await signOut(tablet);
  }
  const { deliver } = cloud;
  // The last but one has no line and must find the work on the tablet, while the first may get it
  // from the cloud.
  for (const [pupil, isOnline] of [
    [pupils.at(-2)!, false],
    [pupils[0]!, true],
  ] as const) {
    cloud.deliver = isOnline ? deliver : () => ({ arrives: null, answers: null });
    tablet.user = pupil;
    await signIn(tablet);
    await pass(10);
    expect(Object.keys(read(tablet, "ti84", "programs") as object)).toEqual([pupil.uid.toUpperCase()]);
    await signOut(tablet);
  }

  set(tablet, "ti84", "programs.LATER", "Disp 2".repeat(50_000));
  await pass(3);
  // With no room left, the refused guest work can't be put aside, so the sign-in has to fail and
  // leave that work in place.
  tablet.room = [...tablet.texts.values()].join("").length;
  tablet.user = ben;
  const refused = tablet.signIn();
  await pass(1);
  tablet.page.sync.answerAbout(false);
  await pass(1);
  expect(await refused).toEqual({ ok: false, reason: "storage" });
  expect(Object.keys(read(tablet, "ti84", "programs") as object)).toContain("LATER");
});

test("copies that an earlier version has put aside don't cost anybody theirs", async () => {
  const cloud = new Cloud();
  const tablet = new Device(cloud, load);
  const visit = async (uid: string) => {
    tablet.user = { uid, name: null };
    await signIn(tablet);
    await pass(10);
  };
  for (const uid of ["a", "b", "c", "d", "e"]) {
    await visit(uid);
    set(tablet, "ti84", "programs", { [uid.toUpperCase()]: "Disp 1".repeat(50_000) });
    await pass(61);
    await signOut(tablet);
    // Stores the texts of a, b and c a second time under the other name, which takes up room
    // before e arrives. The entries are copied into an array first, so the loop doesn't run over
    // those it adds.
    if (uid === "d")
      for (const [name, text] of [...tablet.texts])
        if (/^sync:base:[abc]/.test(name)) tablet.texts.set(name.replace("base", "parked"), text);
  }
  // Without a line, d's program can only come from the tablet.
  cloud.deliver = () => ({ arrives: null, answers: null });
  await visit("d");
  expect(Object.keys(read(tablet, "ti84", "programs") as object)).toEqual(["D"]);
});
