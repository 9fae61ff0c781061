/** Areas are written as names with blanks between them: province, city, and one or more counties. */

/** The city, as listings and videos are asked for: without its 市. */
export const cityIn = (area?: string) => (area?.split(' ')[1] ?? '').replace('市', '')

/** The counties; the whole text when it names none. */
export const countiesIn = (area = '') => area.split(' ').slice(2).join('、') || area
