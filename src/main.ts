// First, since it doesn't wait for anything below.
import '@/app/askAhead'
import 'vant/es/style/base.css'
import '@/styles/tokens.css'
import '@/styles/base.css'
import { createApp } from 'vue'
import { launch, prepare } from '@/app/launch'
import { installErrorReporter, reportError } from '@/app/reportError'
// Most starts need it first, and the way out must be open without a network: it comes with the ground.
import '@/areas/signin/pages/SignInPage.vue'
import { watchTextSize } from '@/platform/textSize'
import { whenIdle } from '@/platform/whenIdle'
import { startHistory, startPages } from '@/shell/pages'
import PageStack from '@/shell/PageStack.vue'

// Not awaited at the top level: the first page imports the piece that this module is built into, and would
// wait for it to finish.
async function start() {
  await startHistory()
  await prepare()
  await startPages()
  const app = createApp(PageStack)
  app.config.errorHandler = reportError
  app.mount('#app')
  // The user can look and type first.
  whenIdle(() => {
    watchTextSize()
    launch()
  })
}

installErrorReporter()
void start()
