/*
 * Lists the personas that hold memories and clears one of them, both through `voiceApiFetch`.
 * `PERSONAS_KEY` joins the two: the list is cached under it, and the clearing write names it as
 * touched.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { unwrapServiceReply } from "@/api/serviceReply";
import { write } from "@/api/write";
import { voiceApiFetch } from "@/voice/practice/api/voiceClient";

const personaMemory = {
  persona_key: "",
  ...maybe({ display_names: [""], session_count: 0, last_session_at: "" }),
};
export type PersonaMemory = typeof personaMemory;

const PERSONAS_KEY = ["persona-memories"];

/** The roles that remember earlier conversations with the person. */
export const personaMemoriesQuery = () =>
  queryOptions({
    queryKey: PERSONAS_KEY,
    queryFn: async () => {
      // The reply is unwrapped here, and one without `personas` becomes an empty list.
      const reply = await voiceApiFetch("/memory/personas");
      return unwrapServiceReply(reply, { personas: [personaMemory] }).personas ?? [];
    },
    staleTime: 30_000,
  });

export const personaMemoryClearWrite = write(
  (personaKey: string) =>
    voiceApiFetch("/memory/clear", { method: "POST", json: { persona_key: personaKey } }),
  () => [PERSONAS_KEY],
);
