/** A rank that pupils reach by the points that they have earned. */
export interface Level {
  /** The address of its picture. */
  icon: string;
  title: string;
  level_label: string;
}

/** Where a pupil stands. */
export interface MyLevel extends Level {
  /** His points. */
  current: number;
  /** The points with which he rises, */
  max: number;
  /** those that he still needs, */
  diff?: number;
  /** and how far he has come through his level, in percent. */
  current_progress: number;
}

export interface LevelRow extends Level {
  /** The points that the level takes. */
  max: number;
  is_current: boolean;
}

export interface LevelInfo {
  my_level: MyLevel;
  /** All levels, the lowest first. */
  list: LevelRow[];
}
