using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.LegacyRace.Runtime;

/// <summary>What a race pays. The reward is frozen at the finish and paid when the player claims it.</summary>
partial class RaceManager
{
    LegacyRaceClaimPersistence claims = null!;
    HomeTurn resultTurn = null!;
    HomeTurn lateResultTurn = null!;

    /// <summary>Pays the finished race's reward, once. Returns false if there is none, or if it can't be paid now; it then stays.</summary>
    public bool TryClaimSavedReward([NotNullWhen(true)] out RewardTransaction? claim)
    {
        claim = null;
        if (!RewardCanBeClaimable)
            return false;

        try
        {
            var frozen = PrepareFrozenReward();
            if (!claims.TryDeliver(frozen))
                return false;

            claim = frozen;
            RewardCanBeClaimable = false;

            // A race that was paid is over, whatever the clock says later.
            if (frozen.rewards.Count > 0)
                leaps.Clear();

            Preferences.Flush();
            CloudBackupRuntime.RequestLiveOpsBackup();
            return true;
        }
        catch (Exception error) when (error is IOException or InvalidDataException or InvalidOperationException)
        {
            CustomLogger.Log($"[LegacyRace] Reward remains available to retry: {error.GetType().Name}", Color.Yellow);

            // The save fails for the same reason, and is then retried every second.
            if (SaveLoadController.Instance?.TrySaveGameData() == false)
                UnsavedNotice.Explain();

            return false;
        }
    }

    /// <summary>What a rank wins; for the player's own rank after the finish, what was frozen.</summary>
    public List<ItemReward> GetDisplayedRewards(int rank) =>
        [.. (RewardCanBeClaimable && claims.Read() is { isConsumed: false } frozen && frozen.playerRank == rank ? frozen.rewards : RewardsOf(rank))
            .Select(static line => line.ToItem()).Where(static reward => reward.IsVisible)];

    static List<RewardData> RewardsOf(int rank) =>
        [.. Config.RaceRewards.GetRewardData()
            .Where(entry => IsPaid(entry.RaceRewardType) && entry.CountOf(rank) > 0)
            .Select(entry => new RewardData { raceRewardType = entry.RaceRewardType.ToString(), count = entry.CountOf(rank) })];

    /// <summary>Gold, packs and boosters, but no rented slots and no hearts.</summary>
    static bool IsPaid(RaceRewardTypes type) => new ItemReward(type.ToItemName(), 1) switch
    {
        { Item: ItemName.money } or { IsPack: true } => true,
        { Booster: not null and not BoosterTypes.RENT } => Config.InGameBoostersActive,
        _ => false,
    };

    RewardTransaction PrepareFrozenReward()
    {
        if (LastOrder is < 1 or > 5)
            throw new InvalidOperationException("Legacy Race final rank is unavailable.");

        return claims.Prepare(RaceId, LastOrder, RewardsOf(LastOrder));
    }

    void SaveFinishedReward()
    {
        try
        {
            PrepareFrozenReward();
            CloudBackupRuntime.RequestLiveOpsBackup();
        }
        catch (Exception error) when (error is IOException or InvalidDataException or InvalidOperationException)
        {
            CustomLogger.Log($"[LegacyRace] Finished reward awaits durable preparation: {error.GetType().Name}", Color.Yellow);
        }
    }
}
