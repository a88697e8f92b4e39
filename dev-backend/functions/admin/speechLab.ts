/*
 * Runs a listening lab for synthetic speech: sample lines are turned into takes for chosen voices,
 * administrators score the takes, and the scores are averaged per voice route. plan_batch hands
 * out a token that generate_batch requires, together with an idempotency key that stops a batch
 * from being made twice. Takes point to samples by sample_id and ratings to takes by
 * generation_id. A user's own rating decides whether ownView shows which voice made a take.
 */
import { type Fields, flag, number, text } from "../../readers";
import type { StoredRecord } from "../../records";
import { Refusal } from "../../refusal";
import { labSamples } from "../../seed/console";
import { worldState } from "../../world";
import { byAction, type Context, type FunctionTable } from "../types";
import { speechUrl } from "../words/audio";
import { forAdministrators } from "./pointsAdmin";

/**
 * These names are also the field names in a rating. They drive the total, the my_ fields in
 * ownView and the avg_ fields in summarize, so a change here reaches all three.
 */
const CRITERIA = [
  "naturalness",
  "contextual_tone",
  "role_fit",
  "clarity",
  "learner_repeatability",
  "artifact_free",
];

/** Which batches have been generated, by their idempotency key. */
const batches = worldState(() => new Set<string>());

const samples = ({ world }: Context) => world.records("LabSample");
const takes = ({ world }: Context) => world.records("LabTake");
const ratings = ({ world }: Context) => world.records("LabRating");

/**
 * Reads the sample's current text on each call, so an edit between planning and generating shows
 * up in what is spoken.
 */
const textOf = (item: Fields, context: Context) =>
  text(samples(context).get(text(item.sample_id))?.text);

/**
 * Built from the number of items and the length of their JSON: a list holding one item {"takes":2}
 * is 13 characters long and gives "plan-1-13". The client must send the items back in the shape it
 * planned them.
 */
const tokenFor = (items: Fields[]) => `plan-${items.length}-${JSON.stringify(items).length}`;

/**
 * Shapes a take for the current user. Until that user has rated it, the fields that tell the voice
 * route are left out, while the number of ratings and their average are shown in either case.
 */
function ownView(take: StoredRecord, context: Context): Fields {
  const all = ratings(context).filter({ generation_id: take.id });
  const own = all.find(({ rated_by }) => rated_by === context.requireUser().email);
  // Whatever is not named here stays in blind and is shown before rating, so a new take field that
  // gives away the route has to be added to this list.
  const {
    provider_adapter: _p,
    voice_family: _f,
    model: _m,
    voice: _v,
    variant: _w,
    latency_ms: _l,
    ...blind
  } = take as Fields;
  // The average is null without ratings, since dividing by zero rows would give NaN. The user's
  // own scores are added only when a rating of theirs exists.
  return {
    ...(own ? take : blind),
    revealed: own !== undefined,
    rated_by_me: own !== undefined,
    rating_count: all.length,
    rating_avg: all.length > 0 ? average(all, "total") : null,
    ...(own && {
      my_total_score: own.total,
      my_notes: own.notes,
      my_preferred: own.preferred,
      ...Object.fromEntries(CRITERIA.map((key) => [`my_${key}`, own[key]])),
    }),
  };
}

/**
 * Needs at least one row. ownView checks the count first, and summarize groups only takes that
 * have a rating.
 */
const average = (rows: Fields[], field: string) =>
  rows.reduce((sum, row) => sum + number(row[field]), 0) / rows.length;

