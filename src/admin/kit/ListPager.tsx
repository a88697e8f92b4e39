import { Pager } from "@/ui/Pager";

interface ListPagerProps {
  /** Counted from 0. */
  page: number;
  pageSize: number;
  total: number;
  onPage: (page: number) => void;
}

export function ListPager({ page, pageSize, total, onPage }: ListPagerProps) {
  return (
    <Pager
      className="mt-4"
      previousLabel="上一页"
      nextLabel="下一页"
      indicator={`共 ${total} 条，第 ${page + 1} 页`}
      canPrevious={page > 0}
      canNext={(page + 1) * pageSize < total}
      onPrevious={() => onPage(page - 1)}
      onNext={() => onPage(page + 1)}
    />
  );
}
