/*
 * Turns command-line words into key presses on a freshly started machine and prints the display
 * after each press. Words before "shows" become keys, either ids or text to be typed; words after
 * it become texts that the last display is checked for. The exit code tells whether that check
 * succeeded, so a script can rely on it.
 */
import { missing, screenLines, startMachine } from "../../src/help/playback/run.ts";
import type { Machine } from "../../src/machines/contract.ts";
import { pressKeys } from "../../src/machines/playing.ts";
import { packsByModel } from "../../src/packs/allPacks.ts";
import { expandChord } from "../../src/packs/keyLabels.ts";
import { isGap } from "../../src/packs/pack.ts";
import { modelRegistry } from "../../src/packs/registry.ts";
import { keysForText } from "./typedText.ts";

const usage = `node scripts/play.mjs <model> <keys …> [shows <expected> | <expected> …]

Key ids stand apart by blanks; a word that begins with "=" is typed as text:
  node scripts/play.mjs ti84 yeq "=X²-4" graph
After "shows" stand pieces of the last display, as in the "expect" of a guide's method or a manual's example.
Without keys it lists the model's key ids. Models: ${modelRegistry.map(({ id }) => id).join(", ")}`;

function listKeys(model: string): void {
  for (const row of packsByModel[model]?.rows ?? []) {
    const keys = row.filter((key) => !isGap(key));
    console.log(
      keys
        .map(({ id, label, shift, alpha }) => `${id} (${[label, shift, alpha].filter(Boolean).join(" · ")})`)
        .join("   "),
    );
  }
}

/**
 * Prints one line per key: the key, the display's lines that aren't blank, then the kind of screen
 * with the indicators that are on.
 */
function show(machine: Machine, key: string): void {
  const screen = machine.screen();
  const { angle, shift, alpha, busy, extra = [] } = screen.ind;
  const marks = [angle, shift && "shift", alpha && "alpha", busy && "busy", ...extra].filter(Boolean);
  const lines = screenLines(screen).filter((line) => line.trim() !== "");
  console.log(`${key.padEnd(8)} ${lines.join(" ¦ ")}   [${screen.kind} ${marks.join(" ")}]`);
}

/** False when an expected text is missing on the last display. */
async function play(words: readonly string[]): Promise<boolean> {
  const [model = "", ...rest] = words;
  if (!packsByModel[model]) {
    console.log(usage);
    return false;
  }
  // For ti84 2 add 3 enter shows "5 | 6", end is 4: the four words before it are keys, and the
  // expected texts are "5" and "6". The bar needs quotes, or the shell takes it for a pipe.
  const end = rest.indexOf("shows");
  const typed = end < 0 ? rest : rest.slice(0, end);
  const expected =
    end < 0
      ? []
      : rest
          .slice(end + 1)
          .join(" ")
          .split(" | ");
  // A quoted word may hold several ids: "2 add 3" gives three keys, while "=2 3" goes as one text
  // to keysForText.
  const keys = typed.flatMap((word) =>
    word.startsWith("=") ? keysForText(model, word.slice(1)) : word.split(/\s+/).filter((key) => key !== ""),
  );
  // With "shows" but no keys, the check is made on the start display.
  if (keys.length === 0 && expected.length === 0) {
    listKeys(model);
    return true;
  }
  // Used only to mark unknown ids in the output; they are still passed to the machine.
  const known = new Set([
    ...(packsByModel[model]?.rows.flat().map(({ id }) => id) ?? []),
    ...Object.values(packsByModel[model]?.dpad ?? {}),
  ]);
  const machine = await startMachine(model);
  show(machine, "start");
  for (const key of keys.flatMap(expandChord)) {
    pressKeys(machine, [key]);
    show(machine, known.has(key) ? key : `${key} (NO SUCH KEY)`);
  }
  if (typed.some((word) => word.startsWith("="))) console.log(`keys: ${keys.join(" ")}`);
  const absent = missing(machine.screen(), expected);
  if (expected.length > 0)
    console.log(absent.length === 0 ? "as expected" : `missing: ${absent.join(" | ")}`);
  return absent.length === 0;
}

process.exitCode = (await play(process.argv.slice(2))) ? 0 : 1;
