import "@/i18n/loadAllMessages";
import { expect, test } from "vitest";
import { translate } from "@/i18n/translate";
import { posShares } from "./posShares";
import { parseEcdictExchange } from "./wordForms";

test.each([
  [
    "p:went/d:gone/i:going/3:goes/0:go",
    "Past Tense went|Past Tense gone|Present Participle going|Third Person Singular goes|Base Form go",
  ],
  ["p:walked/d:walked", "Past Tense walked"],
  ["x:foo/:bar/baz/s:/ r : lighter /1:p", "Comparative lighter"],
  [null, ""],
])("the word forms %j", (exchange, expected) => {
  const forms = parseEcdictExchange(exchange, (key) => translate("en", key));
  expect(forms.map(({ label, value }) => `${label} ${value}`).join("|")).toBe(expected);
});

test("weights of parts of speech are readable, other texts stay", () => {
  expect(posShares("v:20/n:80")).toBe("n. 80% · v. 20%");
  expect(posShares("n:100")).toBe("n.");
  expect(posShares("n., v.")).toBe("n., v.");
});
