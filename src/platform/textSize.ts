/**
 * Phones draw all text larger if their user wants that, and tell no page. `em` knows nothing of it either, so
 * that a letter is measured: places that have to be wide enough for their words use `--letter` in its stead.
 */
export function watchTextSize() {
  const letter = document.createElement('i')
  letter.textContent = '字'
  letter.ariaHidden = 'true'
  letter.style.cssText = 'position:absolute;visibility:hidden;font:100px sans-serif;white-space:nowrap'
  document.body.append(letter)
  let known = 1
  new ResizeObserver(() => {
    const scale = letter.offsetWidth / 100
    // Styles everything anew.
    if (scale !== known) document.documentElement.style.setProperty('--text-scale', String(scale))
    known = scale
  }).observe(letter)
}
