/** The generators on the device. */
export type DeviceSource =
  | 'settopic'
  | 'drawbead'
  | 'formulas'
  | 'leveldrill'
  | 'expertdrill'
  | 'basic'
  | 'dbz'
  | 'dsjj'
  | 'twins'

/** The kinds of request to the remote generator. */
export type RemoteSource =
  'formulasV2' | 'plminusV2' | 'multidrillV2' | 'dividedrillV2' | 'leveldrillV2'

/** Where questions come from. For a new one, the type check names the tables that lack it. */
export type Source = DeviceSource | RemoteSource
