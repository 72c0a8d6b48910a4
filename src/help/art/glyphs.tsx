import type { ReactNode } from "react";
import { glyphStroke } from "./colors.ts";

/** Filled parts of a glyph. */
const solid = { fill: "currentColor", stroke: "none" } as const;
const serif = "Georgia, 'Times New Roman', serif";

const courseGlyphs: Readonly<Record<string, ReactNode>> = {
  algebra: (
    <g {...solid} fontWeight={700}>
      <text x={3} y={18} fontFamily={serif} fontSize={17} fontStyle="italic">
        x
      </text>
      <text x={13.5} y={10.5} fontFamily="system-ui, sans-serif" fontSize={10}>
        2
      </text>
    </g>
  ),
  geometry: (
    <>
      <path d="M12 4 L21 20 H3 Z" />
      <circle cx={12} cy={15.5} r={2.6} />
    </>
  ),
  trig: (
    <>
      <circle cx={12} cy={12} r={8.8} />
      <path d="M20.8 12 H12 L18.2 5.8 M16 12 A4 4 0 0 0 14.8 9.2" />
    </>
  ),
  precalc: <path d="M4 3 V20 H21 M6 15 C8.5 3 11.5 5 13 11 S17.5 17 20 6" />,
  calculus: (
    <>
      <text x={2} y={19.5} {...solid} fontFamily={serif} fontSize={21} fontStyle="italic">
        ∫
      </text>
      <path d="M12 20 V13 C14 7 17 6 21 9 V20 Z" {...solid} opacity={0.35} />
      <path d="M12 13 C14 7 17 6 21 9 M11 20 H22" />
    </>
  ),
  statistics: (
    <>
      <path d="M3 21 H21 M4.5 21 V13 H8 V21 M10.2 21 V9 H13.7 V21 M16 21 V11 H19.5 V21" />
      <path d="M4 8 L9 4 L14 6 L20 2.5" />
    </>
  ),
  finance: (
    <>
      <ellipse cx={8.5} cy={10} rx={5.8} ry={2.4} />
      <path d="M2.7 10 V18 C2.7 21.2 14.3 21.2 14.3 18 V10 M2.7 14 C2.7 17.2 14.3 17.2 14.3 14" />
      <path d="M19 18 V5 M16 8 L19 5 L22 8" />
    </>
  ),
  science: (
    <>
      <circle cx={12} cy={12} r={1.8} {...solid} />
      {[0, 60, -60].map((angle) => (
        <ellipse key={angle} cx={12} cy={12} rx={9.5} ry={3.8} transform={`rotate(${angle} 12 12)`} />
      ))}
    </>
  ),
  programming: <path d="M7.5 6.5 L2.5 12 L7.5 17.5 M16.5 6.5 L21.5 12 L16.5 17.5 M13.8 4.5 L10.2 19.5" />,
  app: (
    <>
      <rect x={6} y={2.5} width={12} height={19} rx={2.5} />
      <path d="M9 6.5 H15 M9 12 H10.2 M13.8 12 H15 M9 16.5 H10.2 M13.8 16.5 H15" />
    </>
  ),
};

export interface CourseIconProps {
  readonly id: string;
  readonly size?: number;
}

export function CourseIcon({ id, size = 24 }: CourseIconProps) {
  return (
    <svg width={size} height={size} viewBox="0 0 24 24" direction="ltr" aria-hidden="true" {...glyphStroke}>
      {Object.hasOwn(courseGlyphs, id) && courseGlyphs[id]}
    </svg>
  );
}

export type HelpCard = "keys" | "manual" | "tour" | "graphs";

const cardGlyphs: Readonly<Record<HelpCard, ReactNode>> = {
  keys: (
    <>
      <rect x={3.5} y={3.5} width={7.5} height={7.5} rx={1.8} />
      <rect x={13} y={3.5} width={7.5} height={7.5} rx={1.8} />
      <rect x={3.5} y={13} width={17} height={7.5} rx={1.8} />
      <path d="M6 7.2 H8.5 M15.5 7.2 H18" />
    </>
  ),
  manual: (
    <path d="M12 6.5 C10 5 7 4.6 3.5 4.9 V18 C7 17.7 10 18.2 12 19.7 C14 18.2 17 17.7 20.5 18 V4.9 C17 4.6 14 5 12 6.5 Z M12 6.5 V19.7" />
  ),
  tour: (
    <>
      <circle cx={12} cy={12} r={8.5} />
      <path d="M16 8 L13.6 13.6 L8 16 L10.4 10.4 Z" {...solid} />
    </>
  ),
  graphs: <path d="M4 3 V20 H21 M7 5 C9 18 16 18 19 5" />,
};

export function HelpCardIcon({ kind }: { readonly kind: HelpCard }) {
  return (
    <svg width={22} height={22} viewBox="0 0 24 24" direction="ltr" aria-hidden="true" {...glyphStroke}>
      {cardGlyphs[kind]}
    </svg>
  );
}

const heroSymbols: readonly (readonly [symbol: string, x: number, y: number, size: number, angle: number])[] =
  [
    ["π", 6, 30, 26, -12],
    ["√", 66, 76, 30, 8],
    ["∫", 120, 22, 34, 0],
    ["Σ", 190, 70, 26, -8],
    ["x²", 250, 30, 22, 6],
    ["sin", 300, 80, 18, -6],
    ["÷", 360, 34, 28, 10],
    ["θ", 420, 74, 24, -4],
    ["∞", 470, 28, 26, 0],
    ["%", 530, 76, 22, 8],
  ];

/** Mathematical signs scattered behind the start page's header. */
export function HelpHeroPattern() {
  return (
    <svg
      className="help-hero-pattern"
      viewBox="0 0 580 110"
      preserveAspectRatio="xMidYMid slice"
      fill="currentColor"
      fontWeight={700}
      direction="ltr"
      aria-hidden="true"
    >
      {heroSymbols.map(([symbol, x, y, size, angle]) => (
        <text key={symbol} x={x} y={y} fontSize={size} transform={`rotate(${angle} ${x} ${y})`}>
          {symbol}
        </text>
      ))}
    </svg>
  );
}
