import type { Component } from 'vue'

export interface PageRoute {
  /** Title when the page opens; pages may set another. */
  title: string
  page: () => Promise<{ default: Component }>
  /** The front door: with no page below it, the only way back is out of the app. */
  quit?: true
  /** One of the pages that carry the main tab bar. */
  tab?: true
  /** The back key does nothing here; the page itself offers the way on. */
  holds?: true
  /** Acts by itself on what it is given: signs in, or leads on. No link or message may open it. */
  acts?: true
  /**
   * Strangers may come here by links. Whether they need an account for what they have come for, the page tells
   * itself.
   */
  forVisitors?: true
  /** The page draws its own bar. */
  customBar?: true
  /** Pulling the page down runs its refresh. */
  pullRefresh?: true
  noBounce?: true
  noScrollBar?: true
  noAnimation?: true
  /** The page below stays visible around this one. */
  transparent?: true
  barColour?: string
  /** Distance from the end, in px, at which the list end is reported. */
  listEnd?: number
  /** A button at the right of the title bar. */
  button?: 'menu' | '...'
}

/**
 * Every page of the app by its route. Routes are the outside world's names: pushes, share links and stored
 * parameters carry them, so they stay exactly as they are.
 */
export const routes = {
  '/pages/login/login': {
    acts: true,
    title: '',
    quit: true,
    customBar: true,
    page: () => import('@/areas/signin/pages/SignInPage.vue'),
  },
  '/pages/index/upgrade': {
    acts: true,
    title: '',
    customBar: true,
    noBounce: true,
    noAnimation: true,
    transparent: true,
    holds: true,
    page: () => import('@/areas/profile/pages/UpdatePage.vue'),
  },
  '/subpages/my/index/index': {
    forVisitors: true,
    title: '经纪人主页',
    button: '...',
    page: () => import('@/areas/brokerCentre/pages/BrokerHomePage.vue'),
  },
  '/subpages/my/set/index': {
    title: '设置',
    page: () => import('@/areas/brokerCentre/pages/CentreSettingsPage.vue'),
  },
  '/subpages/my/index/store': {
    title: '门店详情',
    page: () => import('@/areas/brokerCentre/pages/StorePage.vue'),
  },
  '/subpages/my/index/broker': {
    title: '门店经纪人',
    pullRefresh: true,
    page: () => import('@/areas/brokerCentre/pages/StoreBrokersPage.vue'),
  },
  '/components/webview': { acts: true, title: ' ', page: () => import('@/areas/web/pages/WebHostPage.vue') },
  '/PageA/duties/details': {
    forVisitors: true,
    title: '',
    page: () => import('@/areas/publicListings/pages/ListingDetailPage.vue'),
  },
  '/PageA/duties/details-s': {
    forVisitors: true,
    title: '房源信息',
    page: () => import('@/areas/publicListings/pages/ListingFactsPage.vue'),
  },
  '/PageA/duties/seehouse': {
    title: '预约看房',
    page: () => import('@/areas/publicListings/pages/BookViewingPage.vue'),
  },
  '/PageA/set/searching': {
    title: '选择位置',
    page: () => import('@/areas/houses/pages/PlacePickerPage.vue'),
  },
  '/PageB/public/evaluate': {
    title: '房屋估价',
    page: () => import('@/areas/valuation/pages/ValuationFormPage.vue'),
  },
  '/PageB/public/my_evaluate': {
    title: '我的评估',
    pullRefresh: true,
    page: () => import('@/areas/valuation/pages/MyValuationsPage.vue'),
  },
  '/PageB/public/result': {
    title: '估价结果',
    page: () => import('@/areas/valuation/pages/ValuationResultPage.vue'),
  },
  '/PageB/public/replenish': {
    title: '估价补充',
    page: () => import('@/areas/valuation/pages/ValuationSupplementPage.vue'),
  },
  '/PageB/public/look': {
    forVisitors: true,
    title: '楼盘信息',
    page: () => import('@/areas/publicListings/pages/ProjectPage.vue'),
  },
  '/pages/index/index': {
    forVisitors: true,
    acts: true,
    title: ' ',
    customBar: true,
    page: () => import('@/areas/signin/pages/OpenContextPage.vue'),
  },
  '/pages/home/index': { title: '首页', tab: true, page: () => import('@/areas/home/pages/HomePage.vue') },
  '/pages/my/my': {
    title: '我的',
    customBar: true,
    tab: true,
    page: () => import('@/areas/profile/pages/MyPage.vue'),
  },
  '/pages/product/popular_product': {
    title: '热门列表',
    pullRefresh: true,
    page: () => import('@/areas/products/pages/HotProductsPage.vue'),
  },
  '/pages/product/product': {
    title: '产品列表',
    tab: true,
    pullRefresh: true,
    page: () => import('@/areas/products/pages/ProductsPage.vue'),
  },
  '/pages/product/select_details': {
    forVisitors: true,
    title: '产品推荐',
    page: () => import('@/areas/products/pages/SharedSelectionPage.vue'),
  },
  '/pages/customer/customer': {
    title: '客户管理',
    page: () => import('@/areas/customers/pages/CustomerListPage.vue'),
  },
  '/pages/customer/customer_work': {
    title: '业务办理',
    pullRefresh: true,
    page: () => import('@/areas/customers/pages/BusinessHandlingPage.vue'),
  },
  '/pages/message/message': {
    title: '消息',
    tab: true,
    pullRefresh: true,
    page: () => import('@/areas/chat/pages/ConversationsPage.vue'),
  },
  '/components/videos': {
    forVisitors: true,
    title: '',
    customBar: true,
    barColour: '#000',
    page: () => import('@/areas/videos/pages/VideoFeedPage.vue'),
  },
  '/pages/news/news': { title: '资讯', tab: true, page: () => import('@/areas/news/pages/NewsPage.vue') },
  '/pages/login/member': {
    title: '登录',
    noBounce: true,
    page: () => import('@/areas/signin/pages/RoleSignInPage.vue'),
  },
  '/pages/login/broker': {
    title: '登录',
    noBounce: true,
    page: () => import('@/areas/signin/pages/RoleSignInPage.vue'),
  },
  '/pages/login/store': {
    title: '登录',
    noBounce: true,
    page: () => import('@/areas/signin/pages/RoleSignInPage.vue'),
  },
  '/pages/login/roc': {
    title: '登录',
    noBounce: true,
    page: () => import('@/areas/signin/pages/RoleSignInPage.vue'),
  },
  '/pages/login/saas': {
    title: '登录',
    noBounce: true,
    page: () => import('@/areas/signin/pages/RoleSignInPage.vue'),
  },
  '/pages/match/poster': { title: '', page: () => import('@/areas/matching/pages/MatchPosterPage.vue') },
  '/pages/match/index': {
    forVisitors: true,
    title: '智能匹配',
    page: () => import('@/areas/matching/pages/MatchHomePage.vue'),
  },
  '/pages/match/pay': {
    title: '',
    customBar: true,
    page: () => import('@/areas/matching/pages/PaymentPage.vue'),
  },
  '/pages/match/tax': {
    forVisitors: true,
    title: '智能匹配',
    page: () => import('@/areas/matching/pages/TaxStartPage.vue'),
  },
  '/pages/match/tax-eg': {
    title: '查看示例',
    page: () => import('@/areas/matching/pages/BankTaxSamplePage.vue'),
  },
  '/pages/match/tax-eg3': { title: ' ', page: () => import('@/areas/taxReport/pages/TaxSamplePage.vue') },
  '/pages/match/explain': { title: '', page: () => import('@/areas/matching/pages/DeclarationsPage.vue') },
  '/pages/match/industry': {
    forVisitors: true,
    title: '搜企业',
    page: () => import('@/areas/matching/pages/RegisterStartPage.vue'),
  },
  '/pages/match/personal/individual': {
    forVisitors: true,
    title: '匹配结果',
    page: () => import('@/areas/matching/pages/PersonalResultPage.vue'),
  },
  '/pages/match/personal/information': {
    title: '个人补充',
    page: () => import('@/areas/matching/pages/SupplementPage.vue'),
  },
  '/pages/match/personal/index': {
    forVisitors: true,
    title: '个人匹配',
    page: () => import('@/areas/matching/pages/PersonalFormPage.vue'),
  },
  '/pages/match/report/type3': {
    forVisitors: true,
    title: '客户方案',
    page: () => import('@/areas/taxReport/pages/TaxReportPage.vue'),
  },
  '/pages/match/report/type2': {
    forVisitors: true,
    title: '客户方案',
    page: () => import('@/areas/matching/pages/BankTaxReportPage.vue'),
  },
  '/pages/match/personal/loading': {
    title: '个人匹配中',
    page: () => import('@/areas/matching/pages/PersonalWaitingPage.vue'),
  },
  '/pages/match/industry/loading': {
    title: '工商匹配中',
    page: () => import('@/areas/matching/pages/RegisterWaitingPage.vue'),
  },
  '/pages/match/industry/plan': {
    forVisitors: true,
    title: '匹配结果',
    page: () => import('@/areas/matching/pages/RegisterResultPage.vue'),
  },
  '/pages/match/download': { title: '', page: () => import('@/areas/matching/pages/DownloadHelpPage.vue') },
  '/pages/match/industry/plan-eg': {
    title: '',
    page: () => import('@/areas/matching/pages/SamplePlanPage.vue'),
  },
  '/pages/match/personal/share': {
    title: '',
    page: () => import('@/areas/matching/pages/SampleCardPage.vue'),
  },
  '/pages/admin/admin': {
    title: '管理中心',
    pullRefresh: true,
    noBounce: true,
    noScrollBar: true,
    tab: true,
    page: () => import('@/areas/management/pages/ManagementPage.vue'),
  },
  '/subpkgs/product/filter': {
    title: '产品筛选',
    page: () => import('@/areas/products/pages/ProductFilterPage.vue'),
  },
  '/subpkgs/product/details': {
    forVisitors: true,
    title: ' ',
    page: () => import('@/areas/products/pages/ProductPage.vue'),
  },
  '/subpkgs/my/setting': { title: '设置', page: () => import('@/areas/profile/pages/SettingsPage.vue') },
  '/subpkgs/my/settings': {
    title: '编辑资料',
    page: () => import('@/areas/profile/pages/EditProfilePage.vue'),
  },
  '/subpkgs/my/authentic': {
    title: '实名认证',
    page: () => import('@/areas/authentication/pages/AuthenticationPage.vue'),
  },
  '/subpkgs/my/apply': { title: '申请进度', page: () => import('@/areas/member/pages/ApplicationsPage.vue') },
  '/subpkgs/my/apply_detail': {
    title: '业务详情',
    page: () => import('@/areas/member/pages/ApplicationDetailPage.vue'),
  },
  '/subpkgs/my/demand': { title: '我的需求', page: () => import('@/areas/member/pages/DemandsPage.vue') },
  '/subpkgs/my/userLoginProtocol': {
    title: '实名认证',
    page: () => import('@/areas/about/pages/UserAgreementPage.vue'),
  },
  '/subpkgs/work/details': {
    title: '客户详情',
    pullRefresh: true,
    page: () => import('@/areas/work/pages/CaseDetailPage.vue'),
  },
  '/subpkgs/work/customer_details': {
    title: '编辑信息',
    page: () => import('@/areas/work/pages/CustomerEditorPage.vue'),
  },
  '/subpkgs/work/new_notes': {
    title: '写新跟进',
    page: () => import('@/areas/work/pages/NoteEditorPage.vue'),
  },
  '/subpkgs/aboutUs/aboutUs': { title: '关于我们', page: () => import('@/areas/about/pages/AboutPage.vue') },
  '/subpkgs/work/add_qual': {
    title: '客户资产',
    page: () => import('@/areas/work/pages/AssetEditorPage.vue'),
  },
  '/subpkgs/work/tag': { title: ' ', page: () => import('@/areas/work/pages/TagEditorPage.vue') },
  '/subpkgs/work/add_flow': {
    title: '设置业务状态',
    page: () => import('@/areas/work/pages/StepEditorPage.vue'),
  },
  '/subpkgs/customer/customer_clue': {
    title: '公海线索',
    page: () => import('@/areas/customers/pages/LeadPoolPage.vue'),
  },
  '/subpkgs/customer/customer_add': {
    title: '添加客户',
    page: () => import('@/areas/customers/pages/AddCustomerPage.vue'),
  },
  '/subpkgs/work/work_list': {
    title: '业务管理',
    page: () => import('@/areas/work/pages/WorkListPage.vue'),
  },
  '/subpkgs/index/partners': {
    title: '合作机构',
    page: () => import('@/areas/about/pages/PartnersPage.vue'),
  },
  '/subpkgs/news_center/news_center': {
    title: '资讯中心',
    page: () => import('@/areas/news/pages/NewsCentrePage.vue'),
  },
  '/subpkgs/news_center/news_detail': {
    title: ' ',
    page: () => import('@/areas/news/pages/NewsArticlePage.vue'),
  },
  '/subpkgs/message/chat': {
    title: ' ',
    noBounce: true,
    button: 'menu',
    page: () => import('@/areas/chat/pages/TeamChatPage.vue'),
  },
  '/subpkgs/message/chat_details': {
    title: ' ',
    page: () => import('@/areas/chat/pages/ChatDetailsPage.vue'),
  },
  '/subpkgs/message/chat_add_member': {
    title: ' ',
    page: () => import('@/areas/chat/pages/AddMembersPage.vue'),
  },
  '/subpkgs/message/nvideo': { title: ' ', page: () => import('@/areas/chat/pages/ChatVideoPage.vue') },
  '/subpkgs/poster/poster_editer': {
    title: '海报制作',
    customBar: true,
    page: () => import('@/areas/poster/pages/PosterMakerPage.vue'),
  },
  '/subpkgs/poster/edit-poster/index': {
    title: '',
    page: () => import('@/areas/poster/pages/TemplateEditorPage.vue'),
  },
  '/subpkgs/poster/more-poster/index': {
    title: '更多海报',
    page: () => import('@/areas/poster/pages/PosterGalleryPage.vue'),
  },
  '/brock/info/components/apply/agreement': {
    title: '',
    page: () => import('@/areas/profile/pages/BindingAgreementPage.vue'),
  },
  '/brock/info/largeImage': {
    title: '',
    page: () => import('@/areas/brokerCentre/pages/TemplatePreviewPage.vue'),
  },
  '/brock/info/my': { title: '个人信息', page: () => import('@/areas/profile/pages/ProfilePage.vue') },
  '/brock/info/my_head_portrait': {
    title: '头像标准说明',
    page: () => import('@/areas/profile/pages/ProfilePortraitPage.vue'),
  },
  '/brock/info/my_name': { title: '姓名', page: () => import('@/areas/profile/pages/ProfileTextPage.vue') },
  '/brock/info/my_mobile': {
    title: '联系电话',
    page: () => import('@/areas/profile/pages/ProfileTextPage.vue'),
  },
  '/brock/info/my_homepage': {
    title: '切换主页效果',
    page: () => import('@/areas/brokerCentre/pages/HomeTemplatesPage.vue'),
  },
  '/brock/info/my_password': {
    title: '修改密码',
    page: () => import('@/areas/profile/pages/PasswordPage.vue'),
  },
  '/brock/info/my_poster': {
    title: '分享海报',
    page: () => import('@/areas/profile/pages/BrokerPosterPage.vue'),
  },
  '/brock/info/my_area': {
    title: '主营区域',
    page: () => import('@/areas/profile/pages/ProfileAreaPage.vue'),
  },
  '/brock/info/my_tags': {
    title: '个性标签',
    page: () => import('@/areas/profile/pages/ProfileTagsPage.vue'),
  },
  '/brock/info/accounts': { title: '切换账号', page: () => import('@/areas/profile/pages/AccountsPage.vue') },
  '/brock/info/my_wechat_no': {
    title: '微信号',
    page: () => import('@/areas/profile/pages/ProfileTextPage.vue'),
  },
  '/brock/info/my_customer': {
    title: '个人客服管理',
    page: () => import('@/areas/profile/pages/MessageConsolePage.vue'),
  },
  '/brock/info/my_tiktok_no': {
    title: '抖音号',
    page: () => import('@/areas/profile/pages/ProfileTextPage.vue'),
  },
  '/brock/info/my_introduce': {
    title: '服务简介',
    page: () => import('@/areas/profile/pages/ProfileTextPage.vue'),
  },
  '/brock/info/apply': { title: '关联抖音号', page: () => import('@/areas/profile/pages/BindingPage.vue') },
  '/brock/info/applyPrivacy': {
    title: '绑定承诺函',
    page: () => import('@/areas/profile/pages/BindingLetterPage.vue'),
  },
  '/subpages/tools/cropper/cropper': {
    title: '图片剪切',
    page: () => import('@/areas/brokerCentre/pages/CropperPage.vue'),
  },
  '/subpages/clue/finance/customer': {
    forVisitors: true,
    title: '公海客户',
    pullRefresh: true,
    page: () => import('@/areas/publicListings/pages/ListingSearchPage.vue'),
  },
  '/subpages/store/index/index': {
    title: '经纪人中心',
    page: () => import('@/areas/brokerCentre/pages/CentreEntryPage.vue'),
  },
  '/subpages/store/my/my': {
    title: '个人设置',
    page: () => import('@/areas/brokerCentre/pages/ManagementCentrePage.vue'),
  },
  '/subpages/store/my/chat': {
    title: '联系客服',
    page: () => import('@/areas/chat/pages/CustomerServicePage.vue'),
  },
  '/subpages/store/login/login': {
    acts: true,
    title: '经纪人登录',
    customBar: true,
    page: () => import('@/areas/signin/pages/BrokerCentreSignInPage.vue'),
  },
  '/subpages/store/login/userLoginProtocol': {
    title: '用户服务协议',
    page: () => import('@/areas/about/pages/HouseAgreementPage.vue'),
  },
  '/subpages/store/login/privacyProtocol': {
    title: '隐私政策',
    page: () => import('@/areas/about/pages/PrivacyPolicyPage.vue'),
  },
  '/subpages/store/messages/messages': {
    title: '私信线索',
    pullRefresh: true,
    page: () => import('@/areas/brokerCentre/pages/PrivateLeadsPage.vue'),
  },
  '/subpages/financial/index': {
    title: '营销中心',
    page: () => import('@/areas/brokerCentre/pages/FinanceEntryPage.vue'),
  },
  '/subpages/marketing/index': {
    title: '',
    page: () => import('@/areas/brokerCentre/pages/MarketingPlaceholderPage.vue'),
  },
  '/rentRoom/seehouse': {
    title: '预约看房',
    page: () => import('@/areas/publicListings/pages/BookViewingPage.vue'),
  },
  '/rentRoom/details': {
    forVisitors: true,
    title: '',
    page: () => import('@/areas/publicListings/pages/ListingDetailPage.vue'),
  },
  '/rentRoom/details-s': {
    forVisitors: true,
    title: '房源信息',
    page: () => import('@/areas/publicListings/pages/ListingFactsPage.vue'),
  },
  '/rentRoom/index/rent_house': {
    title: '租房',
    page: () => import('@/areas/houses/pages/HouseMenuPage.vue'),
  },
  '/rentRoom/hourse/list': {
    title: '房源列表',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/ListingListPage.vue'),
  },
  '/rentRoom/hourse/clue': {
    title: '房源线索',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/ListingLeadsPage.vue'),
  },
  '/rentRoom/hourse/sea': {
    title: '公海房源',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/ListingPoolPage.vue'),
  },
  '/rentRoom/hourse/info/info': {
    title: '房源详情',
    page: () => import('@/areas/houses/pages/ListingHubPage.vue'),
  },
  '/rentRoom/hourse/info/basic': {
    title: '基本信息',
    page: () => import('@/areas/houses/pages/ListingBasicsPage.vue'),
  },
  '/rentRoom/hourse/info/owner': {
    title: '业主信息',
    page: () => import('@/areas/houses/pages/ListingOwnerPage.vue'),
  },
  '/rentRoom/hourse/info/broker': {
    title: '经纪人信息',
    page: () => import('@/areas/houses/pages/ListingCommissionPage.vue'),
  },
  '/rentRoom/hourse/info/other': {
    title: '其他信息',
    page: () => import('@/areas/houses/pages/ListingOtherPage.vue'),
  },
  '/rentRoom/hourse/info/images': {
    title: '房源相册',
    page: () => import('@/areas/houses/pages/ListingAlbumPage.vue'),
  },
  '/rentRoom/customer/list': {
    title: '客源列表',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/CustomersPage.vue'),
  },
  '/rentRoom/customer/clue': {
    title: '客源线索',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/CustomerLeadsPage.vue'),
  },
  '/rentRoom/customer/find': {
    title: '帮我找房',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/FindRequestsPage.vue'),
  },
  '/rentRoom/customer/see': {
    title: '预约看房',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/AppointmentsPage.vue'),
  },
  '/rentRoom/customer/log': {
    title: '跟进日志',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/FollowLogPage.vue'),
  },
  '/rentRoom/customer/info': {
    title: '',
    page: () => import('@/areas/houses/pages/CustomerFormPage.vue'),
  },
  '/rentRoom/recycle/hourse': {
    title: '房源回收站',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/ListingBinPage.vue'),
  },
  '/rentRoom/recycle/customer': {
    title: '客源回收站',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/CustomerBinPage.vue'),
  },
  '/subpages/hourse/second/index/index': {
    title: '数据中心',
    page: () => import('@/areas/houses/pages/DataCentrePage.vue'),
  },
  '/subpages/hourse/second/index/second_house': {
    title: '二手房',
    page: () => import('@/areas/houses/pages/HouseMenuPage.vue'),
  },
  '/subpages/hourse/second/index/reservation': {
    title: '预约申请',
    pullRefresh: true,
    listEnd: 10,
    page: () => import('@/areas/publicListings/pages/RecommendationSlotsPage.vue'),
  },
  '/subpages/hourse/second/hourse/list': {
    title: '房源列表',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/ListingListPage.vue'),
  },
  '/subpages/hourse/second/hourse/clue': {
    title: '房源线索',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/ListingLeadsPage.vue'),
  },
  '/subpages/hourse/second/hourse/sea': {
    title: '公海房源',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/ListingPoolPage.vue'),
  },
  '/subpages/hourse/second/hourse/info/info': {
    title: '房源详情',
    page: () => import('@/areas/houses/pages/ListingHubPage.vue'),
  },
  '/subpages/hourse/second/hourse/info/basic': {
    title: '基本信息',
    page: () => import('@/areas/houses/pages/ListingBasicsPage.vue'),
  },
  '/subpages/hourse/second/hourse/info/owner': {
    title: '业主信息',
    page: () => import('@/areas/houses/pages/ListingOwnerPage.vue'),
  },
  '/subpages/hourse/second/hourse/info/broker': {
    title: '经纪人信息',
    page: () => import('@/areas/houses/pages/ListingCommissionPage.vue'),
  },
  '/subpages/hourse/second/hourse/info/other': {
    title: '其他信息',
    page: () => import('@/areas/houses/pages/ListingOtherPage.vue'),
  },
  '/subpages/hourse/second/hourse/info/images': {
    title: '房源相册',
    page: () => import('@/areas/houses/pages/ListingAlbumPage.vue'),
  },
  '/subpages/hourse/second/customer/list': {
    title: '客源列表',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/CustomersPage.vue'),
  },
  '/subpages/hourse/second/customer/clue': {
    title: '客源线索',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/CustomerLeadsPage.vue'),
  },
  '/subpages/hourse/second/customer/find': {
    title: '帮我找房',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/FindRequestsPage.vue'),
  },
  '/subpages/hourse/second/customer/see': {
    title: '预约看房',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/AppointmentsPage.vue'),
  },
  '/subpages/hourse/second/customer/log': {
    title: '跟进日志',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/FollowLogPage.vue'),
  },
  '/subpages/hourse/second/customer/info': {
    title: '',
    page: () => import('@/areas/houses/pages/CustomerFormPage.vue'),
  },
  '/subpages/hourse/second/recycle/hourse': {
    title: '房源回收站',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/ListingBinPage.vue'),
  },
  '/subpages/hourse/second/recycle/customer': {
    title: '客源回收站',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/CustomerBinPage.vue'),
  },
  '/new_hourse/index/index': {
    title: '新房',
    page: () => import('@/areas/houses/pages/HouseMenuPage.vue'),
  },
  '/new_hourse/customer/list': {
    title: '客户列表',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/CustomersPage.vue'),
  },
  '/new_hourse/customer/info': {
    title: '',
    page: () => import('@/areas/houses/pages/CustomerFormPage.vue'),
  },
  '/new_hourse/customer/log': {
    title: '跟进日志',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/FollowLogPage.vue'),
  },
  '/new_hourse/customer/find': {
    title: '找房记录',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/FindRequestsPage.vue'),
  },
  '/new_hourse/customer/see_new': {
    title: '预约看房',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/AppointmentsPage.vue'),
  },
  '/new_hourse/recycle/customer': {
    title: '客源回收站',
    pullRefresh: true,
    page: () => import('@/areas/houses/pages/CustomerBinPage.vue'),
  },
  '/cornerShop/index/index': {
    forVisitors: true,
    title: '',
    acts: true,
    page: () => import('@/areas/shop/pages/SharedCardPage.vue'),
  },
  '/cornerShop/my/product': {
    title: '产品列表',
    pullRefresh: true,
    page: () => import('@/areas/shop/pages/MainProductsPage.vue'),
  },
  '/cornerShop/marketing/product': {
    title: '产品列表',
    pullRefresh: true,
    page: () => import('@/areas/marketing/pages/ShareProductsPage.vue'),
  },
  '/cornerShop/my/my': {
    forVisitors: true,
    title: '我的小店',
    pullRefresh: true,
    page: () => import('@/areas/shop/pages/ShopPage.vue'),
  },
  '/cornerShop/index/login': {
    acts: true,
    title: '',
    customBar: true,
    page: () => import('@/areas/signin/pages/ShopSignInPage.vue'),
  },
  '/cornerShop/my/cardeditor': {
    title: '编辑信息',
    page: () => import('@/areas/shop/pages/CardEditorPage.vue'),
  },
  '/cornerShop/my/shopsetup': {
    title: '小店设置',
    page: () => import('@/areas/shop/pages/ShopSettingsPage.vue'),
  },
  '/cornerShop/my/generate': {
    title: '生成名片',
    page: () => import('@/areas/shop/pages/CardPicturePage.vue'),
  },
  '/cornerShop/marketing/articlecquisition': {
    title: '文章获客',
    page: () => import('@/areas/marketing/samples/pages/ArticlesSamplePage.vue'),
  },
  '/cornerShop/marketing/creatarticle': {
    title: '创建文章',
    page: () => import('@/areas/marketing/samples/pages/NewArticleSamplePage.vue'),
  },
  '/cornerShop/marketing/myarticle': {
    title: '我的文章',
    page: () => import('@/areas/marketing/samples/pages/OwnArticlesSamplePage.vue'),
  },
  '/cornerShop/marketing/filedetail': {
    title: '我的文章',
    page: () => import('@/areas/marketing/pages/OwnArticlePage.vue'),
  },
  '/cornerShop/marketing/article': {
    forVisitors: true,
    title: '详情',
    page: () => import('@/areas/marketing/pages/ArticlePage.vue'),
  },
  '/cornerShop/marketing/customerlead': {
    title: '客户线索',
    page: () => import('@/areas/marketing/samples/pages/LeadsSamplePage.vue'),
  },
  '/cornerShop/marketing/shareshop': {
    title: '分享小店',
    page: () => import('@/areas/marketing/samples/pages/ShopSamplePage.vue'),
  },
  '/cornerShop/marketing/marketingcenter': {
    title: '营销中心',
    page: () => import('@/areas/marketing/samples/pages/MarketingSamplePage.vue'),
  },
  '/cornerShop/marketing/sharerecords': {
    title: '分享记录',
    page: () => import('@/areas/marketing/samples/pages/SharesSamplePage.vue'),
  },
  '/cornerShop/marketing/videoacquisition': {
    title: '视频获客',
    page: () => import('@/areas/marketing/samples/pages/VideosSamplePage.vue'),
  },
  '/cornerShop/marketing/videos': {
    forVisitors: true,
    title: '视频详情',
    customBar: true,
    page: () => import('@/areas/marketing/pages/VideoPage.vue'),
  },
  '/cornerShop/marketing/poster': {
    title: '海报获客',
    page: () => import('@/areas/marketing/samples/pages/PostersSamplePage.vue'),
  },
  '/cornerShop/marketing/willgowechart': {
    title: '文章详情',
    page: () => import('@/areas/marketing/samples/pages/MiniProgramArticlePage.vue'),
  },
  '/cornerShop/marketing/wechartopen': {
    title: '文章详情',
    page: () => import('@/areas/marketing/samples/pages/AdviserArticlePage.vue'),
  },
  '/cornerShop/marketing/editbusinesscard': {
    title: '编辑名片',
    page: () => import('@/areas/shop/pages/CardBasicsPage.vue'),
  },
  '/cornerShop/my/sharepublicaccount': {
    title: '我的小店',
    button: '...',
    page: () => import('@/areas/shop/pages/ShopPreviewPage.vue'),
  },
  '/cornerShop/my/setUp': { title: '设置', page: () => import('@/areas/shop/pages/CardBasicsPage.vue') },
  '/cornerShop/marketing/index': {
    title: '营销中心',
    tab: true,
    page: () => import('@/areas/marketing/pages/MarketingHomePage.vue'),
  },
  '/cornerShop/marketing/article_list': {
    title: '文章获客',
    page: () => import('@/areas/marketing/pages/ArticleListPage.vue'),
  },
  '/cornerShop/marketing/video_list': {
    title: '视频获客',
    page: () => import('@/areas/marketing/pages/VideoListPage.vue'),
  },
  '/cornerShop/marketing/poster_list': {
    title: '海报获客',
    page: () => import('@/areas/marketing/pages/PosterListPage.vue'),
  },
  '/cornerShop/marketing/share_list': {
    title: '分享记录',
    page: () => import('@/areas/marketing/pages/ShareListPage.vue'),
  },
  '/cornerShop/marketing/watch_list': {
    title: '线索客户',
    page: () => import('@/areas/marketing/pages/LeadListPage.vue'),
  },
  '/team/my/my': { title: '我的团队', page: () => import('@/areas/team/pages/OwnTeamsPage.vue') },
  '/team/my/create_team': { title: '', page: () => import('@/areas/team/pages/TeamFormPage.vue') },
  '/team/my/team_manage': {
    title: '团队管理',
    page: () => import('@/areas/team/pages/TeamManagementPage.vue'),
  },
  '/team/my/member_home': { title: '成员主页', page: () => import('@/areas/team/pages/MemberPage.vue') },
  '/team/my/member_invitation': {
    title: '邀请成员',
    page: () => import('@/areas/team/pages/InvitationPage.vue'),
  },
  '/team/my/team_apply': {
    title: '新申请',
    page: () => import('@/areas/team/pages/TeamApplicationsPage.vue'),
  },
  '/team/my/team_evaluate': {
    title: '团队评价',
    page: () => import('@/areas/team/pages/EvaluationsPage.vue'),
  },
  '/team/member/home': { title: '管理中心', page: () => import('@/areas/team/pages/MemberHomePage.vue') },
  '/team/member/my_team': { title: '我的团队', page: () => import('@/areas/team/pages/JoinedTeamsPage.vue') },
  '/team/member/team_detail': { title: '我的团队', page: () => import('@/areas/team/pages/TeamPage.vue') },
  '/team/member/team': { title: '团队', page: () => import('@/areas/team/pages/TeamsPage.vue') },
  '/team/member/team_apply': {
    title: '新申请',
    page: () => import('@/areas/team/pages/CooperationsPage.vue'),
  },
  '/team/member/team_apply_details': {
    title: '详情',
    page: () => import('@/areas/team/pages/CooperationPage.vue'),
  },
} satisfies Record<string, PageRoute>

export type Route = keyof typeof routes
type SharedRoute = { [R in Route]: (typeof routes)[R] extends { forVisitors: true } ? R : never }[Route]
/** What links can be made to: the compiler asks for the mark. */
export type SharedAddress = SharedRoute | `${SharedRoute}?${string}`
/** Where the app opens; a valid session goes straight on from here. */
export const signInRoute = '/pages/login/login' satisfies Route
export const homeRoute = '/pages/home/index' satisfies Route
/** The home of the house side: the signed-in broker's own homepage. */
export const houseHome = '/subpages/my/index/index?is_myindex=1' as const satisfies `${Route}?${string}`

const table: Record<string, PageRoute> = { ...routes }
if (import.meta.env.DEV) {
  // A page to see and try the shared controls on.
  table['/dev/controls'] = { title: '控件', page: () => import('@/areas/dev/pages/ControlsPage.vue') }
}

export type KnownRoute = PageRoute & { route: Route }

export function routeOf(path: string): KnownRoute | undefined {
  return Object.hasOwn(table, path) ? { ...table[path]!, route: path as Route } : undefined
}
