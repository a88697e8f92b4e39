import { useSearchParams } from "react-router";

const PAGE = "page";

/**
 * Which page of a list is shown, and through which filters. Both stand in the address, so that
 * reloading, going back and a copied link find the same rows. `defaults` names every filter.
 * A short list below other things `staysPut` when its page is turned.
 */
export function useListAddress<Filters extends Record<string, string>>(
  defaults: Filters,
  { staysPut = false } = {},
) {
  const [params, setParams] = useSearchParams();
  const entries = Object.entries(defaults).map(([name, value]) => [
    name,
    params.get(name) ?? value,
  ]);

  // The router hands each call the params of the last render: one call has to bring every change.
  const write = (changes: Readonly<Record<string, string>>) =>
    setParams(
      (current) => {
        const next = new URLSearchParams(current);
        for (const [name, value] of Object.entries(changes)) {
          if (value === (name === PAGE ? "1" : defaults[name])) next.delete(name);
          else next.set(name, value);
        }
        return next;
      },
      { replace: true },
    );

  return {
    filters: Object.fromEntries(entries) as { [Name in keyof Filters]: string },
    /** Other filters give another list, which starts at its first page. */
    setFilters: (changes: Partial<Record<keyof Filters, string>>) =>
      write({ ...(changes as Record<string, string>), [PAGE]: "1" }),
    /** Counted from 0; the address counts from 1. */
    page: Math.max(0, Math.trunc(Number(params.get(PAGE)) || 1) - 1),
    setPage: (page: number) => {
      // The pager stands below the rows; the next ones are read from the top.
      if (!staysPut) window.scrollTo(0, 0);
      write({ [PAGE]: String(page + 1) });
    },
  };
}
