/**
 * What the app tells and asks its user. Everything that asks is an awaited function. Every layer of
 * the app may use it, so it stands on nothing but the pop-up layers.
 */
import {
  ActionSheet,
  allowMultipleToast,
  closeNotify,
  Dialog,
  showLoadingToast,
  showNotify,
  showSuccessToast,
  showToast,
} from 'vant'
import { createApp, h, ref, type Component } from 'vue'
import { hold, openLayer, shade } from './layers'

// A message must not take down a loading cover, nor the other way round.
allowMultipleToast()
let shown: { close(): void } | undefined
/** Read out as soon as it appears. */
const announced = { role: 'alert' }
/** Read out when there is nothing else to say. */
const quiet = { role: 'status' }

/** In the upper part of the screen, above dialogs and what a page says in place of its content. */
const place = { position: 'top' } as const

export function toast(message: string, duration = 1500) {
  shown?.close()
  if (message) shown = showToast({ ...announced, ...place, message, duration, wordBreak: 'normal' })
}

/** With the sign of success above the words. */
export function toastSuccess(message: string, duration = 2000) {
  shown?.close()
  shown = showSuccessToast({ ...announced, ...place, message, duration })
}

/** Something has happened elsewhere: a card at the top that leaves by itself, or is followed by a tap. */
export function notice(title: string, text: string, follow: () => void) {
  showNotify({
    ...announced,
    message: [title, text].filter(Boolean).join('\n'),
    className: 'app-notice',
    duration: 5000,
    onClick: () => {
      closeNotify()
      follow()
    },
  })
}

/**
 * Shows a component that asks something, and resolves with the answer, or with `none` when it is closed in any
 * other way: by going back, or because a page opens or closes. Each has an instance of its own: one question
 * must not take another's place.
 */
function ask<T>(component: Component, none: T, props: (answer: (value: T) => void) => object): Promise<T> {
  return new Promise((resolve) => {
    let given = none
    const host = document.body.appendChild(document.createElement('div'))
    const show = ref(false)
    const close = () => {
      show.value = false
      // While it fades out, it is no longer there for anybody.
      host.inert = true
      host.ariaHidden = 'true'
      gone()
      resolve(given)
    }
    const gone = openLayer(close, { passing: true })
    const own = {
      ...props((value) => (given = value)),
      closeOnPopstate: false,
      'onUpdate:show': (on: boolean) => on || close(),
      onClosed: () => {
        app.unmount()
        host.remove()
      },
    }
    const app = createApp(() => h(component, { ...own, show: show.value }))
    app.mount(host)
    show.value = true
  })
}

/** The kit's dialog names itself by the id of an element, but gives its words in place of an id. */
const named = (label: string) => ({ 'aria-label': label, 'aria-labelledby': undefined })

export interface Question {
  title?: string
  message?: string
  confirmText?: string
  cancelText?: string
  /** What is asked about can't be undone. */
  danger?: boolean
  /**
   * What is asked about. The dialog stays open until it has worked, so that the user can try again: it hasn't
   * when this fails or resolves with false.
   */
  attempt?: () => Promise<unknown>
}

export async function confirm(question: string | Question): Promise<boolean> {
  const {
    message,
    title = '提示',
    confirmText = '确定',
    cancelText = '取消',
    danger = false,
    attempt,
  } = typeof question === 'string' ? { message: question } : question

  let running: Promise<boolean> | undefined
  const run = async () => {
    try {
      return (await hold(attempt!)) !== false
    } catch (failure) {
      // For the reporter: the dialog itself would swallow it.
      void Promise.reject(failure)
      return false
    }
  }
  const answer = await ask(Dialog, false, (answer) => ({
    ...named(title || message || ''),
    title,
    message,
    showCancelButton: true,
    confirmButtonText: confirmText,
    confirmButtonColor: danger ? 'var(--danger)' : undefined,
    cancelButtonText: cancelText,
    async beforeClose(action: 'confirm' | 'cancel') {
      if (running) return false
      if (action === 'cancel') return true
      if (attempt) {
        running = run()
        const worked = await running
        running = undefined
        if (!worked) return false
      }
      answer(true)
      return true
    },
  }))
  // The attempt itself may have opened or closed a page, and thereby the dialog.
  return running ?? answer
}

/** A message with one button, to be read before going on. */
export const alert = (message: string, title = '提示', confirmButtonText = '确定') =>
  ask(Dialog, undefined, () => ({ ...named(title || message), title, message, confirmButtonText }))

/** An action sheet: the position of the chosen entry, or -1. */
export const choose = (entries: string[], title?: string): Promise<number> =>
  ask(ActionSheet, -1, (answer) => ({
    ...named(title ?? '请选择'),
    overlayProps: shade,
    description: title,
    actions: entries.map((name, index) => ({ name, callback: () => answer(index) })),
    cancelText: '取消',
    closeOnClickAction: true,
  }))

/** Covers the screen until the returned function is called. */
export function loading(message = '加载中...') {
  const cover = showLoadingToast({ ...quiet, message, duration: 0, forbidClick: true })
  return () => cover.close()
}

/** Covers the screen while the work goes on, however it ends. Nobody can go back from it. */
export async function busy<T>(message: string, work: () => Promise<T>): Promise<T> {
  const done = loading(message)
  try {
    return await hold(work)
  } finally {
    done()
  }
}
