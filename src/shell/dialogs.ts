/**
 * What the app tells and asks its user. Everything that asks is an awaited function. This module imports
 * nothing else of the app, so that every layer may use it.
 */
import {
  allowMultipleToast,
  closeNotify,
  showConfirmDialog,
  showDialog,
  showLoadingToast,
  showNotify,
  showSuccessToast,
  showToast,
} from 'vant'
import { createApp, defineComponent, h, ref } from 'vue'
import { ActionSheet } from 'vant'

// A message must not take down a loading cover, nor the other way round.
allowMultipleToast()
let shown: { close(): void } | undefined

export function toast(message: string, duration = 1500) {
  shown?.close()
  if (message) shown = showToast({ message, duration, wordBreak: 'normal' })
}

/** With the sign of success above the words. */
export function toastSuccess(message: string, duration = 2000) {
  shown?.close()
  shown = showSuccessToast({ message, duration })
}

/** Something has happened elsewhere: a card at the top that leaves by itself, or is followed by a tap. */
export function notice(title: string, text: string, follow: () => void) {
  showNotify({
    message: [title, text].filter(Boolean).join('\n'),
    className: 'app-notice',
    duration: 5000,
    onClick: () => {
      closeNotify()
      follow()
    },
  })
}

interface Question {
  title?: string
  message?: string
  confirmText?: string
  cancelText?: string
  /** What is asked about: the dialog stays open until it has worked, so that the user can try again. */
  attempt?: () => Promise<boolean>
}

export async function confirm(question: string | Question): Promise<boolean> {
  const {
    message,
    title = '提示',
    confirmText = '确定',
    cancelText = '取消',
    attempt,
  } = typeof question === 'string' ? { message: question } : question
  try {
    await showConfirmDialog({
      title,
      message,
      confirmButtonText: confirmText,
      cancelButtonText: cancelText,
      closeOnPopstate: true,
      beforeClose: async (action) => {
        if (action !== 'confirm' || !attempt) return true
        try {
          return await attempt()
        } catch (failure) {
          // For the reporter: the dialog itself would swallow it.
          void Promise.reject(failure)
          return false
        }
      },
    })
    return true
  } catch {
    return false
  }
}

/** A message with one button, to be read before going on. */
export async function alert(message: string, title = '提示') {
  await showDialog({ title, message, confirmButtonText: '确定', closeOnPopstate: true }).catch(() => {})
}

/** An action sheet: the position of the chosen entry, or -1. */
export function choose(entries: string[], title?: string): Promise<number> {
  return new Promise((resolve) => {
    const host = document.body.appendChild(document.createElement('div'))
    const show = ref(false)
    let chosen = -1
    const sheet = createApp(
      defineComponent(
        () => () =>
          h(ActionSheet, {
            show: show.value,
            'onUpdate:show': (on: boolean) => (show.value = on),
            title,
            actions: entries.map((name) => ({ name })),
            cancelText: '取消',
            closeOnPopstate: true,
            onSelect: (_: unknown, index: number) => {
              chosen = index
              show.value = false
            },
            onClosed: () => {
              sheet.unmount()
              host.remove()
              resolve(chosen)
            },
          }),
      ),
    )
    sheet.mount(host)
    show.value = true
  })
}

/** Covers the screen until the returned function is called. */
export function loading(message = '加载中...') {
  const cover = showLoadingToast({ message, duration: 0, forbidClick: true })
  return () => cover.close()
}

/** Covers the screen while the work goes on, however it ends. */
export async function busy<T>(message: string, work: () => Promise<T>): Promise<T> {
  const done = loading(message)
  try {
    return await work()
  } finally {
    done()
  }
}
