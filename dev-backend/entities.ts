import { isAdministrator } from "./context";
import type { BackendApp, Context } from "./functions/types";
import { type Fields, fields, list, number, text } from "./readers";
import type { StoredRecord, UserRecord } from "./records";
import { Refusal } from "./refusal";
import { setVocabularyWords } from "./vocabularyWords";

interface EntityRule {
  /** Which records a learner may see; administrators see all. */
  visible(row: StoredRecord, user: UserRecord, context: Context): boolean;
  /** What a learner may write; administrators may write all. */
  learnerWrites?(operation: string, payload: Fields): boolean;
}

const everyone = () => true;
const owner = (row: StoredRecord, user: UserRecord) => row.user_email === user.email;
const nobody = () => false;

const ownOrSystemList = (row: StoredRecord | undefined, user: UserRecord) =>
  row !== undefined && (row.is_system === true || row.created_by === user.email);

const rules: Record<string, EntityRule> = {
  WordV2: {
    visible: everyone,
    learnerWrites: (operation, payload) =>
      operation === "update" && Object.keys(payload).join() === "audio_script",
  },
  WordSense: { visible: everyone },
  VocabularyList: { visible: ownOrSystemList },
  VocabularyWord: {
    visible: (row, user, { world }) =>
      ownOrSystemList(world.records("VocabularyList").get(text(row.vocabulary_id)), user),
  },
  UserWordProgress: { visible: owner },
  UserVocabularyLearningState: { visible: (row, user) => row.user_id === user.email },
  WordFeedback: { visible: owner, learnerWrites: (operation) => operation === "create" },
  MembershipTier: { visible: everyone },
  WordSenseImportRun: { visible: nobody },
  AdminGenerationRecord: { visible: nobody },
  ReinforcementQuestion: { visible: nobody },
  QuestionType: { visible: nobody },
  QuestionPromptVersion: { visible: nobody },
  QuestionBatch: { visible: nobody },
  QuestionBatchItem: { visible: nobody },
  QuestionImportQueue: { visible: nobody },
  QuestionSupplyRequest: { visible: nobody },
};

const READS = ["list", "filter", "get"];

export function addEntityRoutes(app: BackendApp): void {
  app.post("/api/local/entities/:name/:operation", async (c) => {
    const { name, operation } = c.req.param();
    const rule = Object.hasOwn(rules, name) ? rules[name] : undefined;
    if (!rule) throw new Refusal(404, { error: `Unknown entity ${name}` });
    const body = fields(await c.req.json());
    return c.json({ ok: true, result: perform(name, rule, operation, body, c.var.context) });
  });
}

function perform(
  name: string,
  rule: EntityRule,
  operation: string,
  body: Fields,
  context: Context,
): unknown {
  const user = context.requireUser();
  const admin = isAdministrator(user);
  const rows = context.world.records(name);
  const payload = fields(body.payload);
  if (!READS.includes(operation) && !admin && !rule.learnerWrites?.(operation, payload)) {
    throw new Refusal(403, { error: "admin_required" });
  }
  const visible = (row: StoredRecord) => admin || rule.visible(row, user, context);
  const existing = () => {
    const row = rows.get(text(body.id));
    if (!row || !visible(row)) throw new Refusal(404, { error: `${name} not found` });
    return row;
  };

  switch (operation) {
    case "list":
    case "filter": {
      const found = rows
        .filter(fields(body.filters), { orderBy: text(body.orderBy) })
        .filter(visible);
      const skip = number(body.skip);
      return found.slice(skip, skip + number(body.limit, found.length));
    }
    case "get":
      return existing();
    case "create":
      return rows.create(newRecord(name, payload, user));
    case "bulkCreate":
      return list(body.rows).map((row) => rows.create(newRecord(name, fields(row), user)));
    case "update": {
      const { id } = existing();
      const updated = rows.update(id, payload);
      if (name !== "VocabularyList" || !Array.isArray(payload.word_ids)) return updated;
      setVocabularyWords(context.world, id, payload.word_ids.map(text));
      return rows.get(id);
    }
    case "delete":
      return { deleted: rows.delete(existing().id) };
    case "deleteMany":
      if (Object.keys(fields(body.filters)).length === 0) {
        throw new Refusal(400, { error: "deleteMany needs a filter" });
      }
      return { deleted: rows.deleteMany(fields(body.filters)) };
    default:
      throw new Refusal(404, { error: `Unknown operation ${name}.${operation}` });
  }
}

function newRecord(name: string, payload: Fields, user: UserRecord): Fields {
  if (name === "WordFeedback") return { ...payload, user_email: user.email, status: "pending" };
  if (name !== "WordV2") return payload;
  const { difficulty, tags, meanings } = payload;
  return {
    ...payload,
    ref: text(payload.ref) || `word:${text(payload.word).toLowerCase()}`,
    detail_content: payload.detail_content ?? { difficulty, tags, meanings },
  };
}
