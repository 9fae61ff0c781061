/** What stands between the user's wish to go back and the page closing: layers, work under way, unsaved input. */
import { confirm } from './dialogs'
import { closeTopLayer, isHeld, topLayer } from './layers'
import { stack, topPage } from './openPages'

/** Whether the user would lose what they are at if the open pages went: a form, or a dialog that stands over them. */
export const isInUse = () => !!topLayer.value || stack.some((page) => page.isUnsaved)

/** Asks before the user leaves a page with something unsaved on it. */
export async function mayLeave() {
  const page = topPage()
  if (isHeld()) return false
  if (!page?.isUnsaved) return true
  const question = '填写的内容还没有保存，确定离开吗？'
  const leaves = await confirm({ message: question, confirmText: '离开', cancelText: '继续填写' })
  return leaves && page === topPage()
}

/**
 * Whether something on the page has taken the user's wish to go back upon itself. `leave` is called once they
 * have agreed to lose what isn't saved.
 */
export function isBackTaken(leave: () => unknown) {
  const page = topPage()
  if (page?.settings.holds || closeTopLayer()) return true
  if (!page?.isUnsaved) return false
  void mayLeave().then((leaves) => leaves && leave())
  return true
}
