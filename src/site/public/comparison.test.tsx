import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { capabilityGroups, capabilityValues, comparedTiers } from "./comparison";
import { renderCapabilityCell } from "./renderCapabilityCell";

const VOICE_POINTS = { code: "voice_points", name: "语音点赠送数量/频率", value_type: "text" };
const FREQUENCY = { code: "voice_point_grant_frequency", name: "发放频率", value_type: "text" };
const LIMIT = { code: "limit", name: "上限", value_type: "number" };
const FLAG = { code: "flag", name: "开关", value_type: "boolean" };

test.each([
  [FLAG, true, "有"],
  [FLAG, "true", "无"],
  [FLAG, null, "无"],
  [LIMIT, 0, "0"],
  [LIMIT, false, "false"],
  [LIMIT, null, "—"],
  [LIMIT, "", "—"],
  [FREQUENCY, "weekly", "每周"],
  [FREQUENCY, "constructor", "constructor"],
  [VOICE_POINTS, 10, "10/天"],
  [VOICE_POINTS, "daily10x", "10/天"],
  [VOICE_POINTS, "每天", "每天"],
  [VOICE_POINTS, "none", "0"],
  [VOICE_POINTS, 0, "0"],
])("%o with %o reads %s", (capability, value, text) => {
  const cell = renderToStaticMarkup(renderCapabilityCell(capability, value));
  expect(cell.replace(/<[^>]*>/g, "")).toBe(text);
});

test("tiers stand in the order of their price, capabilities in that of their arrival", () => {
  const tier = (tier_code: string) => ({ tier_code, tier_name: tier_code });
  const named = (code: string, category: string) => ({ code, name: code, category });
  const data = {
    tiers: ["premium_member", "staff", "registered_member"].map(tier),
    capabilities: [named("b", "语音"), named("c", "单词"), named("a", "语音")],
    matrix: [{ tier_code: "staff", capability_code: "a", value_json: 3 }],
  };
  expect(comparedTiers(data).map(({ tier_code }) => tier_code)).toEqual([
    "registered_member",
    "premium_member",
  ]);
  expect(
    capabilityGroups(data).map(([category, list]) => [category, list.map(({ code }) => code)]),
  ).toEqual([
    ["语音", ["b", "a"]],
    ["单词", ["c"]],
  ]);
  expect(capabilityValues(data)("staff", "a")).toBe(3);
});
