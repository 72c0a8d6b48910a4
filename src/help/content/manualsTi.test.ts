/*
 * Registers the manual tests for the models of the "ti" family.
 */
import { testManuals } from "./manualTests.ts";

testManuals("ti");
