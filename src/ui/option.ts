import type { ReactNode } from "react";

/** One entry of a control that lets people choose among values. */
export interface Option<Value extends string = string> {
  value: Value;
  label: ReactNode;
  disabled?: boolean;
}
