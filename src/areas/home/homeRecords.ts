/**
 * Records the service's replies bring to the home, with optional figures because they start as an
 * empty object.
 */
export interface Poster {
  source_no: string
  cover: string
}

export interface Notice {
  id: number
  content?: { title?: string }
}

export interface SiteFigures {
  examine_amount?: number
  loan_amount?: number
  company_num?: number
  product_num?: number
  work_num?: number
}
