import type { SelectOption } from "@/ui/Select";

/** A stored value that is none of the choices stays in sight, and stays. */
export const withStored = (options: readonly SelectOption[], value: string) =>
  options.some((option) => option.value === value)
    ? options
    : [...options, { value, label: value }];
