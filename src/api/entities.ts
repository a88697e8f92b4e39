import { localApiRequest } from "./localApi";

type FilterValue = string | number | boolean;

/** Each named field must equal the value, or one of the values under "$in". */
export type Filters = Record<string, FilterValue | { $in: readonly FilterValue[] }>;

function createEntityClient<T>(entity: string, raw: boolean) {
  const call = <R>(operation: string, body: Record<string, unknown>) =>
    localApiRequest<R>(`/entities/${encodeURIComponent(entity)}/${operation}`, { body });
  const rawFlag = raw ? { raw } : {};

  return {
    list: (orderBy?: string, limit?: number, skip?: number) =>
      call<T[]>("list", { orderBy, limit, skip, ...rawFlag }),
    filter: (filters: Filters, orderBy?: string, limit?: number, skip?: number) =>
      call<T[]>("filter", { filters, orderBy, limit, skip, ...rawFlag }),
    get: (id: string) => call<T | null>("get", { id, ...rawFlag }),
    create: (payload: Partial<T>) => call<T>("create", { payload }),
    update: (id: string, payload: Partial<T>) => call<T>("update", { id, payload }),
    bulkCreate: (rows: readonly Partial<T>[]) => call<T[]>("bulkCreate", { rows }),
    delete: (id: string) => call("delete", { id }),
    deleteMany: (filters: Filters) => call("deleteMany", { filters }),
  };
}

export type EntityClient<T> = ReturnType<typeof createEntityClient<T>>;

export function entityClient<T>(entity: string): EntityClient<T> {
  return createEntityClient<T>(entity, false);
}

/** The read-only form for callers that need records as the backend stores them. */
export function rawEntityClient<T>(
  entity: string,
): Pick<EntityClient<T>, "list" | "filter" | "get"> {
  const { list, filter, get } = createEntityClient<T>(entity, true);
  return { list, filter, get };
}
