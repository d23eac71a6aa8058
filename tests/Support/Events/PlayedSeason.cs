/*
 * Drives the season pass through its controllers and save data, so tests need no page. Start comes
 * first: it opens a cycle, and claims then use that cycle's id and the pass's current reward set.
 * Everything goes through the running game's static instances, so a game must be up.
 */
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Features;

/// <summary>Steps through a season without its pages.</summary>
public static class PlayedSeason
{
    public static readonly PreparedSave Player = new(45, "2026-12-10T12:00", Gold: 100);

    /// <summary>
    /// Looked up on each use, so nothing here holds on to data from before a reset.
    /// </summary>
    public static SeasonPassSaveData Data => SeasonPassSaveManager.Instance!.Data;

    public static SeasonPassController Pass => SeasonPassController.Instance!;

    public static SeasonPassRewardSet Rewards => Pass.RewardSet!;

    public static int Gold => GetSetPlayerDataValues.GetMoney();

    /// <summary>Starts a fresh season and passes the steps before <paramref name="step"/>.</summary>
    public static void Start(int step = 1, bool isGolden = false, int bank = 0)
    {
        if (!Data.CanStartNewCycle)
            SeasonPassSaveManager.Instance!.HardReset();

        // A cycle is offered and accepted before the step and bank are set on it.
        Assert.True(SeasonPassOfferController.TryStartNewCycle());
        SeasonPassOfferController.MarkOffered();
        SeasonPassOfferController.Accept();
        (Data.StepIndex, Data.BonusBankMoney) = (step, bank);
        if (isGolden)
            Pass.ActivateGoldenPass();

        // The step and bank were written straight into the data, so they are saved explicitly
        // here.
        Assert.True(SeasonPassSaveManager.Instance!.SaveData());
    }

    public static void Earn(int keys) => SeasonPassEventTypes.CollectKey.Raise(keys);

    public static bool TryClaim(int step, bool isPaidTrack = false) => TryClaim([step], isPaidTrack);

    /// <summary>Claims all steps at once.</summary>
    public static bool TryClaim(IEnumerable<int> steps, bool isPaidTrack = false) =>
        SeasonPassClaimPersistence.TryClaimSteps(Data.CycleId, steps.Select(step => SeasonPassClaimRequest.For(Rewards, step, isPaidTrack)), out _);
}
