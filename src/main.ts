import 'vant/lib/index.css'
import '@/styles/tokens.css'
import '@/styles/base.css'
import { createApp } from 'vue'
import { launch, prepare } from '@/app/launch'
import { installErrorReporter, reportError } from '@/app/reportError'
import { startPages } from '@/shell/pages'
import PageStack from '@/shell/PageStack.vue'

installErrorReporter()
await prepare()
await startPages()
const app = createApp(PageStack)
app.config.errorHandler = reportError
app.mount('#app')
launch()
