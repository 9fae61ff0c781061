/** "EF20260308": the trade's letter, the kind's, and a running number. */
export const recordNo = (letter: string, kind: 'F' | 'K' | 'X' | 'Y', id: number) =>
  `${letter}${kind}2026${String(id).padStart(4, '0')}`
