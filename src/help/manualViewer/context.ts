import type { PlaybackMode } from "../playback/playback.ts";
import type { Manual, ManualChapter, Method } from "../records.ts";
import type { HelpRoute } from "../route.ts";

/** What the blocks of a chapter need besides their own record. */
export interface ChapterContext {
  readonly model: string;
  readonly manual: Manual;
  readonly chapter: ManualChapter;
  readonly onOpen: (route: HelpRoute) => void;
  readonly onTry: (method: Method, back: HelpRoute, mode: PlaybackMode) => void;
  readonly onGuide: (id: string) => void;
}
