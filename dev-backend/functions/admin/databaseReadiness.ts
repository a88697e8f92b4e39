import type { FunctionTable } from "../types";
import { forAdministrators } from "./pointsAdmin";

const TABLES = ["users", "words_v2", "word_senses", "vocabulary_lists", "reinforcement_questions"];

export const databaseReadinessFunctions: FunctionTable = {
  databaseReadinessService: forAdministrators(() => ({
    api: { ok: true, service: "embedded backend" },
    connection: { ok: true, database_name: "memory", schema_name: "public" },
    schema: {
      ready: false,
      version_status: "one table missing",
      critical_tables: [
        ...TABLES.map((table) => ({ table, exists: true })),
        { table: "speech_lab_takes", exists: false },
      ],
    },
    counts: { users: 6, words_v2: 103_976, word_senses: 41_250 },
  })),
};
