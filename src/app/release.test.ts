import { readFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { settings } from './settings'

// A package that calls itself older than its pages would offer its users the update they already have.
it.each([
  ['android/app/build.gradle', /versionName "(.+)"/g, /versionCode (\d+)/g],
  [
    'ios/App/App.xcodeproj/project.pbxproj',
    /MARKETING_VERSION = (.+);/g,
    /CURRENT_PROJECT_VERSION = (\d+);/g,
  ],
])('%s carries the version of this release', (file, name, code) => {
  const text = readFileSync(file, 'utf8')
  const all = (pattern: RegExp) => [...new Set([...text.matchAll(pattern)].map((match) => match[1]))]
  expect(all(name)).toEqual([settings.version.name])
  expect(all(code)).toEqual([String(settings.version.code)])
})
