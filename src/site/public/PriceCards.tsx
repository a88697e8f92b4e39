import { ArrowRight } from "lucide-react";
import { Link } from "react-router";
import { cn } from "@/ui/cn";

/** Prices as they are advertised; what is charged comes with the plans on /upgrade. */
const PRICE_CARDS = [
  { name: "免费版", price: "永久免费", to: "/register", action: "免费注册", featured: false },
  { name: "基础版", price: "$19.99/年", to: "/upgrade", action: "购买基础版", featured: false },
  { name: "高级版", price: "$99.99/年", to: "/upgrade", action: "购买高级版", featured: true },
];

export function PriceCards() {
  return (
    <ul lang="zh-CN" className="grid gap-3 md:grid-cols-3 md:gap-5">
      {PRICE_CARDS.map(({ name, price, to, action, featured }) => {
        const [amount, period] = price.split("/");
        return (
          <li key={name}>
            <Link
              to={to}
              className={cn(
                "group flex h-full items-center justify-between gap-4 rounded-2xl border bg-card p-5 transition-shadow hover:shadow-md md:flex-col md:items-start md:p-6",
                featured
                  ? "border-primary shadow-md ring-1 ring-primary"
                  : "border-border shadow-sm",
              )}
            >
              <span>
                <span className="block font-medium text-muted-foreground">{name}</span>
                <span className="mt-1 block font-title text-2xl font-semibold tabular-nums md:text-3xl">
                  {amount}
                  {period && (
                    <span className="font-sans text-base font-normal text-muted-foreground">
                      /{period}
                    </span>
                  )}
                </span>
              </span>
              <span className="flex items-center gap-1.5 font-medium whitespace-nowrap text-primary">
                {action}
                <ArrowRight
                  aria-hidden
                  className="size-4 transition-transform group-hover:translate-x-0.5"
                />
              </span>
            </Link>
          </li>
        );
      })}
    </ul>
  );
}
