/** Classes that stand for one choice among few. */
const CHOICES = {
  display: "hidden contents table block inline inline-block inline-flex inline-grid flex grid",
  position: "static relative absolute fixed sticky",
  visibility: "visible invisible",
  case: "uppercase lowercase capitalize normal-case",
  slant: "italic not-italic",
  line: "underline line-through no-underline",
  "text-align": "text-left text-center text-right text-start text-end text-justify",
  "text-wrap": "text-balance text-pretty text-wrap text-nowrap",
  "font-family": "font-sans font-word font-title font-mono",
  "flex-direction": "flex-row flex-row-reverse flex-col flex-col-reverse",
  "flex-wrap": "flex-wrap flex-wrap-reverse flex-nowrap",
  "border-style": "border-solid border-dashed border-dotted border-none",
  "border-collapse": "border-separate border-collapse",
  "ring-inset": "ring-inset",
  "outline-style": "outline outline-none outline-hidden",
};
const choiceOf = new Map(
  Object.entries(CHOICES).flatMap(([group, names]) =>
    names.split(" ").map((name) => [name, group]),
  ),
);

/** Classes told by their form, found by their first word. The first that fits counts. */
const FORMS: readonly (readonly [words: string, group: string, form: RegExp])[] = [
  ["text", "text-size", /^text-(xs|sm|base|lg|\d?xl|\[[\d.]|\[calc)/],
  ["bg", "bg-image", /^bg-(none|linear)/],
  ["shadow", "shadow", /^shadow(-(none|\d?xs|sm|md|lg|\d?xl|\[.*))?$/],
  [
    "border ring outline decoration stroke",
    "$1-width",
    /^(border(?:-[trblxy])?|ring|outline|decoration|stroke)(-(\d|\[\d).*)?$/,
  ],
  ["from via to", "$1-position", /^(from|via|to)-(\d|\[)/],
  ["min max", "$1", /^((?:min|max)-[wh])\b/],
  ["gap inset space divide overflow translate scale", "$1", /^-?([a-z]+-[xy])\b/],
  ["rounded border", "$1", /^(rounded-[trbl]{1,2}|border-[trblxy])(?=-|$)/],
  ["scroll", "$1", /^-?(scroll-[mp][trblxy]?)-/],
  ["grid auto underline outline line", "$1", /^-?([a-z]+-[a-z]+)-/],
  ["mask", "$1", /^(mask-[trbl]-[a-z]+)-/],
  ["col row", "$1", /^([a-z]+-(?:start|end))-/],
  ["justify place", "$1", /^([a-z]+-(?:items|self))-/],
];
const formsOf = new Map<string, (readonly [group: string, form: RegExp])[]>();
for (const [words, group, form] of FORMS) {
  for (const word of words.split(" ")) {
    formsOf.set(word, [...(formsOf.get(word) ?? []), [group, form]]);
  }
}

const each = (start: string, ends: string, rest = "") =>
  ends.split(" ").map((end) => start + end + rest);

/** What a group settles beside itself. */
const COVERED: Readonly<Record<string, readonly string[]>> = {
  p: each("p", "x y t r b l"),
  px: each("p", "r l"),
  py: each("p", "t b"),
  m: each("m", "x y t r b l"),
  mx: each("m", "r l"),
  my: each("m", "t b"),
  size: ["w", "h"],
  gap: each("gap-", "x y"),
  inset: ["inset-x", "inset-y", "top", "right", "bottom", "left"],
  "inset-x": ["left", "right"],
  "inset-y": ["top", "bottom"],
  overflow: each("overflow-", "x y"),
  truncate: ["whitespace", "overflow", ...each("overflow-", "x y")],
  rounded: each("rounded-", "t r b l tl tr bl br"),
  "rounded-t": each("rounded-", "tl tr"),
  "rounded-r": each("rounded-", "tr br"),
  "rounded-b": each("rounded-", "bl br"),
  "rounded-l": each("rounded-", "tl bl"),
  "border-width": each("border-", "x y t r b l", "-width"),
  "border-x-width": each("border-", "r l", "-width"),
  "border-y-width": each("border-", "t b", "-width"),
  "place-items": ["items", "justify-items"],
  flex: ["basis", "grow", "shrink"],
  "text-size": ["leading"],
};

function groupOf(name: string): string {
  const choice = choiceOf.get(name);
  if (choice) return choice;
  const word = /^-?([a-z]+)/.exec(name)?.[1] ?? name;
  for (const [group, form] of formsOf.get(word) ?? []) {
    const match = form.exec(name);
    if (match) return group.replace("$1", match[1] ?? "");
  }
  return word;
}

/** The groups that a class settles: its own first, then those that it covers. */
export function classGroups(name: string): readonly string[] {
  const own = groupOf(name);
  return [own, ...(COVERED[own] ?? [])];
}
