/*
 * Counts the tags of the word table page by page and shows them as a table with bars. The button
 * starts the scan, which calls back before each page; the callback stores the index for the
 * progress text and answers whether the panel is still shown, which is how a scan ends early. The
 * counts so far go out with each request and are replaced by those of the reply, so the pages
 * can't be fetched side by side.
 */
import { useState } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { unhurriedWrite } from "@/api/write";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Progress } from "@/ui/Progress";
import { SectionHead } from "@/ui/SectionHead";
import { useIsShown } from "@/ui/useIsShown";
import { countTagsFrom, type TagCount } from "../api/wordTable";

/**
 * Serves the progress text alone: page 3 shows 1500. countTagsFrom isn't given it, so a change
 * here alters the figure shown and not the size of a page.
 */
const WORDS_A_PAGE = 500;

const tagScan = unhurriedWrite(async (onPage: (page: number) => boolean): Promise<TagCount[]> => {
  let page = 0;
  let counts: object = {};
  // Asked before each request, the first included, so a stop takes effect between pages.
  while (onPage(page)) {
    // oxlint-disable-next-line no-await-in-loop -- each page goes on from the last one's counts
    const reply = await countTagsFrom(page, counts);
    if (reply.done) return reply.tags ?? [];
    counts = reply.tagCounts ?? {};
    page = reply.nextPage ?? page + 1;
  }
  // Reached only when onPage has answered false; the counts gathered so far are dropped.
  return [];
});

/**
 * largest divides each count, so it mustn't be 0. The panel passes the first row's count, or 1 if
 * that is 0 or missing, and so relies on the reply having the biggest tag first.
 */
const columnsFor = (largest: number): Column<TagCount>[] => [
  { title: "Tag", cell: ({ tag }) => tag },
  { title: "单词数量", cell: ({ count }) => count?.toLocaleString("zh-CN"), align: "right" },
  {
    title: "占比",
    // The bar is measured against the largest tag, not the sum: with a largest of 200, a count of
    // 50 fills 25.
    cell: ({ tag, count }) => (
      <Progress aria-label={tag} value={Math.round(((count ?? 0) / largest) * 100)} />
    ),
    className: "w-1/2",
  },
];

const rowKey = ({ tag }: TagCount) => tag;

export function TagDistributionPanel() {
  const [page, setPage] = useState(0);
  const isShown = useIsShown();
  const scan = useAction(tagScan, { failed: messageFirst("统计失败"), inline: true });
  const start = () =>
    scan.run((next) => {
      setPage(next);
      return isShown.current;
    });
  return (
    <Card>
      <CardContent className="space-y-4">
        <SectionHead
          title="🏷️ Tag 分布统计"
          actions={
            <Button variant="outline" size="sm" disabled={scan.busy} onClick={start}>
              {scan.busy ? "统计中…" : "开始统计"}
            </Button>
          }
        />
        {scan.busy && (
          <output className="text-sm text-muted-foreground">
            正在统计… 已处理约 {page * WORDS_A_PAGE} 条
          </output>
        )}
        {scan.problem && (
          <p role="alert" className="text-sm text-destructive">
            {scan.problem}
          </p>
        )}
        {scan.result && (
          <>
            <div className="max-h-96 overflow-y-auto">
              <DataTable
                columns={columnsFor(scan.result[0]?.count || 1)}
                rows={scan.result}
                rowKey={rowKey}
              />
            </div>
            <p className="text-sm text-muted-foreground">共 {scan.result.length} 个 tag</p>
          </>
        )}
      </CardContent>
    </Card>
  );
}
