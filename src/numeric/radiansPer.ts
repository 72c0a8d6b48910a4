/** The radians in one of each angle unit. */
export const radiansPer = { RAD: 1, DEG: Math.PI / 180, GRAD: Math.PI / 200 } as const;
