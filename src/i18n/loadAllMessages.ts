import { SUPPORTED_LOCALES } from "./locale";
import { loadMessages } from "./translate";

/** Runs before the unit tests, which look texts up in any language. */
await Promise.all(SUPPORTED_LOCALES.map(loadMessages));
