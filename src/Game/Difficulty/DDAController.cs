namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine. It doesn't decide anything yet, so levels use their own numbers.</summary>
[StandIn("difficulty engine")]
public sealed partial class DDAController : Component
{
    public static DDAController? Instance => The<DDAController>();

    public Action<DDA_LevelDifficultyType>? OnCurrentLevelDifficultyTypeChanged { get; set; }

    /// <summary>What the engine wants of the level in play; null while it wants nothing.</summary>
    public DDAFinalConfig? CurrentConfig { get; set; }

    /// <summary>The same; null also while the engine is switched off.</summary>
    public static DDAFinalConfig? ActiveConfig => GlobalVariables.RemoteConfigRecord is { DDAVersion: not 0 } ? Instance?.CurrentConfig : null;

    /// <summary>The coins for completing a level; false when the engine leaves them to the economy.</summary>
    public bool TryGetLevelCompleteRewardAmount(int checkpointId, out int rewardAmount)
    {
        rewardAmount = 0;
        return false;
    }

    /// <summary>How hard the level in play is; false while nobody knows.</summary>
    public bool TryGetCurrentLevelDifficultyType(out DDA_LevelDifficultyType type)
    {
        type = DDA_LevelDifficultyType.Normal;
        return false;
    }

    /// <inheritdoc cref="TryGetCurrentLevelDifficultyType"/>
    /// <param name="checkpointId">The number of a level.</param>
    public bool TryGetLevelDifficultyType(int checkpointId, out DDA_LevelDifficultyType type) => TryGetCurrentLevelDifficultyType(out type);

    // What its interventions led to. It doesn't judge them yet.

    public void RaiseLuckyDropDDAEvaluationEventIfApplied(int percentage) { }

    public void RaiseDiffDropDDAEvaluationEventIfApplied(int percentage) { }

    public void RaiseExtraDealDDAEvaluationEvent(int slotCount) { }

    public static string FormatDDAGroup(int difficulty) => difficulty switch
    {
        -1 => "very_easy",
        0 => "easy",
        2 => "hard",
        3 => "very_hard",
        _ => "medium",
    };

    /// <summary>The effects applied to the current level, sorted by name.</summary>
    public List<string> GetCurrentLevelEffects() => [];

    public void ClearLevelEffects() { }
}
