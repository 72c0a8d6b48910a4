import { type ReactNode, useRef } from "react";
import { useElementSize } from "../../ui/display/index.ts";

export interface WideContentProps {
  readonly className?: string;
  readonly children: ReactNode;
}

/** Scrolls sideways what is wider than a phone. Then it takes the focus, since arrow keys are the only way for some. */
export function WideContent({ className = "", children }: WideContentProps) {
  const box = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const isWider = useElementSize(content).w > useElementSize(box).w;
  return (
    <div ref={box} className={`hm-wide ${className}`.trim()} tabIndex={isWider ? 0 : undefined}>
      <div ref={content}>{children}</div>
    </div>
  );
}
