namespace Quenmarsh.Vellacor.Endless;

/// <summary>How hard the difficulty engine makes a level; it shows on the level's bar and panels.</summary>
public enum DDA_LevelDifficultyType { Normal, Hard, VeryHard }
