import { ChevronDown, Shield } from "lucide-react";
import { NavLink } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Menu, MenuItem } from "@/ui/Menu";
import { ADMIN_NAV_ITEMS } from "./navigation";
import { useEntryLabel } from "./useEntryLabel";

export function AdminMenu({ active }: { active: boolean }) {
  const { t } = useI18n();
  const label = useEntryLabel();
  return (
    <Menu
      className="max-h-[calc(100dvh-5rem)] min-w-[34rem]"
      trigger={
        <Button variant={active ? "secondary" : "ghost"} size="sm">
          <Shield aria-hidden />
          {t("nav.admin")}
          <ChevronDown aria-hidden />
        </Button>
      }
    >
      <div className="grid grid-cols-2 gap-x-1">
        {ADMIN_NAV_ITEMS.map((entry) => (
          <MenuItem
            key={entry.path}
            asChild
            className="aria-[current]:font-medium aria-[current]:text-primary"
          >
            <NavLink to={entry.path} end>
              <entry.icon aria-hidden />
              {label(entry)}
            </NavLink>
          </MenuItem>
        ))}
      </div>
    </Menu>
  );
}
