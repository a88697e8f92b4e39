import { classGroups } from "./classGroup";

type ClassValue = string | false | null | undefined;

const merged = new Map<string, string>();
/** What each class settles: the same few stand on nearly every element. */
const settledBy = new Map<string, readonly string[]>();

/** Where the states end in which a class applies: after the last colon outside of brackets. */
function endOfStates(name: string): number {
  if (!name.includes(":")) return 0;
  let depth = 0;
  let end = 0;
  for (let index = 0; index < name.length; index += 1) {
    const letter = name[index] ?? "";
    if ("[(".includes(letter)) depth += 1;
    else if ("])".includes(letter)) depth -= 1;
    else if (letter === ":" && depth === 0) end = index + 1;
  }
  return end;
}

function groupsOf(name: string): readonly string[] {
  let groups = settledBy.get(name);
  if (!groups) {
    const end = endOfStates(name);
    const states = name.slice(0, end) + (name.endsWith("!") ? "!" : "");
    groups = classGroups(name.slice(end)).map((group) => states + group);
    settledBy.set(name, groups);
  }
  return groups;
}

function merge(classes: string): string {
  const settled = new Set<string>();
  const isShown = (name: string) => {
    const groups = groupsOf(name);
    if (settled.has(groups[0] ?? "")) return false;
    for (const group of groups) settled.add(group);
    return true;
  };
  return classes.split(/\s+/).reverse().filter(isShown).reverse().join(" ");
}

/** Joins class names; of two that style the same thing, the later one stays. */
export function cn(...classes: ClassValue[]): string {
  const all = classes.filter(Boolean).join(" ");
  const known = merged.get(all);
  if (known !== undefined) return known;
  const result = merge(all);
  merged.set(all, result);
  return result;
}
