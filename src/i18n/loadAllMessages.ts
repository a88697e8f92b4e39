import { SUPPORTED_LOCALES } from "./locale";
import { loadMessages, withTexts, type MessageArea } from "./translate";

const LATER_AREAS: readonly MessageArea[] = ["learner", "site", "voice", "admin"];

/** For unit tests that look texts up, in any language. */
await Promise.all(LATER_AREAS.map((area) => withTexts(area, Promise.resolve())));
await Promise.all(SUPPORTED_LOCALES.map(loadMessages));
