import { ServiceError } from "./serviceError";

/** A refused call of a service with a daily limit; the fields tell how the day stands. */
export class QuotaError extends ServiceError {
  override name = "QuotaError";
  readonly limit = this.quotaField<number>("limit");
  readonly used = this.quotaField<number>("used");
  readonly remaining = this.quotaField<number>("remaining");
  readonly usage_date = this.quotaField<string>("usage_date");

  private quotaField<T>(name: string): T | null {
    return (this.data[name] ?? null) as T | null;
  }
}
