/** The partner institutions and their marks: a colour and a shape on a 24 × 24 field. */
interface Partner {
  name: string
  colour: string
  shape: string
}

export const banks: Partner[] = [
  { name: '云岭银行', colour: '#2f6fed', shape: 'M4 17 10 7l4 6 2-3 4 7z' },
  {
    name: '海澜银行',
    colour: '#139fb0',
    shape: 'M4 10c4-4 8 4 16 0v3c-8 4-12-4-16 0zm0 5c4-4 8 4 16 0v3c-8 4-12-4-16 0z',
  },
  { name: '启晨银行', colour: '#f08c1a', shape: 'M5 16a7 7 0 0 1 14 0zM11 4h2v4h-2z' },
  { name: '长垣银行', colour: '#c8434a', shape: 'M4 8h4V5h3v3h2V5h3v3h4v11H4z' },
  {
    name: '青禾银行',
    colour: '#2c9e63',
    shape: 'M12 20V9C7 9 5 6 5 4c5 0 7 2 7 5 0-3 2-5 7-5 0 4-2 7-6 8v8z',
  },
  { name: '北辰银行', colour: '#4b55c9', shape: 'm12 3 2.4 6.6L21 12l-6.6 2.4L12 21l-2.4-6.6L3 12l6.6-2.4z' },
  { name: '瑞安商行', colour: '#7c5cf5', shape: 'M12 3l8 5v8l-8 5-8-5V8zm0 5-4 2.500v3L12 16l4-2.500v-3z' },
  { name: '金桥银行', colour: '#b98517', shape: 'M3 17V8h3v3c3-3 9-3 12 0V8h3v9h-3c0-5-12-5-12 0z' },
  { name: '同舟银行', colour: '#1d7fc4', shape: 'M11 4v10H5zm2 3 6 7h-6zM4 16h16l-3 4H7z' },
  { name: '恒川银行', colour: '#0f8f86', shape: 'M5 4h3v16H5zm5.5 3h3v13h-3zM16 4h3v16h-3z' },
  { name: '百川农商', colour: '#5a9b2d', shape: 'M12 4a8 8 0 0 1 8 8h-8zM4 12h8v8a8 8 0 0 1-8-8z' },
  { name: '嘉木银行', colour: '#d0573a', shape: 'm12 3 6 7h-3l4 5h-6v5h-2v-5H5l4-5H6z' },
]

export const insurers: Partner[] = [
  { name: '安屿保险', colour: '#2f6fed', shape: 'M12 3l8 3v6c0 5-4 8-8 9-4-1-8-4-8-9V6z' },
  {
    name: '和风财险',
    colour: '#139fb0',
    shape: 'M4 12a8 8 0 0 1 16 0zm7 0h2v6a3 3 0 0 1-6 0h2a1 1 0 0 0 2 0z',
  },
  { name: '守望保险', colour: '#e0703a', shape: 'M12 20 4.5 12a4.8 4.8 0 0 1 7.5-6 4.8 4.8 0 0 1 7.5 6z' },
]
