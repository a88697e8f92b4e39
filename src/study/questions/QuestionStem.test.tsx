// @vitest-environment jsdom
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { QuestionStem } from "./QuestionStem";

test.each([
  ["**light** 是什么意思？", { p: ["light 是什么意思？"], strong: ["light"], blockquote: [] }],
  [
    "选择 **注意：**的意思：\n> Turn **it** off.\n> Now.",
    {
      p: ["选择 注意：的意思：", "Turn it off.\nNow."],
      strong: ["注意：", "it"],
      blockquote: ["Turn it off.\nNow."],
    },
  ],
  ["填空：\n______\n\n2 ** 3", { p: ["填空：\n______", "2 ** 3"], strong: [], blockquote: [] }],
])("%j", (text, parts) => {
  const stem = document.createElement("div");
  stem.innerHTML = renderToStaticMarkup(<QuestionStem text={text} />);
  for (const [tag, texts] of Object.entries(parts)) {
    expect(Array.from(stem.querySelectorAll(tag), (part) => part.textContent)).toEqual(texts);
  }
});
