export interface RobotEvents {
  /** An AI employee was switched off or deleted. */
  robotLeft: { robotid: number }
}
