using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>Pays the stages of the ancient adventure, each exactly once.</summary>
public static partial class AncientAdventureClaimPersistence
{
    const int MostStages = 4096;

    public static bool IsApplying => GrantInProgress.Claim is AncientAdventureClaim;

    /// <summary>What tells one stage's reward from all others.</summary>
    public static string Identity(string day, int mission, int stage) =>
        string.Create(CultureInfo.InvariantCulture, $"ancient:{day}:{mission}:{stage}");

    /// <summary>A day is told by its date (2026-03-09) or by a point in time in ticks.</summary>
    public static bool ValidEventDay(string? day) =>
        DateTime.TryParseExact(day, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out _)
        || (long.TryParse(day, NumberStyles.None, CultureInfo.InvariantCulture, out var ticks) && ticks > 0 && ClaimRules.IsTime(ticks));

    /// <summary>Refuses a claim that this feature can't have written.</summary>
    public static void Validate(AncientAdventureClaim? claim)
    {
        var sound = claim is { MissionId: >= 0, StageIndex: >= 0, StageCount: <= MostStages, Amount: >= 0 }
            && claim.StageIndex < claim.StageCount
            && ValidEventDay(claim.EventDay)
            && Enum.IsDefined(claim.TileType)
            && ClaimRules.NoneNegative(claim.GoldTargets)
            && claim.Id == Identity(claim.EventDay, claim.MissionId, claim.StageIndex);

        if (!sound)
            throw new InvalidDataException("Invalid Ancient Adventure claim.");
    }
}
