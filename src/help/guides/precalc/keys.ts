import { openers } from "../../writing/openers.ts";

/* Keys that several guides of this course share. The six matrix lists enter the rows 1 2 and 3 4 as one matrix. */

/** Ends in the Y= editor at an empty Y1, with nothing else to draw. */
export const ti84EmptyGraph = `${openers.ti84.functionGraphs} ${openers.ti84.noStatisticsPlots} ${openers.ti84.emptyFunctions}`;

/** Radians too: in degrees the curve would hardly leave its first point. */
export const ti84ParametricGraphs = "mode down down left enter down left left right enter 2nd mode";
export const ti84PolarGraphs = "mode down down left enter down right right enter 2nd mode";

export const ti84Matrix =
  "2nd mul 2nd mul 1 comma 2 2nd sub 2nd mul 3 comma 4 2nd sub 2nd sub sto 2nd inv 1 enter";
export const casio991Matrix = "menu 4 optn 1 1 2 2 1 eq 2 eq 3 eq 4 eq";
export const casiocgMatrix = `${openers.casiocg.matrixA} 1 exe 2 exe 3 exe 4 exe exit exit`;
export const nspireMatrix = "ctrl lparen 1 comma 2 ctrl comma 3 comma 4 ctrl rparen";
export const hp42sMatrix = "2 enter 2 shift 9 sigma xeq 1 ln 2 ln 3 ln 4 exit";
export const hp48Matrix = "lshift 9 lshift 9 1 spc 2 right right lshift 9 3 spc 4 enter";
