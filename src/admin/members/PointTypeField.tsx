import { useQuery } from "@tanstack/react-query";
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";
import { pointTypesQuery } from "./api/points";

interface PointTypeFieldProps {
  value: string;
  onValueChange: (typeCode: string) => void;
}

export function PointTypeField(props: PointTypeFieldProps) {
  const { data: types = [], isLoadingError } = useQuery(pointTypesQuery());
  return (
    <Field label="积分类型" error={isLoadingError && "加载失败，请刷新页面"}>
      <Select
        placeholder="积分类型"
        options={types.map(({ type_code, type_name }) => ({
          value: type_code,
          label: type_name || type_code,
        }))}
        {...props}
      />
    </Field>
  );
}
