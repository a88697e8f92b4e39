/*
 * Draws the membership comparison as one table, with a column for each tier and a row for each
 * capability, grouped under category headings. The same matrix feeds three helpers, which give the
 * tiers, the groups and a lookup for single values; the cell renderer then turns a capability and
 * its value into what is shown.
 */
import { Fragment } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { CapabilityMatrix } from "@/session/capabilities";
import { Table, TableBody, TableCell, TableHead, TableHeader, TableRow } from "@/ui/Table";
import { capabilityGroups, capabilityValues, comparedTiers } from "./comparison";
import { renderCapabilityCell } from "./renderCapabilityCell";

/** What each membership holds, as the service itself counts it. */
export function ComparisonTable({ data }: { data: CapabilityMatrix }) {
  const { t } = useI18n();
  // The header and the body rows both run through this one array, which is what keeps a value
  // under its own tier's name.
  const tiers = comparedTiers(data);
  // Prepared once per render, then asked with a tier code and a capability code for each cell.
  const valueOf = capabilityValues(data);
  // Tailwind's base styles make an svg a block, which text-center does not move, hence the
  // automatic margins for icons.
  const cell = "px-1.5 text-center md:px-3.5 [&_svg]:mx-auto";
  // A category heading spans the tiers and the name column: three tiers give a colSpan of 4. A
  // group with an empty category gets its rows without a heading.
  return (
    <Table className="rounded-2xl">
      <TableHeader>
        <TableRow>
          <TableHead className="h-12 text-sm">{t("membershipComparison.featureColumn")}</TableHead>
          {tiers.map(({ tier_code, tier_name }) => (
            <TableHead
              key={tier_code}
              className="w-18 px-1.5 text-center text-sm text-foreground md:w-44 md:px-3.5"
            >
              {tier_name}
            </TableHead>
          ))}
        </TableRow>
      </TableHeader>
      <TableBody>
        {capabilityGroups(data).map(([category, capabilities]) => (
          <Fragment key={category}>
            {category && (
              <TableRow>
                <th
                  scope="colgroup"
                  colSpan={tiers.length + 1}
                  className="px-3.5 pt-5 pb-2 text-left font-semibold"
                >
                  {category}
                </th>
              </TableRow>
            )}
            {capabilities.map((capability) => (
              <TableRow key={capability.code}>
                <th scope="row" className="px-3.5 py-3 text-left font-normal">
                  {capability.name}
                </th>
                {tiers.map(({ tier_code }) => (
                  <TableCell key={tier_code} className={cell}>
                    {renderCapabilityCell(capability, valueOf(tier_code, capability.code))}
                  </TableCell>
                ))}
              </TableRow>
            ))}
          </Fragment>
        ))}
      </TableBody>
    </Table>
  );
}
