const END_STAGES = ['GROUPING', 'PUBLISH_RESULT', 'SEATS_CHOICE', 'SEATS', 'END']

/** The contest has reached a stage after the answering. */
export const isEndComp = (stage?: string) => stage !== undefined && END_STAGES.includes(stage)
