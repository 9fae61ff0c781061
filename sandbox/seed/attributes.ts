/*
 * Turns compact tables into the flat list of attributes that the dictionary endpoint filters and
 * pages. Rows stand under their category in definitions, and the last statement spreads them into
 * one entry per row, with the category copied in. Option lists used by several rows are kept once,
 * as text parted by spaces, and split when the entries are built. The order of categories and rows
 * carries through to the replies, so moving a category can change which of two equal slugs comes
 * last.
 */
import type { Attribute } from '../records.ts'

/**
 * The third entry takes three forms: a text of options, a ready attr value that passes through
 * unchanged, or nothing for a typed value. A row with a unit but no options writes undefined in
 * third place to reach the fourth.
 */
type Row = [slug: string, title: string, attr?: Attribute['attr'] | string, unit?: string]

/**
 * Yes comes first here. white_account spells out its own text because it wants no first, and the
 * order of the words is the order of the options.
 */
const yesNo = '是 否'
/**
 * Shared by using and new_using, so resale and new houses offer the same purposes.
 */
const purposes = '普通住宅 公寓 别墅 商住两用 商铺 写字楼'
/**
 * Shared by fix and new_fix; an option added here shows up in both.
 */
const fixings = '毛坯 简装 精装 豪装'
/**
 * Shared by struct and new_m_struct. The last option is open-ended, so larger layouts need no
 * entry of their own.
 */
const layouts = '一室 二室 三室 四室 五室及以上'
/**
 * Shared by toward and new_m_toward. The last two name pairs of opposite sides, not a single
 * direction.
 */
const directions = '东 南 西 北 东南 西南 东北 西北 南北 东西'
/**
 * Serves range_amount, budget and new_range_amount. A label must hold no space, or the split would
 * make two options of it.
 */
const prices = '100万以下 100-150万 150-200万 200-300万 300-500万 500万以上'
/**
 * Serves both rent_amount and rent_range_amount, in yuan, whereas the labels in prices count in
 * units of ten thousand.
 */
const rents = '1000元以下 1000-2000元 2000-3000元 3000-5000元 5000元以上'
/**
 * Serves range_square and new_range_square. The unit is part of each label, so those rows give
 * none of their own.
 */
const squares = '50m²以下 50-70m² 70-90m² 90-110m² 110-140m² 140-200m² 200m²以上'
/**
 * Offered under the slugs elec and new_elec, whose titles read 供水.
 */
const water = '民水 商水'
/**
 * Offered under the slugs w_sup and new_w_sup, whose titles read 供电.
 */
const power = '民电 商电'
/**
 * Shared by hpac and new_hpac. Having no heating is an option like the others, not an empty value.
 */
const heating = '集中供暖 自采暖 中央空调 无'
/**
 * For options that are known by number instead of by text. named('整租 合租 短租') gives the ids 1, 2
 * and 3; custom_status passes 0, so its first option gets id 0. The ids follow the order of the
 * words, so a word put in between renumbers those after it.
 */
const named = (labels: string, from = 1) => labels.split(' ').map((name, i) => ({ id: from + i, name }))

/**
 * A text lists the options, parted by spaces; no third entry means that the value is typed.
 * Account attributes come first: impression tags and house tags share the slug "tag", and where both are
 * asked for at once, the house tags are the ones that count.
 */
