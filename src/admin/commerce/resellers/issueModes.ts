/** How the codes that a level's resellers buy are handed out. */
export const ACTIVATION_CODE_ISSUE_MODES = [
  { value: "controlled", label: "受控（仅掩码，QuillMere 代发）", short: "受控" },
  { value: "open", label: "开放（代理可查看明文）", short: "开放" },
];

export const onOff = (isOn: boolean) => (isOn ? "已启用" : "已停用");
