/** 200,000 over 30 years at 6 % a year, paid back monthly. */
export const loanSetupScript = "360 n 6 g i 200000 pv 0 fv";
