import { randomUUID } from "node:crypto";
import { test as base, expect, type Page } from "@playwright/test";

export { expect };

export type Account = "free" | "paid" | "premium" | "admin" | "demo" | "empty";

interface Fault {
  name: string;
  times?: number;
  delayMs?: number;
  status?: number;
  body?: Record<string, unknown>;
  applied?: boolean;
}

interface LoggedCall {
  name: string;
  payload: Record<string, unknown>;
  status: number;
}

/** The embedded backend, seen from a test: a fresh world of its own for each one. */
export class Backend {
  constructor(private readonly page: Page) {}

  private async send(method: "get" | "post" | "delete", path: string, data?: unknown) {
    const reply = await this.page.request[method](`/__dev/${path}`, data ? { data } : {});
    expect(reply.ok(), `${method} /__dev/${path}`).toBe(true);
    return reply;
  }

  async fail(fault: Fault): Promise<void> {
    await this.send("post", "faults", fault);
  }

  async calls(name: string): Promise<LoggedCall[]> {
    const reply = await this.send("get", `calls?name=${encodeURIComponent(name)}`);
    return (await reply.json()) as LoggedCall[];
  }

  async mail(): Promise<{ to: string; subject: string; text: string; link: string }[]> {
    return (await this.send("get", "mail")).json();
  }

  async records<T>(
    entity: string,
    filters: Record<string, unknown>,
    changes?: Record<string, unknown>,
  ): Promise<T[]> {
    return (await this.send("post", `records/${entity}`, { filters, changes })).json();
  }

  /** Calls a backend function as the application would. */
  async ask<T = Record<string, string>>(name: string, payload: Record<string, unknown>) {
    const path = `/api/local/functions/${name}/invoke`;
    const reply = await this.page.request.post(path, { data: { payload } });
    expect(reply.ok(), name).toBe(true);
    const { result, data } = (await reply.json()) as { result?: { data: T }; data?: T };
    return (result?.data ?? data) as T;
  }

  async signIn(account: Account): Promise<void> {
    const data = { email: `${account}@example.com`, password: `${account}-pass` };
    const reply = await this.page.request.post("/api/auth/login", { data });
    expect(reply.ok(), `sign in as ${account}`).toBe(true);
  }
}

/** Chats type their posts for a second or two each; afterwards they are in a hurry. */
export const hurryChats = (page: Page) =>
  page.addInitScript(() => {
    const wait = window.setTimeout;
    const isTyping = (ms = 0) => ms >= 1400 && ms <= 2200;
    window.setTimeout = ((run: () => void, ms?: number, ...rest: unknown[]) =>
      wait(run, isTyping(ms) ? 100 : ms, ...rest)) as typeof setTimeout;
  });

/** Marks the main roads: they are also walked with replies in the other forms a backend may choose. */
export const BOTH_MOODS = "@both-moods";

export interface Options {
  language: string;
  /** "plain": the backend answers in those other forms. */
  mood: "usual" | "plain";
}

/** Each test gets its own backend world and, unless it says otherwise, English texts. */
export const test = base.extend<Options & { backend: Backend }>({
  language: ["en", { option: true }],
  mood: ["usual", { option: true }],
  page: async ({ page, context, baseURL, language, mood }, use) => {
    const url = baseURL ?? "";
    await context.addCookies([
      { name: "dev-world", value: randomUUID(), url },
      { name: "dev-mood", value: mood, url },
    ]);
    await page.addInitScript((locale) => {
      if (!localStorage.getItem("quillmere:locale")) {
        localStorage.setItem("quillmere:locale", locale);
      }
    }, language);
    await use(page);
  },
  backend: async ({ page }, use) => {
    await use(new Backend(page));
  },
});
