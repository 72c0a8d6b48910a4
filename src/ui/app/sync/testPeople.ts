import { vi } from "vitest";
import type { LoadedModel } from "../../../machines/contract.ts";
import { valueIn, withValue } from "../../../machines/testTexts.ts";
import type { SyncUser } from "./syncBackend.ts";
import { Cloud, type Delivery, Device } from "./testDevices.ts";

export const ada: SyncUser = { uid: "ada", name: "Ada" };
export const ben: SyncUser = { uid: "ben", name: "Ben" };

/** Numbers from 0 to 1 that are the same in every run of a test. */
export function seededRandom(seed: number): () => number {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}

export const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

/** A line that loses requests and answers, keeps them for minutes, or delivers twice: how often each. */
const badLine =
  (random: () => number, [lost, late, unanswered, twice]: readonly [number, number, number, number]) =>
  (): Delivery => ({
    arrives: random() < lost ? null : random() * (random() < late ? 200_000 : 3000),
    answers: random() < unanswered ? null : random() * 3000,
    again: random() < twice ? random() * 200_000 : undefined,
  });

export const lines = {
  good: () => (): Delivery => ({ arrives: 20, answers: 20 }),
  bad: (random: () => number) => badLine(random, [0.15, 0.2, 0.2, 0.1]),
  veryBad: (random: () => number) => badLine(random, [0.3, 0.35, 0.4, 0.2]),
};

/** Signs somebody in, who may be asked whether to add what another person has left there. */
export async function signIn(device: Device, adds = false): Promise<void> {
  const signedIn = device.signIn();
  await pass(3);
  device.page.sync.answerAbout(adds);
  // A bad line may need all its time.
  while (device.page.sync.status().status !== "signed-in") await pass(3);
  void signedIn;
}

/**
 * What people do to the calculators: a place in the saved text, where $ is the number of the device, and what the nth
 * change leaves there. Registers of one group have a place for each device: where both change the same, either stays.
 */
const works: Readonly<Record<string, Readonly<Record<string, (n: number) => unknown>>>> = {
  ti84: {
    "programs.P": (n) => `Disp ${n}`,
    "programs.Q": (n) => (n % 3 > 0 ? `Disp ${n}` : undefined),
    "env.vars.A": (n) => ({ k: "r", v: `${n}` }),
    "env.lists.L1": (n) => [{ k: "r", v: `${n}` }],
    "yeq.Y1.toks": (n) => [...`${n}`].join("\u0001"),
    "yeq.Y2.toks": (n) => [...`${n}`].join("\u0001"),
    "win.xmax": (n) => 20 + n,
    "tbl.start": (n) => n,
    "tbl.step": (n) => n,
    "mode.fix": (n) => n % 10,
  },
  hp12c: { "regs.$": (n) => `${n}`, "disp.n": (n) => n % 10, begin: (n) => n % 2 > 0 },
  ba2: {
    "s.mem.$": (n) => `${n}`,
    "s.cf": (n) => ({ cf0: `${n}`, c: [`${n}`], f: ["1"] }),
    "s.tvm.N": (n) => `${n}`,
    "s.dec": (n) => n % 10,
  },
};

const oneOf = <Item>(items: readonly Item[], random: () => number): Item =>
  items[Math.floor(random() * items.length)]!;

const textOf = (value: unknown): string => JSON.stringify(value) ?? "";

interface Change {
  readonly person: string;
  readonly place: string;
  readonly value: string;
  /** Who gets it without a question, since they had left nothing in its place. */
  readonly joins: string | undefined;
  isReplaced: boolean;
}

export interface Course {
  readonly seed: number;
  readonly line: keyof typeof lines;
  /** People also use each other's devices, and sign out for guests who have no account. */
  readonly hasGuests: boolean;
}

/**
 * Ada has two devices, Ben has one, and all do one thing after another in a random order. Answers what is wrong at the
 * end: every value has to be the person's own, or one that they added, and none that they had replaced.
 */