function summarize(sample_id: unknown, context: Context) {
  const routes = new Map<string, StoredRecord[]>();
  for (const take of takes(context).filter({ sample_id })) {
    // Takes without a rating are skipped, which also guarantees that each group below has rows to
    // average.
    if (!ratings(context).find({ generation_id: take.id })) continue;
    // Takes with the same provider, family, voice and variant form one route. The model is not
    // part of the key, so takes that differ just in model are averaged together.
    const key = [take.provider_adapter, take.voice_family, take.voice, take.variant].join();
    routes.set(key, [...(routes.get(key) ?? []), take]);
  }
  return [...routes.values()].map((group) => {
    // Averages run over ratings, not over takes. One take scored 80, 90 and 100 and another scored
    // 50 give 320 / 4 = 80, with takes 2 and ratings 4.
    const rows = group.flatMap(({ id }) => ratings(context).filter({ generation_id: id }));
    // The first take can stand for the group, because these four fields are the ones the group was
    // formed by.
    const { provider_adapter, voice_family, voice, variant } = group[0] as Fields;
    return {
      provider_adapter,
      voice_family,
      voice,
      variant,
      takes: group.length,
      ratings: rows.length,
      avg_total: average(rows, "total"),
      ...Object.fromEntries(CRITERIA.map((key) => [`avg_${key}`, average(rows, key)])),
      preferred_count: rows.filter(({ preferred }) => preferred).length,
    };
  });
}

const sampleActions: FunctionTable = {
  list_samples: (_payload, context) => ({
    samples: samples(context)
      .filter({}, { orderBy: "-created_date" })
      .map((sample) => ({
        ...sample,
        generation_count: takes(context).filter({ sample_id: sample.id }).length,
      })),
  }),
  // generation_count is worked out by list_samples and not stored, so it is dropped when the
  // console sends a listed sample back.
  save_sample: ({ action: _action, id, generation_count: _g, ...fields }, context) => {
    if (!text(fields.text).trim()) throw new Refusal(400, { error: "台词不能为空" });
    // With an id the sample is updated; without one a new sample is created. The check above has
    // already refused a line made of blanks alone.
    if (id) samples(context).update(text(id), fields);
    else samples(context).create(fields);
    return {};
  },
  duplicate_sample: ({ id }, context) => {
    // The id and creation date belong to the source sample and are left out, so the copy does not
    // carry them.
    const {
      id: _id,
      created_date: _date,
      ...fields
    } = samples(context).get(text(id)) as StoredRecord;
    samples(context).create(fields);
    return {};
  },
  delete_sample: ({ id }, context) => {
    samples(context).delete(text(id));
    return {};
  },
  seed_builtin_samples: (_payload, context) => {
    // Built-in samples are recognised by their text. Calling this again adds nothing, but one
    // whose line was edited or deleted is added once more.
    const missing = labSamples.filter(({ text: line }) => !samples(context).find({ text: line }));
    for (const sample of missing) samples(context).create(sample);
    return { seeded: missing.length };
  },
  list_voices: () => ({
    stub_mode: true,
    openai: { voices: ["coral", "ash"], default_model: "gpt-4o-mini-tts" },
    google: {
      chirp3_hd: [{ name: "en-US-Chirp3-HD-Aoede", gender: "FEMALE" }],
      wavenet: [{ name: "en-US-Wavenet-D", gender: "MALE" }],
    },
    azure: {
      voices: [
        {
          short_name: "en-US-AvaNeural",
          gender: "Female",
          supports_style: true,
          supported_styles: ["chat", "cheerful"],
        },
      ],
    },
  }),
  preview_compile: ({ item }, context) => {
    const { voice, delivery_profile, variant } = item as Fields;
    const input = textOf(item as Fields, context);
    // profile_consumed is true for the "controlled" variant alone; the delivery profile is echoed
    // back in either case. The request shows its key masked.
    return {
      generation_version: "lab-1",
      character_count: input.length,
      estimated_cost: { estimated_cost_microusd: null, pricing_basis: "" },
      capabilities: [
        { feature: "pace", support: "native", method: "speakingRate" },
        { feature: "emotion", support: "approximated", warning: "由语速和音高近似" },
      ],
      warnings: [],
      profile_consumed: variant === "controlled",
      delivery_profile,
      request: { input, voice, key: "***" },
    };
  },
};

