/** The member's own profile: what was entered, and the same as texts to show. */
export interface MemberProfile {
  info: { company_name?: string; company_code?: string }
  infomat: { company_area?: string }
}