export async function faultsAfter(
  load: (model: string) => LoadedModel,
  { seed, line, hasGuests }: Course,
): Promise<string[]> {
  const random = seededRandom(seed * 7919);
  const chance = (share: number) => random() < share;
  const cloud = new Cloud();
  const devices = [new Device(cloud, load), new Device(cloud, load), new Device(cloud, load)];
  devices[2]!.user = ben;
  for (const device of devices) await signIn(device);
  cloud.deliver = lines[line](random);

  const changes: Change[] = [];
  /** Who works on a device where nobody is signed in. */
  const guests = new Map<Device, string>();
  /** Who has added whose work. */
  const added = new Set<string>();

  const change = (device: Device, n: number) => {
    const model = oneOf(Object.keys(works), random);
    const [path, make] = oneOf(Object.entries(works[model]!), random);
    const place = path.replace("$", `${devices.indexOf(device)}`);
    const before = device.page.edit(model, (saved) => withValue(saved, place, make(n)));
    const [old, value] = [valueIn(before, place), make(n)].map(textOf) as [string, string];
    if (old === value) return;
    const guest = guests.get(device);
    const person = guest ?? device.user.uid;
    const known = { person, place: `${model}.${place}` };
    const seen = changes.filter((earlier) => isSameChange(earlier, { ...known, value: old }));
    // Of two changes with the same value nobody can say which one was there.
    const isFresh = textOf(valueIn(load(model).machine.serialize(), place)) === old;
    if (seen.length === 1 && !isFresh) seen[0]!.isReplaced = true;
    const others = changes.filter((made) => made.place === known.place && made.value === old);
    const replaced = seen.at(-1) ?? others.at(-1);
    const joins = guest && (isFresh ? device.user.uid : replaced?.joins);
    changes.push({ ...known, value, joins, isReplaced: false });
  };

  const changePerson = async (device: Device, user: SyncUser, adds = false) => {
    void device.page.sync.signOut();
    await pass(1);
    const visitors = changes.map(({ person }) => person).filter((person) => person.endsWith(nameOf(device)));
    if (adds) for (const person of [device.user.uid, ...visitors]) added.add(`${user.uid} ${person}`);
    guests.delete(device);
    device.user = user;
    await signIn(device, adds);
  };
  const nameOf = (device: Device) => `at ${devices.indexOf(device)}`;
  const otherThan = ({ user }: Device) => (user.uid === ada.uid ? ben : ada);

  for (let step = 1; step <= 50; step++) {
    const device = oneOf(devices, random);
    const action = random();
    // Somebody who has just typed may go on.
    for (const tab of device.tabs) tab.isInUse = tab === device.page && (action < 0.6 || chance(0.3));
    if (action < 0.6) {
      for (let i = 0; i < 3; i++) {
        change(device, 100 + 3 * step + i);
        await pass(random());
      }
    } else if (action < 0.72) device.page.show(chance(0.7));
    else if (action < 0.8) {
      device.page.show(false);
      device.open();
    } else if (action < 0.86 && device.tabs.size < 3) {
      device.page.show(false);
      device.openTab();
    } else if (action < 0.92) device.changeTab();
    else if (!hasGuests) {
      void device.page.sync.signOut();
      await pass(random() * 5);
      await signIn(device);
    } else if (guests.has(device) || action > 0.97) {
      const isOther = device !== devices[0] && chance(0.5);
      await changePerson(device, isOther ? otherThan(device) : device.user, chance(0.3));
    } else {
      void device.page.sync.signOut();
      // A tab takes a removal for its own for two seconds.
      await pass(3 + random() * 5);
      guests.set(device, `guest ${step} ${nameOf(device)}`);
    }
    await pass(random() * (chance(0.1) ? 300 : 10));
  }

  cloud.deliver = lines.good();
  await pass(300);
  // What waits on a device for somebody who isn't signed in there is sent once they are.
  if (hasGuests)
    for (const device of devices) for (let i = 0; i < 2; i++) await changePerson(device, otherThan(device));
  for (const device of [...devices, ...devices, ...devices]) {
    for (const tab of device.tabs) tab.isInUse = false;
    device.open();
    await pass(10);
  }

  return devices.flatMap((device) => {
    const person = device.user.uid;
    const places = new Set(changes.map(({ place }) => place));
    return [...places].flatMap((place) => {
      const [model = ""] = place.split(".");
      const saved = device.texts.get(`state:v1:${model}`) || load(model).machine.serialize();
      const value = textOf(valueIn(saved, place.slice(model.length + 1)));
      const own = changes.filter((made) => made.person === person && made.place === place);
      const left = own.filter(({ isReplaced }) => !isReplaced);
      const others = changes.filter(
        (made) => made.person !== person && made.place === place && made.value === value,
      );
      const isAllowed =
        left.some((made) => made.value === value) ||
        others.some(
          (made) =>
            made.joins === person ||
            [made.person, made.joins].some((maker) => added.has(`${person} ${maker}`)),
        );
      const isExpected = own.length > 0 || (others.length > 0 && value.length > 5);
      const names = `${devices.indexOf(device)} (${person}) ${place}`;
      return isExpected && !isAllowed
        ? [`${names}: ${value} instead of ${left.map((made) => made.value).join(" or ")}`]
        : [];
    });
  });
}

type MadeChange = Pick<Change, "person" | "place" | "value">;

const isSameChange = (a: MadeChange, b: MadeChange): boolean =>
  a.person === b.person && a.place === b.place && a.value === b.value;
