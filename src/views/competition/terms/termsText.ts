/** A stretch of text. */
interface TermsRun {
  text: string
  bold?: boolean
  highlight?: boolean
  /** The mail address that a tap on the text writes to. */
  mailTo?: string
}

/** Without runs: an empty line. */
export type TermsParagraph = TermsRun[]

/** A text that users agree to. */
export interface TermsText {
  title: TermsRun
  align: 'left' | 'justify'
  paragraphs: TermsParagraph[]
}

/** Reads a text in which each line is a paragraph, and `**` stands around what is bold. */
export const paragraphs = (source: string): TermsParagraph[] =>
  source.split('\n').map((line) =>
    line
      .split('**')
      .map((text, index) => ({ text, bold: index % 2 === 1 }))
      .filter(({ text }) => text),
  )
