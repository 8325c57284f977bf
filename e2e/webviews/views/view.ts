import type { Page } from '@playwright/test'

/**
 * A page in a browser of any age and kind. Playwright asks its browsers for more than old ones can
 * do; these are asked for little.
 */
export interface View {
  /** Errors that nobody caught, where the browser tells them. */
  faults: readonly string[]
  goto(url: string): Promise<unknown>
  evaluate: Page['evaluate']
  tap(x: number, y: number): Promise<void>
  /** Writes into the field that was tapped last. */
  type(text: string): Promise<unknown>
  /** A PNG. */
  screenshot(): Promise<Buffer>
  close(): Promise<void>
}

export const SIZE = { width: 1280, height: 800 }
