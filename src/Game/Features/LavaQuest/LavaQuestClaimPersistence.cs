using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>Pays the rewards of the lava quest, each exactly once.</summary>
[StandIn("lava quest")]
public static class LavaQuestClaimPersistence
{
    const int LongestDate = 64;

    public static bool IsApplying => GrantInProgress.Claim is LavaQuestClaim;

    /// <summary>Refuses a claim that this feature can't have written.</summary>
    public static void Validate(LavaQuestClaim? claim)
    {
        var sound = claim is { MissionId: >= 0, Attempt: >= 0, StageIndex: >= 1, Amount: >= 0, NextSequentialIndex: >= 0 }
            && IsDate(claim.CycleDate)
            && IsDate(claim.EventEndTime)
            && ClaimRules.NoneNegative(claim.GoldTargets)
            && claim.Id == Identity(claim.CycleDate, claim.EventEndTime, claim.MissionId, claim.Attempt, claim.StageIndex);

        if (!sound)
            throw new InvalidDataException("Invalid Lava Quest claim.");
    }

    static bool IsDate(string? text) => text is { Length: <= LongestDate } && !text.Any(char.IsControl);

    static string Identity(string cycleDate, string eventEndTime, int mission, int attempt, int stage) =>
        string.Create(CultureInfo.InvariantCulture, $"lava:{cycleDate}:{eventEndTime}:{mission}:{attempt}:{stage}");
}
