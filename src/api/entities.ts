import { localApiRequest } from "./localApi";
import { readLike } from "./readLike";
import { refuseFailure } from "./serviceReply";

type FilterValue = string | number | boolean;

/** Each named field must equal the value, or one of the values under "$in". */
export type Filters = Record<string, FilterValue | { $in: readonly FilterValue[] }>;

function createEntityClient<T>(entity: string, raw: boolean, example?: T) {
  const call = <R>(operation: string, body: Record<string, unknown>) =>
    localApiRequest<R>(`/entities/${encodeURIComponent(entity)}/${operation}`, { body });
  const change = async <R>(operation: string, body: Record<string, unknown>) =>
    refuseFailure(await call<R>(operation, body), `${entity} ${operation}`);
  const rawFlag = raw ? { raw } : {};
  const callForRows = async (operation: string, body: Record<string, unknown>): Promise<T[]> => {
    const reply = await call<T[] | { ok?: unknown } | null>(operation, body);
    // "Nothing found" may come as null, for which the transport hands on the reply's envelope.
    if (reply === null || (!Array.isArray(reply) && reply.ok === true)) return [];
    const rows = readLike(reply, [example]);
    if (Array.isArray(rows)) return rows;
    throw new Error(`${entity} ${operation} returned no list`);
  };

  return {
    list: (orderBy?: string, limit?: number, skip?: number) =>
      callForRows("list", { orderBy, limit, skip, ...rawFlag }),
    filter: (filters: Filters, orderBy?: string, limit?: number, skip?: number) =>
      callForRows("filter", { filters, orderBy, limit, skip, ...rawFlag }),
    get: async (id: string) => {
      const reply = await call<(T & { id?: unknown }) | null>("get", { id, ...rawFlag });
      const record = readLike(reply, example ?? {});
      if (record === undefined) throw new Error(`${entity} get returned no record`);
      return record?.id ? (record as T) : null;
    },
    create: (payload: Partial<T>) => change<T>("create", { payload }),
    update: (id: string, payload: Partial<T>) => change<T>("update", { id, payload }),
    bulkCreate: (rows: readonly Partial<T>[]) => change<T[]>("bulkCreate", { rows }),
    delete: (id: string) => change("delete", { id }),
    deleteMany: (filters: Filters) => change("deleteMany", { filters }),
  };
}

export type EntityClient<T> = ReturnType<typeof createEntityClient<T>>;

/** Records are read by the example, if there is one. */
export function entityClient<T>(entity: string, example?: T): EntityClient<T> {
  return createEntityClient<T>(entity, false, example);
}

/** The read-only form for callers that need records as the backend stores them. */
export function rawEntityClient<T>(
  entity: string,
): Pick<EntityClient<T>, "list" | "filter" | "get"> {
  const { list, filter, get } = createEntityClient<T>(entity, true);
  return { list, filter, get };
}
