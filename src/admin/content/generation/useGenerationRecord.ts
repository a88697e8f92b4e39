import { useQuery, useQueryClient } from "@tanstack/react-query";
import { useRef } from "react";
import { createRuns } from "@/platform/latestOnly";
import { generationRecordQuery, saveGenerationRecord } from "../api/contentGeneration";
import type { Checkpoint } from "./contentRun";

const saves = createRuns();

/** How far a vocabulary has got with this choice of content. */
export function useGenerationRecord(
  vocabulary: { id: string; name: string },
  types: readonly string[],
) {
  const queryClient = useQueryClient();
  const content_types = types.toSorted();
  const content_types_key = content_types.join();
  const query = generationRecordQuery(vocabulary.id, content_types_key);
  const { queryKey } = query;
  const load = useQuery(query);
  const record = load.data;
  const lastSave = useRef<Promise<unknown>>(Promise.resolve());

  /** Saves to the record that this choice began with, whatever is chosen meanwhile. */
  const createSaver = () => {
    let id = record?.id;
    return (checkpoint: Checkpoint): Promise<unknown> => {
      const { cursor, status } = checkpoint;
      const isLatest = saves.begin();
      // Seen at once, for the next press may start a run from here.
      queryClient.setQueryData(queryKey, (known) => ({ id: known?.id ?? "", cursor, status }));
      const send = async () => {
        id ||= queryClient.getQueryData(queryKey)?.id;
        id = await saveGenerationRecord(id, {
          vocab_id: vocabulary.id,
          vocab_name: vocabulary.name,
          content_types_key,
          content_types,
          last_run_at: new Date().toISOString(),
          ...checkpoint,
        });
        // What a later press has set stays; what was read again after a failed save is older than this.
        queryClient.setQueryData(queryKey, (known) => ({
          cursor,
          status,
          ...(!isLatest() && known),
          id: id ?? "",
        }));
      };
      // Two at once could make two records, or leave the older cursor behind.
      const saving = lastSave.current.then(send);
      lastSave.current = saving.catch(() => queryClient.invalidateQueries({ queryKey }));
      return saving;
    };
  };

  return {
    /** Null when there is none; undefined until that is known. */
    record,
    load,
    createSaver,
    /** Newer than `record` within a press that has just moved it. */
    readCursor: () => queryClient.getQueryData(queryKey)?.cursor ?? 0,
  };
}
