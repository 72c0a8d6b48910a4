import type { Build, WorkerScope } from "./scope.ts";
import { startWorker } from "./startWorker.ts";

/** `scripts/vite/offline.ts` puts it in place of this name. */
declare const __VARNOLT_BUILD__: Build;

startWorker(globalThis as unknown as WorkerScope, __VARNOLT_BUILD__);
