using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The shape of one kind of mission event. Its missions and rewards come from the served setup.</summary>
/// <param name="StartDay">Used while the live calendar has no entry for the missions.</param>
/// <param name="StageCount">How many of a mission's targets are used.</param>
/// <param name="ChestTiers">One chest for each.</param>
public sealed record MissionSetDatabase(
    MissionVariant Variant, DayOfWeek StartDay, int StageCount, MissionChestOpenType ChestOpenType, params ChestTier[] ChestTiers)
{
    public const int MissionCount = 4;
    public const int StartHour = 1;

    static readonly MissionSetDatabase[] all =
    [
        new(MissionVariant.Center, DayOfWeek.Monday, 4, MissionChestOpenType.ByStage, ChestTier.Wood, ChestTier.Silver, ChestTier.Gold, ChestTier.Royal),
        new(MissionVariant.Pursuit, DayOfWeek.Friday, 5, MissionChestOpenType.ByProgressPoint, ChestTier.Wood, ChestTier.Gold, ChestTier.Royal),
    ];

    public MissionEventSetupData Setup => SetupOf(Variant);

    /// <summary>The setup without anything that was served.</summary>
    public MissionEventSetupData BuiltInSetup => new(Variant, isActive: true, forceOptimized: true);

    /// <summary>Used in turn, one for each event that the player joins.</summary>
    public List<MissionRotation> Rotations => Setup.Rotations is { Count: > 0 } served ? served : BuiltInSetup.Rotations ?? [];

    public static MissionSetDatabase? Of(MissionVariant variant) => Array.Find(all, database => database.Variant == variant);

    public static MissionEventSetupData SetupOf(MissionVariant variant)
    {
        var config = GlobalVariables.RemoteConfigRecord;
        return (variant == MissionVariant.Pursuit ? config?.MissionPursuitSetupData : config?.MissionCenterSetupData)
            ?? new MissionEventSetupData(variant, isActive: false);
    }

    /// <param name="joinedBefore">The events of this kind that the player joined earlier.</param>
    public int GetRotationIndex(int joinedBefore) => MissionCenterTestController.ForcedRotationIndex is { } forced
        ? Math.Clamp(forced, 0, Math.Max(0, Rotations.Count - 1))
        : Math.Max(0, joinedBefore) % Math.Max(1, Rotations.Count);

    /// <summary>The points at which a chest opens; 0 where chests open by stage.</summary>
    public int GetNeededPoints(int chest) =>
        Setup.ChestThresholds is { } served && chest < served.Count ? served[chest] : BuiltInSetup.ChestThresholds?.ElementAtOrDefault(chest) ?? 0;

    /// <summary>What the chests of a rotation hold. Lines that could never be paid are left out.</summary>
    public List<List<ChestReward>> GetChestRewards(int rotation)
    {
        var chests = Rotations.ElementAtOrDefault(rotation)?.chests;
        if (chests is not { Count: > 0 })
            chests = new MissionEventSetupData(Variant, isActive: true).Rotations![0].chests;

        return [.. ChestTiers.Select((_, chest) => (chests.ElementAtOrDefault(chest)?.rewards ?? []).FindAll(IsPayable))];
    }

    static bool IsPayable(ChestReward? reward)
    {
        var isPayable = reward is { amount: >= 0 } && Enum.IsDefined(reward.rewardType);
        if (!isPayable)
            Log.Warning($"A mission chest's reward is left out: {reward?.rewardType} {reward?.amount}");

        return isPayable;
    }
}

/// <summary>What opens a mission chest.</summary>
public enum MissionChestOpenType { ByStage, ByProgressPoint }