const definitions: Record<string, Row[]> = {
  account: [
    ['tag', '印象标签', '耐心细致 熟悉政策 响应及时 经验丰富 诚实守信 沟通顺畅 专业靠谱 服务周到'],
    [
      'tag_business',
      '主营业务',
      '二手房按揭 新房按揭 抵押经营贷 赎楼过桥 信用贷款 税票贷款 二手房买卖 房屋租赁 新房代理 家装分期',
    ],
    ['job', '职位', '经纪人 贷款顾问 店长 区域经理 客户经理 风控专员'],
    [
      'dy_staff_period',
      '员工号有效期',
      [
        { id: 3, name: '3个月' },
        { id: 6, name: '6个月' },
        { id: 12, name: '1年' },
      ],
    ],
    [
      'dy_coop_period',
      '合作号有效期',
      [
        { id: 3, name: '3个月' },
        { id: 6, name: '6个月' },
        { id: 12, name: '1年' },
        { id: 24, name: '2年' },
      ],
    ],
  ],
  base: [
    ['type', '房屋类型', '住宅 公寓 别墅 商铺 写字楼 车位'],
    ['using', '房屋用途', purposes],
    ['situation', '房屋现状', '自住 出租 空置'],
    ['struct', '房屋户型', layouts],
    ['tag', '房源标签', '满五唯一 满两年 近地铁 学区房 随时看房 南北通透 带车位 精装修 拎包入住 急售'],
    ['toward', '朝向', directions],
    ['fix', '装修', fixings],
    ['lift', '电梯', '有 无'],
    ['floor', '楼层', { second: { max: 61 } }],
    ['year', '房屋年代', { min: 1980 }],
    ['range_square', '面积区间', squares],
    ['square', '建筑面积', undefined, '㎡'],
    ['building', '楼栋', undefined, '栋'],
    ['unit', '单元', undefined, '单元'],
    ['room', '房号', undefined, '室'],
    ['community', '小区'],
    ['address', '详细地址'],
  ],
  sale: [
    ['range_amount', '价格区间', prices],
    ['budget', '预算', prices],
    ['rent_amount', '租金', rents],
    ['rent_range_amount', '租金区间', rents],
    ['rent_type', '出租类型', named('整租 合租 短租')],
    ['cycle_date', '出售周期', '一个月内 三个月内 半年内 不急'],
    ['elec', '供水', water],
    ['w_sup', '供电', power],
    ['hpac', '供暖', heating],
    ['second_hourse', '二手房类型', '普通住宅 公寓 别墅 商铺'],
    ['amount', '期望售价', undefined, '万'],
    ['lower_amount', '底价', undefined, '万'],
    ['deposit', '押金', undefined, '元'],
    ['property_fee', '物业费', undefined, '元/㎡/月'],
    ['parking_fee', '车位费', undefined, '元/月'],
  ],
  sale_ec: [
    ['build', '建筑结构', '钢混 砖混 框架 钢结构'],
    ['see_style', '看房方式', '随时可看 提前预约 只有周末 有租客需预约'],
    ['school', '学区', '有学区名额 学区名额已用 无学区'],
    ['h_level', '房源等级', 'A类 B类 C类'],
    ['ec', '房产证', '有房产证 房产证办理中 无房产证'],
    ['rec', '收据情况', '发票齐全 收据齐全 资料不全'],
    ['lup', '土地使用', '出让 划拨'],
    ['sit', '产权标签', '满五唯一 满五不唯一 满两年 不满两年'],
    ['ecp', '产权性质', '商品房 经济适用房 房改房 集资房 小产权'],
    ['ecy', '产权年份', { min: 1990 }],
    ['hold', '梯户', { first: ['1梯', '2梯', '3梯', '4梯', '5梯及以上'], second: { max: 21 } }],
    ['is_haunted', '是否凶宅', yesNo],
    ['is_leak', '是否漏水', yesNo],
    ['fop', '是否满五唯一', yesNo],
    ['pd', '产权日期'],
    ['mortgage_left', '剩余贷款', undefined, '万'],
    ['lender', '贷款银行'],
  ],
  sale_follow: [
    ['follow_style', '跟进方式', '电话 微信 面谈 带看 短信'],
    ['follow_level', '意向级别', '强烈 一般 较弱 无意向'],
    ['follow_status', '跟进状态', '待跟进 跟进中 已成交 已放弃'],
    ['owner', '业主类型', '本人 配偶 亲属 委托人'],
    ['is_owner_connect', '是否联系业主', yesNo],
    ['second_status', '审核状态', named('待提交 待审核 已通过 未通过')],
    ['pr_level', '佣金档位', '1% 1.5% 2% 2.5% 3%'],
    ['pr_profit_style', '佣金方式', '按比例 固定金额'],
  ],
  find: [
    ['req', '客户需求', '自住 投资 改善 学区 养老'],
    ['custom_status', '客户状态', named('待跟进 已失效 跟进中 已成交', 0)],
    ['see_time', '看房时间'],
    ['commute', '通勤时间', undefined, '分钟'],
    ['family', '居住人数', undefined, '人'],
  ],
  store_base: [
    ['st_channel', '客户来源', named('门店接待 老客介绍 网络平台 微信 抖音 社区驻守')],
    ['channel_style', '来源类型', named('自主录入 平台分配 公盘认领')],
  ],
  promo: [
    ['sns_source', '推广平台', '微信 抖音 小红书 视频号'],
    ['sns_channel', '推广渠道', '朋友圈 微信群 短视频 直播'],
    ['bind_style', '绑定方式', '扫码绑定 账号绑定'],
    ['promo_budget', '推广预算', undefined, '元'],
  ],
  new: [
    ['new_hourse', '新房类型', '住宅 公寓 别墅 商铺'],
    ['new_tag', '楼盘标签', '近地铁 品牌开发商 现房 精装交付 低密度 配套成熟'],
    ['new_using', '楼盘用途', purposes],
    ['new_fix', '装修情况', fixings],
    ['new_elec', '供水', water],
    ['new_w_sup', '供电', power],
    ['new_hpac', '供暖', heating],
    ['developer', '开发商'],
    ['property_company', '物业公司'],
    ['licence_no', '预售许可证'],
  ],
  new_build: [
    ['new_build_type', '建筑类型', '高层 小高层 洋房 别墅 公寓'],
    ['new_build_status', '销售状态', '待售 在售 售罄'],
    ['open_date', '开盘时间'],
    ['delivery_date', '交房时间'],
    ['plot_ratio', '容积率'],
    ['green_ratio', '绿化率', undefined, '%'],
    ['households', '总户数', undefined, '户'],
    ['parking', '车位数', undefined, '个'],
  ],
  new_sale: [
    ['new_range_amount', '总价区间', prices],
    ['new_range_square', '面积区间', squares],
    ['new_amount', '总价', undefined, '万'],
    ['new_price', '单价', undefined, '元/㎡'],
    ['new_discount', '优惠'],
  ],
  new_structs: [
    ['new_m_struct', '户型', layouts],
    ['new_m_toward', '户型朝向', directions],
    ['new_m_status', '户型状态', '待售 在售 售罄'],
    ['new_m_square', '户型面积', undefined, '㎡'],
    ['new_m_amount', '户型总价', undefined, '万'],
  ],
  order: [
    ['order_amount', '成交金额', undefined, '万'],
    ['order_date', '成交日期'],
    ['order_commission', '佣金', undefined, '元'],
  ],
  customer: [
    ['name', '姓名'],
    ['gender', '性别', '男 女'],
    ['age', '年龄', undefined, '岁'],
    ['mobile', '手机号'],
    ['marriage', '婚姻状态', '未婚 已婚 离异 丧偶'],
    ['city', '居住地'],
    ['education', '学历', '高中及以下 大专 本科 硕士及以上'],
    ['career', '身份', '上班族 企业主 个体户 自由职业 退休'],
    ['nature', '单位类型', '机关事业单位 国有企业 上市公司 民营企业 外资企业 其他'],
    ['annual_income', '税前收入', '5万以下 5-10万 10-20万 20-50万 50万以上'],
    ['social', '社保', '无 有'],
    ['social_security', '社保缴纳', '未满半年 半年至一年 一年至三年 三年以上'],
    ['fund', '公积金', '无 有'],
    ['accumulation_fund', '公积金缴纳', '未满半年 半年至一年 一年至三年 三年以上'],
    ['have_policy', '是否有保单', '无 有'],
    ['policy_brand', '保单所属', '寿险公司 财险公司 健康险公司 其他'],
    ['payment_method', '缴纳方式', '年缴 半年缴 季缴 月缴 趸交'],
    ['payment_price', '年缴金额', undefined, '元'],
    ['payment_periods', '已交年限', undefined, '年'],
    ['car', '车辆情况', ['无车', '有车，无贷款', '有车，有贷款']],
    ['car_supply', '车辆月供', undefined, '元/月'],
    ['house', '房产情况', ['无房', '有房，无贷款', '有房，有贷款']],
    ['house_supply', '房产月供', undefined, '元/月'],
    ['house_certificate', '是否有证', '无证 有证'],
    ['house_district', '房产区域'],
    ['white_account', '白户', '否 是'],
  ],
}

/**
 * The defaults apply to undefined as well as to missing entries. The square row therefore ends
 * with an empty attr and the unit ㎡, and the community row with an empty attr and an empty unit. A
 * text such as '民水 商水' becomes a list of two, while a ready value, such as the object with min
 * 1980 for year, is passed on as it is. Splitting makes a new list for each row, so rows that
 * share a text don't share the result.
 */
export const attributes: Attribute[] = Object.entries(definitions).flatMap(([category, rows]) =>
  rows.map(([slug, title, attr = [], unit = '']) => ({
    category,
    slug,
    title,
    unit,
    attr: typeof attr === 'string' ? attr.split(' ') : attr,
  })),
)
