import { componentOnDemand } from "../../ui/page/index.ts";
import type { QrCodeProps } from "./QrCode.tsx";

/** A link as a code to scan, for other pages. */
export const QrCode = componentOnDemand<QrCodeProps>(async () => (await import("./QrCode.tsx")).default);
