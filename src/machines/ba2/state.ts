import type { FinDate } from "../../numeric/index.ts";
import type { AngleUnit } from "../screen.ts";

/**
 * Settings, memories and worksheet data: all that RESET clears. It is stored as it stands, so its names are
 * the stored names. Numbers are decimal texts.
 */
export interface Ba2State {
  /** Decimals shown; 9 is the floating display. */
  dec: number;
  angle: AngleUnit;
  dateEU: boolean;
  sepEU: boolean;
  /** Algebraic precedence instead of chain order. */
  aos: boolean;
  mem: string[];
  tvm: {
    N: string;
    I: string;
    PV: string;
    PMT: string;
    FV: string;
    PY: string;
    CY: string;
    /** Payments at the beginning of each period. */
    bgn: boolean;
  };
  amort: { P1: string; P2: string };
  /** The initial flow, the later flows and how often each of them comes. */
  cf: { cf0: string; c: string[]; f: string[] };
  npv: { I: string; NPV: string };
  irr: string;
  bond: {
    sdt: FinDate;
    cpn: string;
    rdt: FinDate;
    rv: string;
    d360: boolean;
    annual: boolean;
    yld: string;
    pri: string;
  };
  depr: { m: number; lif: string; m01: string; db: string; cst: string; sal: string; yr: string };
  data: { x: string[]; y: string[] };
  stat: { m: number; xp: string; yp: string };
  brk: { FC: string; VC: string; P: string; PFT: string; Q: string };
  prof: { CST: string; SEL: string; MAR: string };
  iconv: { NOM: string; EFF: string; CY: string };
  pch: { OLD: string; NEW: string; PCT: string; PD: string };
  date: { d1: FinDate; d2: FinDate; dbd: string; d360: boolean };
}

const MEMORIES = 10;
export const MOST_FLOWS = 32;
export const MOST_POINTS = 50;

const firstDate = (): FinDate => ({ y: 1990, m: 12, d: 31 });

export function defaultState(): Ba2State {
  return {
    dec: 2,
    angle: "DEG",
    dateEU: false,
    sepEU: false,
    aos: false,
    mem: new Array<string>(MEMORIES).fill("0"),
    tvm: { N: "0", I: "0", PV: "0", PMT: "0", FV: "0", PY: "1", CY: "1", bgn: false },
    amort: { P1: "1", P2: "1" },
    cf: { cf0: "0", c: [], f: [] },
    npv: { I: "0", NPV: "0" },
    irr: "0",
    bond: {
      sdt: firstDate(),
      cpn: "0",
      rdt: firstDate(),
      rv: "100",
      d360: false,
      annual: false,
      yld: "0",
      pri: "0",
    },
    depr: { m: 0, lif: "1", m01: "1", db: "200", cst: "0", sal: "0", yr: "1" },
    data: { x: [], y: [] },
    stat: { m: 0, xp: "0", yp: "0" },
    brk: { FC: "0", VC: "0", P: "0", PFT: "0", Q: "0" },
    prof: { CST: "0", SEL: "0", MAR: "0" },
    iconv: { NOM: "0", EFF: "0", CY: "1" },
    pch: { OLD: "0", NEW: "0", PCT: "0", PD: "1" },
    date: { d1: firstDate(), d2: firstDate(), dbd: "0", d360: false },
  };
}
