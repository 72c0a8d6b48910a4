import type { CSSProperties, ReactNode } from "react";

export function accent(color: string): CSSProperties {
  return { "--accent-color": color } as CSSProperties;
}

export interface BannerProps {
  readonly color: string;
  /** A drawing or a glyph. */
  readonly art: ReactNode;
  readonly kicker?: ReactNode;
  readonly title: string;
  readonly titleId?: string;
  readonly children?: ReactNode;
}

/** The head of a help page in its accent colour. */
export function Banner({ color, art, kicker, title, titleId, children }: BannerProps) {
  return (
    <div className="help-banner" style={accent(color)}>
      <div className="help-banner-art">{art}</div>
      <div>
        {kicker && <p className="help-kicker">{kicker}</p>}
        <h3 id={titleId}>{title}</h3>
        {children}
      </div>
    </div>
  );
}
