/*
 * Compares `getSpeechDisplayText` with exact expected strings, blanks included, for speech markup
 * that is removed and for text that must come back untouched.
 */
import { expect, test } from "vitest";
import { getSpeechDisplayText } from "./getSpeechDisplayText";

// Each row holds a title, the input and the expected text. Where input and expected text are
// equal, the markup is unbalanced, unknown or beside a "speak". `&#x110000;` stays because it is
// one above the last code point, and `&amp;lt;` becomes `&lt;` because replaced text is not
// searched again.
test.each([
  ["plain text stays", "Tom &amp; I < 3 <b>friends</b> ", "Tom &amp; I < 3 <b>friends</b> "],
  ["nothing", "", ""],
  ["a whole speech", ' <speak>\n Hi,<break time="1s"/>Tom. </speak>\n', "Hi,Tom."],
  ["a fragment", "Wait <break/> here", "Wait  here"],
  ["siblings", "<s>One.</s><s>Two.</s>", "One.Two."],
  [
    "references",
    "<speak>2 &lt; 3 &AMP; &#x1F600;&#33; &#x110000; &amp</speak>",
    "2 < 3 & 😀! &#x110000; &amp",
  ],
  ["a reference is decoded once", "<speak>&amp;lt; &am<break/>p;</speak>", "&lt; &amp;"],
  ["unknown elements lose their tags", "<p>so <b>big</b></p>", "so big"],
  ["a lone < is text", "<speak>1 < 2 <3</speak>", "1 < 2 <3"],
  ["blanks in tags", "<sub alias = 'x'id=\"y\" >H2O</sub >", "H2O"],
  ["a value with a bare &", '<p>a<mark name="b&c"/>d</p>', 'a<mark name="b&c"/>d'],
  ["no blank after the name", '<p>a<marka="b"/>', '<p>a<marka="b"/>'],
  ["words beside a speech", "<speak>Hi</speak> there", "<speak>Hi</speak> there"],
  ["an element beside a speech", "<speak>Hi</speak><break/>", "<speak>Hi</speak><break/>"],
  ["not closed", "<speak>Hi", "<speak>Hi"],
  ["crossed", "<p><s>Hi</p></s>", "<p><s>Hi</p></s>"],
  ["only closed", "Hi</p>", "Hi</p>"],
  ["another case is another element", "<Speak>Hi</Speak>", "<Speak>Hi</Speak>"],
])("%s", (_, text, shown) => {
  expect(getSpeechDisplayText(text)).toBe(shown);
});
