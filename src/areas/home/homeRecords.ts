export interface ProductCategory {
  category_no: string
  name: string
  icon: string
}

export interface ProductItem {
  product_no: string
  icon: string
  name: string
  labels?: string[]
  introduction?: { name: string; value: string }[]
}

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
