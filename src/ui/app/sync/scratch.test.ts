/*
 * Drives three simulated devices on one cloud through random edits, reopenings, lost messages and
 * killed writes under twelve seeds. The network then turns good, and each note that was made has
 * to be on each device. Missing notes are gathered with their seed's action log and printed before
 * the one assertion, so that a failure shows how it came about.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Cloud, Device } from "./testDevices.ts";

beforeEach(() => void vi.useFakeTimers({ now: 1_700_000_000_000 }));
afterEach(() => void vi.useRealTimers());
const pass = (s: number) => vi.advanceTimersByTimeAsync(s * 1000);
/**
 * The same seed gives the same sequence again, with values from 0 up to but not including 1.
 */
function rng(seed: number) {
  let x = seed;
  return () => {
    x = (x * 1103515245 + 12345) % 2147483648;
    return x / 2147483648;
  };
}
test("fuzz", async () => {
  const bad: string[] = [];
  for (let seed = 1; seed <= 12; seed++) {
    const r = rng(seed * 7919);
    const cloud = new Cloud();
    const log: string[] = [];
    const devices = [new Device(cloud), new Device(cloud), new Device(cloud)];
    for (const d of devices) {
      d.open();
      const s = d.signIn();
      await pass(3);
      await s;
    }
    const made = new Set<string>();
    let n = 0;
    let offline = false;
    // 15% of messages are lost on the way. Of the rest a tenth arrive without an answer, about
    // 8.5% in all, which leaves the sender unsure.
    cloud.deliver = () =>
      offline || r() < 0.15
        ? { arrives: null, answers: null }
        : { arrives: r() * 3000, answers: r() < 0.1 ? null : r() * 3000 };
    for (let step = 0; step < 25; step++) {
      const i = Math.floor(r() * 3);
      const d = devices[i]!;
      const k = r();
      if (k < 0.45) {
        const name = `n${n++}`;
        const model = r() < 0.7 ? "a" : "b";
        d.page.change(model, { notes: { [name]: "x" } });
        await pass(1);
        made.add(`${model}:${name}`);
        log.push(`${i} makes ${model}:${name}`);
      } else if (k < 0.6) {
        d.open();
        log.push(`${i} reopens`);
      } else if (k < 0.7) {
        d.page.isInUse = !d.page.isInUse;
        log.push(`${i} use ${d.page.isInUse}`);
      } else if (k < 0.8) {
        offline = !offline;
        log.push(`offline ${offline}`);
      } else if (k < 0.9) {
        d.page.show(r() < 0.5);
        log.push(`${i} vis`);
      } else {
        d.writesLeft = Math.floor(r() * 6);
        log.push(`${i} killed soon`);
        await pass(r() * 70);
        d.open();
      }
      await pass(r() * 90);
    }
    offline = false;
    cloud.deliver = () => ({ arrives: 20, answers: 20 });
    // Several rounds are needed: what the last device sends in one round can reach the first only
    // in the next.
    for (let round = 0; round < 4; round++)
      for (const d of devices) {
        d.open();
        await pass(5);
        d.page.show(false);
        await pass(5);
        d.page.show(true);
        await pass(70);
      }
    for (const [i, d] of devices.entries())
      for (const m of made) {
        const [model = "", name = ""] = m.split(":");
        if (!(name in d.page.open(model).notes))
          bad.push(`seed ${seed} device ${i} lacks ${m}\n${log.join("; ")}`);
      }
  }
  console.log(bad.length, bad.slice(0, 2).join("\n\n"));
  expect(bad.length).toBe(0);
}, 200000);
