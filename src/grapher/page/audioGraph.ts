import type { AudioSample } from "../describe/index.ts";

const LOUDNESS = 0.18;
const CLICK = { hz: 1800, loudness: 0.12, silence: 0.0001 } as const;

let sharedContext: AudioContext | undefined;
let stopPlaying: (() => void) | undefined;

function audioContext(): AudioContext | undefined {
  if (typeof AudioContext !== "function") return undefined;
  try {
    sharedContext ??= new AudioContext();
    return sharedContext;
  } catch {
    // Too many are open, or there is no sound device.
    return undefined;
  }
}

/** Marks a zero of the curve. */
function scheduleClick(output: AudioNode, at: number): void {
  const { context } = output;
  const [oscillator, gain] = [context.createOscillator(), context.createGain()];
  oscillator.type = "square";
  oscillator.frequency.value = CLICK.hz;
  gain.gain.setValueAtTime(CLICK.silence, at);
  gain.gain.exponentialRampToValueAtTime(CLICK.loudness, at + 0.004);
  gain.gain.exponentialRampToValueAtTime(CLICK.silence, at + 0.04);
  oscillator.connect(gain).connect(output);
  oscillator.start(at);
  oscillator.stop(at + 0.05);
}

/** Plays a curve from left to right. Ends with the sound, or when it is stopped. */
export async function playAudioGraph(samples: readonly AudioSample[], durationMs = 3000): Promise<void> {
  stopAudioGraph();
  const context = samples.length < 2 ? undefined : audioContext();
  if (!context) return;
  // Browsers keep a context silent until a press allows it.
  void context.resume().catch(() => {});

  const start = context.currentTime + 0.05;
  const step = durationMs / 1000 / (samples.length - 1);
  const [oscillator, gain] = [context.createOscillator(), context.createGain()];
  // Clicks are scheduled ahead: this takes them away too when the sound is stopped.
  const output = context.createGain();
  output.connect(context.destination);
  const panner = typeof context.createStereoPanner === "function" ? context.createStereoPanner() : undefined;
  oscillator.type = "triangle";
  gain.gain.value = 0;
  oscillator.connect(gain);
  if (panner) gain.connect(panner).connect(output);
  else gain.connect(output);

  let isSounding = false;
  samples.forEach(({ hz, pan, tick }, index) => {
    const at = start + index * step;
    if (hz !== null) oscillator.frequency.setValueAtTime(hz, at);
    if (isSounding !== (hz !== null)) {
      isSounding = hz !== null;
      gain.gain.setTargetAtTime(isSounding ? LOUDNESS : 0, at, 0.01);
    }
    panner?.pan.setValueAtTime(pan, at);
    if (tick) scheduleClick(output, at);
  });
  const end = start + (samples.length - 1) * step;
  gain.gain.setTargetAtTime(0, end, 0.02);

  await new Promise<void>((resolve) => {
    oscillator.onended = () => resolve();
    stopPlaying = () => {
      oscillator.stop();
      output.disconnect();
      resolve();
    };
    oscillator.start();
    oscillator.stop(end + 0.2);
  });
}

export function stopAudioGraph(): void {
  stopPlaying?.();
  stopPlaying = undefined;
}
