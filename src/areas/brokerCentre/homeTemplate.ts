/** One of the looks that a broker can give the homepage, as the service offers it. */
export interface HomeTemplate {
  template_no: string
  name: string
  is_default: number
  style: { img: string }
}

/** What the preview opens with: all of them, and the one that was tapped. */
export interface Preview {
  list: HomeTemplate[]
  start: number
}
