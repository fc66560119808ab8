import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';

export interface TableBill extends ApiResponseEnvelope {
  items?: { name: string; quantity: number; price: number }[];
}
