import "./demoPointer.css";

export interface DemoPointerProps {
  /** Where the tip points, in pixels within the pointer's layer. */
  readonly x: number;
  readonly y: number;
  readonly scale: number;
  /** How long the glide to a new place takes, in milliseconds. */
  readonly move: number;
  /** Each increase plays one tap. */
  readonly tap: number;
  /** A pointing hand instead of an arrow. */
  readonly finger?: boolean;
  /** Bobs while it waits for the user. */
  readonly hint?: boolean;
}

/** The pointer of guided demonstrations, which shows the key to press. */
export function DemoPointer({ x, y, scale, move, tap, finger, hint }: DemoPointerProps) {
  return (
    <div
      className={`demo-pointer${hint ? " is-hint" : ""}`}
      aria-hidden="true"
      style={{ transform: `translate(${x}px, ${y}px)`, transitionDuration: `${move}ms` }}
    >
      {tap > 0 && <span key={`ripple ${tap}`} className="demo-pointer-ripple" />}
      <span key={tap} className={`demo-pointer-shape${tap > 0 ? " is-tapping" : ""}`}>
        {finger ? (
          <span className="demo-pointer-finger" style={{ fontSize: Math.round(40 * scale) }}>
            👆
          </span>
        ) : (
          <svg
            className="demo-pointer-arrow"
            aria-hidden="true"
            width={64}
            height={84}
            viewBox="0 0 64 84"
            style={{ transform: `scale(${1.4 * scale})` }}
          >
            <path d="M0 0V29L6.6 22.9L11.3 33.6L16.2 31.5L11.6 20.9H20.4Z" />
          </svg>
        )}
      </span>
    </div>
  );
}
