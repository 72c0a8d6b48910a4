/*
 * Registers the manual tests for the models of the "casio" family.
 */
import { testManuals } from "./manualTests.ts";

testManuals("casio");
