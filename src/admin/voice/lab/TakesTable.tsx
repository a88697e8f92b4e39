/*
 * Lists the generated takes of a sample with playback, route, status, ratings and buttons to rate
 * or delete. The table holds the id of the take being rated, and each row asks it to open or close
 * the form, which appears as an extra row right below. Until a take is revealed, its row shows
 * placeholders where provider, model, voice, variant, latency and problems would stand. Deleting
 * is handled inside the row, while the rating form calls back to the table once it is done.
 */
import { Fragment, useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import {
  SOLID_HEAD,
  Table,
  TableBody,
  TableCell,
  TableHead,
  TableHeader,
  TableRow,
} from "@/ui/Table";
import { takeDeletion, type SpeechLabGeneration } from "../api/speechLab";
import { providerLabel, variantLabel } from "./route";
import { SpeechLabRatingForm } from "./SpeechLabRatingForm";

/**
 * The order must match the cells in TakeRow, one title for each cell. The titles also serve as
 * React keys, so they must differ from one another, and their number is the colSpan of the rating
 * row. The last one is compared by its text to make its header sticky, so a new wording has to be
 * changed there too.
 */
const TITLES = [
  "播放",
  "Provider",
  "Model",
  "Voice",
  "变体",
  "Take",
  "字符",
  "耗时",
  "状态",
  "我的评分",
  "全部评分",
  "警告 / 错误",
  "操作",
];

/** The table is wider than a small laptop: what is pressed stays in sight. */
const STAYS = "sticky right-0";

/**
 * A status outside this map is shown as it came.
 */
const STATUSES = new Map([
  ["success", "成功"],
  ["failed", "失败"],
]);

/**
 * Rendered for revealed takes only, through routeCells. An error code without a message still
 * shows, with nothing after the colon.
 */
function Problems({ take }: { take: SpeechLabGeneration }) {
  // Returning an empty array from flatMap drops the entry, so items without a warning leave no
  // stray separators: "a", null and "b" give "a；b".
  const warnings = (take.capability_json ?? []).flatMap(({ warning }) => warning || []);
  return (
    <>
      {warnings.join("；")}
      {take.error_code && (
        <span className="block text-destructive">{`${take.error_code}: ${take.error_message ?? ""}`}</span>
      )}
    </>
  );
}

/** What would tell the route of a take: nothing before it has been rated. */
const routeCells = (take: SpeechLabGeneration) =>
  take.revealed === true
    ? {
        provider: providerLabel(take.provider_adapter, take.voice_family),
        model: take.model,
        voice: take.voice,
        variant: variantLabel(take.variant),
        latency: take.latency_ms == null ? "—" : `${take.latency_ms}ms`,
        problems: <Problems take={take} />,
      }
    : {
        provider: <Badge variant="warning">待盲评</Badge>,
        model: "—",
        voice: "—",
        variant: "—",
        latency: "—",
        problems: "—",
      };

/**
 * The row keeps no rating state of its own; it reports the press and is told whether its form is
 * open.
 */
interface TakeRowProps {
  take: SpeechLabGeneration;
  /**
   * Works as a toggle: pressing it while the form is open closes the form.
   */
  onRate: () => void;
  /**
   * Passed on as aria-expanded, so assistive technology can tell that the button opens and closes
   * something.
   */
  isRating: boolean;
}

/**
 * Plays, describes and offers actions for one take. The rating button is there for successful
 * takes only, and reads differently once the user has rated. The average needs a rating_count
 * above 0; a missing or zero count shows the dash.
 */
function TakeRow({ take, onRate, isRating }: TakeRowProps) {
  // Each row has its own action, so deleting one take turns only that row's button busy.
  const deletion = useAction(takeDeletion, { failed: errorFirst("删除失败") });
  // The check is for exactly true: a take whose revealed field is missing or null counts as
  // hidden. The tinted row background uses the same test, and the two should stay in step.
  const { provider, model, voice, variant, latency, problems } = routeCells(take);
  // A missing status becomes empty text, which matches no entry in STATUSES and also keeps the
  // rating button away.
  const status = take.status ?? "";
  return (
    <TableRow className={cn(take.revealed !== true && "bg-warning/8")}>
      <TableCell>
        {take.audio_url ? (
          // oxlint-disable-next-line jsx-a11y/media-has-caption -- the line that is spoken stands above
          <audio controls preload="none" src={take.audio_url} className="h-9 w-48" />
        ) : (
          "—"
        )}
      </TableCell>
      <TableCell>{provider}</TableCell>
      <TableCell>{model}</TableCell>
      <TableCell className="min-w-24 wrap-anywhere">{voice}</TableCell>
      <TableCell>{variant}</TableCell>
      <TableCell>{take.take_number}</TableCell>
      <TableCell>{take.character_count}</TableCell>
      <TableCell>{latency}</TableCell>
      <TableCell className="whitespace-nowrap">{STATUSES.get(status) ?? status}</TableCell>
      <TableCell>{take.my_total_score ?? "—"}</TableCell>
      <TableCell>
        {take.rating_count ? `${take.rating_avg ?? "—"}（${take.rating_count}\u00A0人）` : "—"}
      </TableCell>
      <TableCell className="min-w-36 wrap-anywhere">{problems}</TableCell>
      <TableCell className={cn(STAYS, "bg-card")}>
        <span className="flex gap-2">
          {status === "success" && (
            <Button variant="outline" size="sm" aria-expanded={isRating} onClick={onRate}>
              {take.rated_by_me ? "改评分" : "评分"}
            </Button>
          )}
          <Button
            variant="outline"
            size="sm"
            className="text-destructive"
            once
            busy={deletion.busy}
            onClick={() => deletion.run(take.id)}
          >
            删除
          </Button>
        </span>
      </TableCell>
    </TableRow>
  );
}

/**
 * Each take gives one or two table rows, so the Fragment carries the key for the pair. The form
 * receives the take as rated only if this user has rated it before, and undefined otherwise.
 */
export function TakesTable({ takes }: { takes: readonly SpeechLabGeneration[] }) {
  // Holding a single id means at most one form is open; choosing another take moves the form
  // there. If the take with this id leaves the list, no row matches and the form goes with it.
  const [rating, setRating] = useState<string | null>(null);
  return (
    // Close together: on a small laptop, why a take failed would lie below the buttons.
    <Table className="[&_td]:px-1.5 [&_th]:px-1.5">
      <TableHeader>
        <TableRow>
          {TITLES.map((title) => (
            <TableHead key={title} className={cn(title === "操作" && `${STAYS} ${SOLID_HEAD}`)}>
              {title}
            </TableHead>
          ))}
        </TableRow>
      </TableHeader>
      <TableBody>
        {takes.map((take) => {
          // Decides three things for the row: the expanded state, whether a press closes or opens,
          // and whether the form row is rendered.
          const isRating = take.id === rating;
          return (
            <Fragment key={take.id}>
              <TakeRow
                take={take}
                isRating={isRating}
                onRate={() => setRating(isRating ? null : take.id)}
              />
              {isRating && (
                <TableRow>
                  <TableCell colSpan={TITLES.length}>
                    <div className="sticky left-3.5 max-w-[min(calc(100vw-6rem),70rem)]">
                      <SpeechLabRatingForm
                        generationId={take.id}
                        rated={take.rated_by_me ? take : undefined}
                        onRated={() => setRating(null)}
                      />
                    </div>
                  </TableCell>
                </TableRow>
              )}
            </Fragment>
          );
        })}
      </TableBody>
    </Table>
  );
}
