/** A level that pupils reach by earning points. */
export interface Level {
  /** The address of its picture. */
  icon: string;
  title: string;
  level_label: string;
}

/** A pupil's current level. */
export interface MyLevel extends Level {
  /** The pupil's points. */
  current: number;
  /** The points at which the next level begins. */
  max: number;
  /** The points that are missing for the next level. */
  diff?: number;
  /** The progress within the current level, in per cent. */
  current_progress: number;
}

export interface LevelRow extends Level {
  /** The points at which the level begins. */
  max: number;
  is_current: boolean;
}

export interface LevelInfo {
  my_level: MyLevel;
  /** All levels, the lowest first. */
  list: LevelRow[];
}
