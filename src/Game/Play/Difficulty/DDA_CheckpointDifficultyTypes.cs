namespace Quenmarsh.Vellacor.Endless;

/// <summary>The five steps of the global difficulty.</summary>
public enum DDA_CheckpointDifficultyTypes { VERY_EASY = -1, EASY, MEDIUM, HARD, VERY_HARD }
