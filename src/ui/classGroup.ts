/** Classes that style the same thing, told by their form. The first that fits counts. */
const GROUPS: readonly (readonly [group: string, form: RegExp])[] = [
  ["display", /^(hidden|contents|table|block|inline|(inline-)?(block|flex|grid))$/],
  ["position", /^(static|relative|absolute|fixed|sticky)$/],
  ["visibility", /^(in)?visible$/],
  ["case", /^(uppercase|lowercase|capitalize|normal-case)$/],
  ["slant", /^(not-)?italic$/],
  ["line", /^(underline|line-through|no-underline)$/],
  ["text-size", /^text-(xs|sm|base|lg|\d?xl|\[[\d.]|\[calc)/],
  ["text-align", /^text-(left|center|right|start|end|justify)$/],
  ["text-wrap", /^text-(balance|pretty|wrap|nowrap)$/],
  ["font-family", /^font-(sans|word|title|mono)$/],
  ["flex-direction", /^flex-(row|col)/],
  ["flex-wrap", /^flex-(no)?wrap/],
  ["bg-image", /^bg-(none|linear)/],
  ["border-style", /^border-(solid|dashed|dotted|none)$/],
  ["border-collapse", /^border-(collapse|separate)$/],
  ["ring-inset", /^ring-inset$/],
  ["outline-style", /^outline(-none|-hidden)?$/],
  ["shadow", /^shadow(-(none|\d?xs|sm|md|lg|\d?xl|\[.*))?$/],
  ["$1-width", /^(border(?:-[trblxy])?|ring|outline|decoration|stroke)(-(\d|\[\d).*)?$/],
  ["$1-position", /^(from|via|to)-(\d|\[)/],
  ["$1", /^-?((?:min|max)-[wh]|(?:gap|inset|space|divide|overflow|translate|scale)-[xy])\b/],
  ["$1", /^(rounded-[trbl]{1,2}|border-[trblxy])(?=-|$)/],
  ["$1", /^-?(scroll-[mp][trblxy]?|(?:grid|auto|underline|outline|line|mask-[trbl])-[a-z]+)-/],
  ["$1", /^((?:col|row)-(?:start|end)|(?:justify|place)-(?:items|self))-/],
  ["$1", /^-?([a-z]+)/],
];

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

/** The groups that a class settles: its own first, then those that it covers. */
export function classGroups(name: string): readonly string[] {
  for (const [group, form] of GROUPS) {
    const match = form.exec(name);
    if (match) {
      const own = group.replace("$1", match[1] ?? "");
      return [own, ...(COVERED[own] ?? [])];
    }
  }
  return [name];
}
