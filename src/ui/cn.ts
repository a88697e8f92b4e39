import { twMerge } from "tailwind-merge";

type ClassValue = string | false | null | undefined;

/** Joins class names; of two that style the same thing, the later one stays. */
export function cn(...classes: ClassValue[]): string {
  return twMerge(classes);
}
