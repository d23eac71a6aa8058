/*
 * Compares the saved time of the last attempt with now and, after a long enough gap, holds an
 * override that GetEffectiveDifficulty prefers to the global difficulty. It lasts until it is
 * cleared or evaluated again.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes the first level after a long absence one step easier. The override is not saved.</summary>
public sealed class DDAWelcomeBackController(MacroDDAManager macro, float thresholdHours)
{
    DDA_CheckpointDifficultyTypes? overrideDifficulty;

    public bool IsOverrideActive => overrideDifficulty is not null;

    public static void UpdateLastActivityTimestamp() => DDAState.Saved?.LastAttemptUtcTicks = Time.UtcNow.Ticks;

    public DDA_CheckpointDifficultyTypes GetEffectiveDifficulty() => overrideDifficulty ?? DDAState.GlobalDifficulty;

    public void EvaluateWelcomeBack(DDA_CheckpointDifficultyTypes current)
    {
        var last = DDAState.Saved?.LastAttemptUtcTicks ?? 0;
        // 0 ticks means that no time was saved, so this isn't an absence. A gap of exactly the
        // threshold counts.
        var wasAway = last >= 1 && TimeSpan.FromTicks(Time.UtcNow.Ticks - last).TotalHours >= thresholdHours;
        // Each evaluation replaces the earlier override, with null if the lower step isn't
        // supported.
        overrideDifficulty = wasAway && macro.Supports(current - 1) ? current - 1 : null;
        if (IsOverrideActive)
            DDAState.LogDecision($"DDAWelcomeBack: Override aktif -> {overrideDifficulty}");
    }

    public void ClearWelcomeBackOverride()
    {
        if (IsOverrideActive)
            DDAState.LogDecision("DDAWelcomeBack: Override temizlendi.");
        overrideDifficulty = null;
    }
}
