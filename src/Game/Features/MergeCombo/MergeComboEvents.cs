namespace Quenmarsh.Vellacor.Endless;

// The payloads of the combo rush's bus.

public sealed record MergeComboOfferParameters(int OfferCount);

/// <param name="SlotSystems">Without duplicates.</param>
public sealed record MergeComboMergeParameters(IReadOnlyList<SlotSystem> SlotSystems);

/// <param name="SlotSystems">Without duplicates.</param>
/// <param name="Point">The points of this merge, multiplied.</param>
public sealed record MergeComboPointsParameters(IReadOnlyList<SlotSystem> SlotSystems, int Point);

public sealed record MergeComboStartedParameters(bool UseDevelopmentTestTimer);

/// <summary>The player's place, from 0.</summary>
public sealed record MergeComboRaceParameters(int NumberBeforePointAdded, int NumberAfterPointAdded);

public sealed record MergeComboTimerOverParameters(int DelayBetweenEvents);
