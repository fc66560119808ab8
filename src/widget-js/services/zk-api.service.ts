import { getAddress } from '../constants/addresses';

const ZK_WIDGET_LEAD_UNAUTHORIZED = 'widget-lead-unauthorized';
/** As long as for all requests of the app. After a second try the customer counts as a member already: no welcome. */
const LONGEST_WAIT_MS = 60_000;

export interface LeadRegistrationRequest {
  phone?: string;
  buyer_group_id?: string;
  sale_point_id?: string;
  name: string;
  birth_date?: string;
  organization_id?: string;
}

export interface LeadRegistrationResult {
  success: boolean;
  already_registered?: boolean;
}

/** Makes somebody a member of the loyalty programme, without his having logged in. */
export async function registerNewUser(request: LeadRegistrationRequest): Promise<LeadRegistrationResult> {
  try {
    const response = await fetch(getAddress('leadUrl') + ZK_WIDGET_LEAD_UNAUTHORIZED, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(request),
      signal: AbortSignal.timeout(LONGEST_WAIT_MS),
    });
    const answer = (await response.json()) as Partial<LeadRegistrationResult> | null;
    if (answer?.success === true) return { success: true, already_registered: answer.already_registered };
  } catch (error) {
    console.warn('Lead registration:', error);
  }
  return { success: false };
}
