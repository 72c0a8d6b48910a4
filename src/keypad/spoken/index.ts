/** What the keypad offers to people who don't see or touch it. It follows the keys' picture. */
export { arrowName, keyName, legendOnLayer } from "./keyNames.ts";
export { isNavigationKey, nextKey } from "./keyNavigation.ts";
