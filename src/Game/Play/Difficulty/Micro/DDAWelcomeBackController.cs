/*
 * Lowers the effective difficulty by one step after a long enough absence. EvaluateWelcomeBack
 * measures the time since the stored timestamp and keeps its verdict in one nullable field, which
 * GetEffectiveDifficulty prefers to the global difficulty until it is cleared.
 * UpdateLastActivityTimestamp has to run after the evaluation, or the absence would measure as
 * about zero hours.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes the first level after a long absence one step easier. The override is not saved.</summary>
public sealed class DDAWelcomeBackController(MacroDDAManager macro, float thresholdHours)
{
    DDA_CheckpointDifficultyTypes? overrideDifficulty;

    public bool IsOverrideActive => overrideDifficulty is not null;

    /// <summary>
    /// Does nothing while no save is loaded.
    /// </summary>
    public static void UpdateLastActivityTimestamp() => DDAState.Saved?.LastAttemptUtcTicks = Time.UtcNow.Ticks;

    public DDA_CheckpointDifficultyTypes GetEffectiveDifficulty() => overrideDifficulty ?? DDAState.GlobalDifficulty;

    public void EvaluateWelcomeBack(DDA_CheckpointDifficultyTypes current)
    {
        const string Passive = "DDAWelcomeBack: Override pasif. Sebep:";
        var last = DDAState.Saved?.LastAttemptUtcTicks ?? 0;
        var hoursAway = TimeSpan.FromTicks(Time.UtcNow.Ticks - last).TotalHours;
        var easier = current - 1;
        // Every evaluation overwrites the field, so a failed one also ends an earlier override. A
        // missing save gives 0 ticks, which the first test rejects. With a threshold of 48, 50
        // hours away passes.
        overrideDifficulty = last >= 1 && hoursAway >= thresholdHours && macro.Supports(easier) ? easier : null;
        if (IsOverrideActive)
            DDALog.Decision($"DDAWelcomeBack: Override aktif -> {overrideDifficulty}");
        else if (last < 1 || last > DateTime.MaxValue.Ticks)
            DDALog.Decision($"{Passive} LastAttemptUtcTicks gecersiz. Ticks={last}");
        else if (hoursAway < thresholdHours)
            DDALog.Decision($"{Passive} bekleme suresi yetersiz. GecenSaat={hoursAway:F2}, EsikSaat={thresholdHours:F2}");
        else if (!Enum.IsDefined(easier))
            DDALog.Decision($"{Passive} zorluk daha da dusurulemez. EffectiveDifficulty={current}");
        else
            DDALog.Decision($"{Passive} aktif balance {easier} zorlugunu desteklemiyor. EffectiveDifficulty={current}");
    }

    public void ClearWelcomeBackOverride()
    {
        if (IsOverrideActive)
            DDALog.Decision("DDAWelcomeBack: Override temizlendi.");
        overrideDifficulty = null;
    }
}
