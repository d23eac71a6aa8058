namespace Quenmarsh.Vellacor.Endless;

/// <summary>What attempts are counted for. The member names are part of what is stored.</summary>
public enum LevelAttemptTypes : byte { level_up }
