import { translate } from "../../ui/services/texts.ts";

export interface HingeReadoutProps {
  readonly hinge: number;
  readonly elevation: number;
}

/** Says how the device stands on the table, in place of the viewer's hint. */
export function HingeReadout({ hinge, elevation }: HingeReadoutProps) {
  return (
    <div className="vqr-hinge" role="status">
      <svg width={16} height={16} viewBox="0 0 16 16" aria-hidden="true">
        <path d="M14 13H2L10 3" fill="none" stroke="currentColor" strokeWidth={1.8} strokeLinejoin="round" />
      </svg>
      {translate("duo.hingeReadout", { hinge, view: elevation })}
    </div>
  );
}
