import dayjs from 'dayjs'

/** Two calendar days as YYYY-MM-DD; the empty text is no day. */
export interface Days {
  start: string
  end: string
}

export interface DateRange {
  create_start_time: string
  create_end_time: string
}

/** The end that a start day proposes: the day after it. The same day may be chosen as well. */
export const proposedEnd = (start: string) => start && dayjs(start).add(1, 'day').format('YYYY-MM-DD')

/** The two days as the service takes them, from the first second to the last. */
export const toDateRange = ({ start, end }: Days): DateRange => ({
  create_start_time: start && `${start} 00:00:00`,
  create_end_time: end && `${end} 23:59:59`,
})
