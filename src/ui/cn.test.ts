import { expect, test } from "vitest";
import { cn } from "./cn";

test.each([
  ["px-2 py-1 p-3", "p-3"],
  ["p-3 px-2", "p-3 px-2"],
  ["text-sm text-primary text-lg", "text-primary text-lg"],
  ["border border-input border-dashed border-2", "border-input border-dashed border-2"],
  ["hover:bg-accent bg-card hover:bg-muted", "bg-card hover:bg-muted"],
  ["[&_svg]:size-4 size-5 [&_svg]:w-3", "[&_svg]:size-4 size-5 [&_svg]:w-3"],
  ["hidden md:flex flex", "md:flex flex"],
])("%s", (classes, left) => {
  expect(cn(classes, false, undefined)).toBe(left);
});
