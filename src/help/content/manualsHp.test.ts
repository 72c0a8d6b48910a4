/*
 * Registers the manual tests for the models of the "hp" family.
 */
import { testManuals } from "./manualTests.ts";

testManuals("hp");
