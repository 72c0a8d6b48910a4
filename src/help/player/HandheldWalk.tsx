import type { PlayedExample } from "../playback/frames.ts";
import { ExamplePlayer } from "./ExamplePlayer.tsx";
// The calculator page has these styles already, other pages don't.
import "../../ui/device.css";

export interface HandheldWalkProps {
  readonly ex: PlayedExample;
  readonly onClose: () => void;
}

/** Shows the keys that draw a graph on the graphing handheld. */
export function HandheldWalk(props: HandheldWalkProps) {
  return <ExamplePlayer model="ti84" {...props} />;
}
