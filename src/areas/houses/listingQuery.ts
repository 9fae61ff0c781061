/** What every list of listings is asked with. The panel and the search change some of it. */
export const listingFilters = () => ({
  keyword: '',
  channel: '',
  channel_style: '',
  customer: '',
  is_publish: '',
  area_name: '',
  struct: '',
  status: '',
  create_start_time: '',
  create_end_time: '',
})

/** Filters that the service knows and no page offers. */
export const unusedFilters = {
  allow_type: 1,
  is_broker: null,
  is_auth: null,
  first: null,
  is_broker_help: null,
  time: null,
  attr: [],
}
