using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>Pays the rewards of the races, each line exactly once.</summary>
[StandIn("races")]
public static class RaceRewardPersistence
{
    public static RaceRewardRecord? CurrentRecord => GrantInProgress.Claim as RaceRewardRecord;

    public static bool IsApplying => CurrentRecord is not null;

    /// <summary>A payment broke off. Only a restart can finish it.</summary>
    public static bool HasInterruptedGrant(GameData? save) =>
        save?.RaceRewards is { } records && records.Exists(record => record is { Interrupted: true });

    /// <summary>Refuses a record that no race can have written.</summary>
    public static void Validate(RaceRewardRecord? record)
    {
        var sound = record is { RewardIndex: >= 0, Count: >= 1, HeartAmountTarget: >= 0 }
            && !string.IsNullOrWhiteSpace(record.RaceId)
            && !string.IsNullOrWhiteSpace(record.TransactionId)
            && RewardDataExtensions.TryGetRewardType(record.RewardType, out var type)
            && ClaimRules.IsTime(record.HeartEndTicks)
            && (record.HeartEndTicks != 0 || type != RaceRewardTypes.HEARTH_WITH_SECONDS);

        if (!sound)
            throw new InvalidDataException("Invalid race reward record.");
    }
}
