import type { Entities, StoredRecord } from "./records";
import { seedRecords } from "./seed/seedRecords";
import { Collection } from "./store";

export interface Mail {
  to: string;
  subject: string;
  text: string;
  /** A path of this site. */
  link: string | null;
  sent_at: string;
}

export interface Call {
  /** "service.action", "functionName", "Entity.operation" or "auth/login". */
  name: string;
  payload: unknown;
  /** The signed-in user's e-mail. */
  user: string | null;
  at: string;
  /** The HTTP status of the reply; 0 while the call is running. */
  status: number;
}

export interface Fault {
  name: string;
  /** How many calls are still to be hit; -1 for every one until the faults are cleared. */
  times: number;
  delayMs: number;
  /** Without it the call is only delayed. */
  failure: { status: number; body: unknown } | null;
  /** The call takes effect and only its reply is lost. */
  applied: boolean;
}

/** Everything that one visitor can see and change. */
export class World {
  /** Session token to user id. */
  readonly sessions = new Map<string, string>();
  readonly mails: Mail[] = [];
  readonly calls: Call[] = [];
  readonly faults: Fault[] = [];
  private readonly collections = new Map<string, Collection<StoredRecord>>();
  private lastId = 1000;

  /** The records of an entity, seeded on first use. */
  records<N extends keyof Entities>(entity: N): Collection<Entities[N]>;
  records(entity: string): Collection<StoredRecord>;
  records(entity: string): unknown {
    let collection = this.collections.get(entity);
    if (!collection) {
      collection = new Collection(
        () => this.newId(entity.toLowerCase()),
        () => new Date().toISOString(),
        structuredClone(seedRecords(entity)),
      );
      this.collections.set(entity, collection);
    }
    return collection;
  }

  newId(prefix: string): string {
    this.lastId += 1;
    return `${prefix}_${this.lastId}`;
  }
}

/**
 * Further state of one function family, made for each world on first use:
 * `const quotas = worldState(() => new Map<string, number>())`, then `quotas(world)`.
 */
export function worldState<T extends object>(create: (world: World) => T): (world: World) => T {
  const states = new WeakMap<World, T>();
  return (world) => {
    const state = states.get(world) ?? create(world);
    states.set(world, state);
    return state;
  };
}

const KEPT_WORLDS = 200;

/** The worlds by their key. The one that was unused for longest makes room for a new one. */
export class Worlds {
  private readonly worlds = new Map<string, World>();

  get(key: string): World {
    const world = this.worlds.get(key) ?? new World();
    this.worlds.delete(key);
    this.worlds.set(key, world);
    for (const oldest of this.worlds.keys()) {
      if (this.worlds.size <= KEPT_WORLDS) break;
      this.worlds.delete(oldest);
    }
    return world;
  }

  reset(key: string): void {
    this.worlds.delete(key);
  }
}
