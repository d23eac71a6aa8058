using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.LiveOpMissionEvents;

namespace LavaQuest;

/// <summary>The players left share the prize. Pays the player's share exactly once, and reports it.</summary>
public static class LavaQuestControllerReward
{
    const int ShareStep = 10;
    const int FlyingCoins = 5;

    static LavaQuestSave Quest => LavaQuestManagerSaveLoad.Quest;

    /// <summary>The prize of the run, before it is shared.</summary>
    public static int Prize =>
        LavaQuestStepCountProvider.IsStagedMode ? GetStageRewardVudoForStage(Quest.currentStage)
        : LavaQuestStepCountProvider.IsSequentialMode ? GetSequentialRewardVudo()
        : LavaQuestRemote.Live.GetRewardVudo();

    public static int GetSequentialRewardVudo() =>
        LavaQuestRemote.Live.GetSequentialRewardCoins() is { Count: > 0 } coins ? coins[Quest.sequentialIndex % coins.Count] : LavaQuestRemote.Live.GetRewardVudo();

    /// <param name="stage">From 1.</param>
    public static int GetStageRewardVudoForStage(int stage) =>
        LavaQuestRemote.Live.GetStageRewardCoins() is { Count: > 0 } coins ? coins[Math.Clamp(stage - 1, 0, coins.Count - 1)] : LavaQuestRemote.Live.GetRewardVudo();

    /// <summary>One player's share, rounded down to tens.</summary>
    public static int VudoAmount() => Prize / Quest.totalUserCount / ShareStep * ShareStep;

    /// <summary>Pays the share and moves the quest on, in one step. Returns false if it can't be paid now; nothing has changed then.</summary>
    /// <param name="from">Where the coins start to fly; null if no page shows the share.</param>
    /// <param name="shown">The share that a page has shown. The day may have turned since, and with it the prize.</param>
    public static bool TryGrant(IPlaced? from = null, int? shown = null)
    {
        // The reports tell the values of the run, which the claim ends.
        var run = CopyRun();
        var balanceBefore = MoneyManager.Instance?.GetCurrentMoneyAmount() ?? 0;
        if (!LavaQuestClaimPersistence.TryClaim(shown ?? VudoAmount(), out var paid))
            return false;

        LavaQuestManagerState.Announce();
        if (paid is null)
            return true;

        if (from is null)
        {
            ReportRecovered(run, paid);
            return true;
        }

        Guarded("presentation", () => Report(run, paid));
        if (MoneyVirtualController.Instance is { } flights)
            Guarded("animation", () => flights.SpawnMoneyAndCountUp(from, FlyingCoins, balanceBefore));

        return true;
    }

    public static LavaQuestSave CopyRun() => Json.Read<LavaQuestSave>(Json.Write(Quest))!;

    /// <summary>For a claim that no page has shown.</summary>
    public static void ReportRecovered(LavaQuestSave run, LavaQuestClaim paid)
    {
        RecoveredRewards.Show([new(ItemName.money, paid.Amount)]);
        Guarded("presentation", () => Report(run, paid));
    }

    static void Report(LavaQuestSave run, LavaQuestClaim paid)
    {
        LavaQuestEventListener.Mission(run.level).SendMissionCompleted(
            LiveOpTypes.LAVAQUEST, run.missionID, run.MissionAttempt, [new LiveOpReward(ItemName.money, paid.Amount)]);
        LavaQuestEventListener.ReportWin(run, paid);
        LavaQuestEvents.OnLavaQuestProgressionComplete.Raise(paid.Amount);
        Guarded("economy", () => SendCommittedEconomy(paid));
    }

    static void SendCommittedEconomy(LavaQuestClaim paid)
    {
        var record = new MProductData(ProcessType.Earned, ProcessName.InGame);
        record.ReceivedList.Add(new MProduct(ItemType.currency, ItemName.money, paid.Amount));
        EventManager.Instance?.SendEconomyEventsWithCapturedContext(
            paid.FinalReward ? "lava_quest" : "lava_quest_stage", record,
            EventFunctions.Instance?.AddFixedEventsForVrel() ?? [], EventFunctions.Instance?.AddFixedEvents([]) ?? []);
    }

    /// <summary>The gold is paid, so a failure here is only logged.</summary>
    static void Guarded(string what, Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            CustomLogger.Log($"[LavaQuest] Committed reward {what} failed: {error.GetType().Name}", CustomLogger.Color.Yellow);
        }
    }
}