const takeActions: FunctionTable = {
  plan_batch: ({ items }, context) => {
    const list = items as Fields[];
    // The token is made from the same list that generate_batch receives later, so both calls must
    // send identical items.
    return {
      total_generations: list.reduce((sum, item) => sum + number(item.takes), 0),
      total_characters: list.reduce((sum, item) => sum + textOf(item, context).length, 0),
      known_cost_microusd: 1234,
      has_unknown_cost: true,
      plan_token: tokenFor(list),
    };
  },
  generate_batch: ({ items, plan_token, idempotency_key }, context) => {
    const list = items as Fields[];
    const total = list.reduce((sum, item) => sum + number(item.takes), 0);
    // Checked before the idempotency key, so a changed plan is refused without marking its key as
    // used.
    if (plan_token !== tokenFor(list)) throw new Refusal(409, { error: "生成计划已变化" });
    // A repeated key creates no takes and reports the whole total as skipped, which lets a client
    // resend a request after losing the reply.
    if (batches(context.world).has(text(idempotency_key))) {
      return { generated: 0, failed: 0, skipped_duplicates: total };
    }
    batches(context.world).add(text(idempotency_key));
    // The take count and the sample text serve the request alone and are kept out of the stored
    // record; the remaining fields are copied into each take.
    for (const { takes: count, _sample_text: _, ...route } of list) {
      // Numbers start at 1 for each item: items asking for 2 and 3 takes give five records,
      // numbered 1, 2 and 1, 2, 3.
      for (let take = 1; take <= number(count); take += 1) {
        const spoken = textOf(route, context);
        takes(context).create({
          ...route,
          status: "success",
          audio_url: speechUrl(spoken),
          take_number: take,
          character_count: spoken.length,
          latency_ms: 420,
        });
      }
    }
    return { generated: total, failed: 0, skipped_duplicates: 0 };
  },
  list_generations: ({ sample_id }, context) => {
    const generations = takes(context)
      .filter({ sample_id })
      .map((take) => ownView(take, context));
    // Counts the takes in this list that the current user has not rated yet.
    return { generations, pending_blind: generations.filter(({ revealed }) => !revealed).length };
  },
  // Gives out just the id and audio of each take, in reverse order, so the listener sees neither
  // route nor scores.
  blind_group: ({ sample_id }, context) => ({
    entries: takes(context)
      .filter({ sample_id })
      .map(({ id, audio_url }) => ({ generation_id: id, audio_url }))
      .toReversed(),
  }),
  rate_generation: ({ action: _action, ...rating }, context) => {
    const rated_by = context.requireUser().email;
    // A criterion that was not scored counts as 0. The total is placed after the rating's own
    // fields when stored, so a total sent by the client is overwritten.
    const total = CRITERIA.reduce((sum, key) => sum + number(rating[key] ?? 0), 0);
    if (total > 100) throw new Refusal(400, { error: "评分超出范围" });
    const { generation_id } = rating;
    // A user has one rating per take: rating it again updates the earlier record, so rating_count
    // does not grow.
    const earlier = ratings(context).find({ generation_id, rated_by });
    if (earlier) ratings(context).update(earlier.id, { ...rating, total });
    else ratings(context).create({ ...rating, total, rated_by, preferred: flag(rating.preferred) });
    return {};
  },
  // Returns the whole take, voice route included, without recording anything. In list_generations
  // it stays blind until the user has rated it.
  reveal_generation: ({ generation_id }, context) => ({
    generation: takes(context).get(text(generation_id)),
  }),
  delete_generation: ({ id }, context) => {
    takes(context).delete(text(id));
    return {};
  },
  route_summary: ({ sample_id }, context) => ({ routes: summarize(sample_id, context) }),
};

export const speechLabFunctions: FunctionTable = {
  speechLabService: forAdministrators(byAction({ ...sampleActions, ...takeActions })),
};
