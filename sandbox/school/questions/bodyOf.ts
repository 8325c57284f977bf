/** What a request builder of the app sends; of one with several bodies, the one with `Field`. */
export type BodyOf<Builder, Field extends string = never> = Builder extends (...args: never[]) => {
  apiParams: infer Body
}
  ? Extract<Body, Record<Field, unknown>>
  : never
