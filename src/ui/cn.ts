import { classGroups } from "./classGroup";

type ClassValue = string | false | null | undefined;

const merged = new Map<string, string>();

/** Where the states end in which a class applies: after the last colon outside of brackets. */
function endOfStates(name: string): number {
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

function merge(classes: string): string {
  const settled = new Set<string>();
  const isShown = (name: string) => {
    const end = endOfStates(name);
    const states = name.slice(0, end) + (name.endsWith("!") ? "!" : "");
    const [own, ...covered] = classGroups(name.slice(end)).map((group) => states + group);
    if (!own || settled.has(own)) return false;
    for (const group of [own, ...covered]) settled.add(group);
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
