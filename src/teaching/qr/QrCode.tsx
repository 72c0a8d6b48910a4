import { useMemo } from "react";
import { encodeQr, QUIET_ZONE, qrSvgPath } from "./encodeQr.ts";

export interface QrCodeProps {
  readonly text: string;
  /** Width and height: pixels or a CSS length. */
  readonly size?: number | string;
  readonly label: string;
}

function drawQr(text: string): { side: number; path: string } | null {
  try {
    const matrix = encodeQr(text);
    return { side: matrix.size + 2 * QUIET_ZONE, path: qrSvgPath(matrix) };
  } catch {
    // No code is that large; whoever shows it has the text itself beside it.
    return null;
  }
}

/** Black on white whatever the page's colours are: many scanners don't find a light code on a dark ground. */
export default function QrCode({ text, size = 220, label }: QrCodeProps) {
  const code = useMemo(() => drawQr(text), [text]);
  if (!code) return null;
  const { side, path } = code;
  return (
    <svg
      className="qr"
      role="img"
      aria-label={label}
      width={size}
      height={size}
      viewBox={`0 0 ${side} ${side}`}
      shapeRendering="crispEdges"
    >
      <path fill="#fff" d={`M0 0H${side}V${side}H0z`} />
      <path fill="#000" d={path} />
    </svg>
  );
}
