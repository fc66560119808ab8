import { type ReadBy, record, text } from '../read';

/** Any JSON object. The screens' own records go to the backend unchanged. */
export type RequestBody = object;

/** An entry of the lists that customers choose from. */
export const readNamed = record({ id: text, name: text });
export type NamedRecord = ReadBy<typeof readNamed>;

export interface BrandRatingRequest {
  salePointId: string | null;
  orderId: string | null;
  rating: number;
  message: string;
  type: string | number | null;
  images: readonly string[];
}

export interface SignUpRequest {
  datetime: string;
  comment: string;
  service: string | null;
  salePointId: string | null;
  person: number | null;
}

export interface PushDeviceRequest {
  id: string;
  platform: string;
  version: string;
  browserName: string;
  browserVersion: string;
}

export interface AuthSocialRequest {
  code: string;
  type: string;
  state: string;
  device_id: string;
  redirectURI?: string;
}
