/** What the law says about the risks that a report names. */
const evasion = {
  title: '《中华人民共和国税收征收管理法》第六十三条',
  content:
    '纳税人伪造、变造、隐匿、擅自销毁帐簿、记帐凭证，或者在帐簿上多列支出或者不列、少列收入，或者经税务机关通知申报而拒不申报或者进行虚假的纳税申报，不缴或者少缴应纳税款的，是偷税。对纳税人偷税的，由税务机关追缴其不缴或者少缴的税款、滞纳金，并处不缴或者少缴的税款百分之五十以上五倍以下的罚款；构成犯罪的，依法追究刑事责任。',
}
/**
 * Shared by the entries for sales and purchases, which spread it and add a case of their own. A
 * change to the wording here shows in both.
 */
const falseInvoices = {
  title: '《中华人民共和国发票管理办法》第二十一条',
  content:
    '任何单位和个人不得有下列虚开发票行为：\n（一）为他人、为自己开具与实际经营业务情况不符的发票；\n（二）让他人为自己开具与实际经营业务情况不符的发票；\n（三）介绍他人开具与实际经营业务情况不符的发票。',
}

/**
 * Grouped by the part of the report that shows them, each group a list so that it can hold more
 * than one provision. Entries without a case keep empty strings, which gives every entry the same
 * four fields.
 */
export const provisions = {
  sales: [
    {
      ...falseInvoices,
      case_details: '某商贸公司在没有真实货物交易的情况下，向下游企业开具增值税专用发票并收取开票费。',
      judgment_result: '税务机关没收违法所得并处罚款，相关责任人移送司法机关处理。',
    },
  ],
  purchases: [
    {
      ...falseInvoices,
      case_details: '某加工企业从无业务往来的公司取得进项发票，用于抵扣税款。',
      judgment_result: '进项税额转出，补缴税款及滞纳金，并处少缴税款一倍的罚款。',
    },
  ],
  finance: [{ ...evasion, case_details: '', judgment_result: '' }],
  taxes: [
    {
      ...evasion,
      case_details: '某企业以个人账户收取货款，未计入营业收入，少申报增值税和企业所得税。',
      judgment_result: '追缴税款及滞纳金，并处少缴税款百分之五十的罚款。',
    },
  ],
  arrears: [
    {
      title: '《中华人民共和国税收征收管理法》第三十二条',
      content:
        '纳税人未按照规定期限缴纳税款的，扣缴义务人未按照规定期限解缴税款的，税务机关除责令限期缴纳外，从滞纳税款之日起，按日加收滞纳税款万分之五的滞纳金。',
      case_details: '',
      judgment_result: '',
    },
  ],
}
