/*
 * Builds test states of the season by driving the real offer, save and event code, for developers
 * and the gallery. Start comes first: it makes a running season, which the other methods then push
 * further with keys, another state or a shorter time. Changes to the save go straight into the
 * shared record and are then saved. Everything here needs the season pass components in the scene,
 * as the instances are used without a null check.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>What developers and the gallery do with the season.</summary>
public static class SeasonPassDebug
{
    const float EndingSeconds = 10;

    static SeasonPassSaveManager Saves => SeasonPassSaveManager.Instance!;
    /// <summary>
    /// Looked up again at each use, so a record that a reset or a new cycle replaces isn't held on
    /// to.
    /// </summary>
    static SeasonPassSaveData Season => Saves.Data;

    public static string Describe() =>
        $"{Season.CurrentState}, {(SeasonPassController.Instance!.IsActivated ? "" : "not ")}active, golden pass: {Season.IsVip}\n"
        + $"step {Season.StepIndex}, {Season.CollectedKeys} keys and {Season.PendingKeys} on their way, bank {Season.BonusBankMoney}, {SeasonPassTimeController.GetRemainingTime():d\\.hh\\:mm\\:ss} left";

    /// <summary>Starts a fresh season without its pages.</summary>
    public static void Start() => Start(step: 1);

    public static void Start(int step, int keys = 0, int bank = 0)
    {
        // A season that still blocks a new cycle is wiped first, since the calls below depend on
        // one being able to start.
        if (!Saves.CanStartNewCycle())
            Saves.HardReset();

        SeasonPassOfferController.TryStartNewCycle();
        SeasonPassOfferController.MarkOffered();
        SeasonPassOfferController.Accept();
        SeasonPassController.Instance!.IsActivated = true;
        (Season.StepIndex, Season.CollectedKeys, Season.BonusBankMoney, Season.IntroShowed, Season.ClaimTutorialEverShown) = (step, keys, bank, true, true);
        Saves.SaveData();
    }

    /// <summary>
    /// Takes the path of a won level, so the controller ignores it unless it is activated, the
    /// season is Started and the amount is at least 1.
    /// </summary>
    public static void AddKeys(int amount) => SeasonPassEventTypes.CollectKey.Raise(amount);

    public static void ForceActivate() => SeasonPassController.Instance!.IsActivated = true;

    public static void EndSoon() => SeasonPassTimeController.Instance!.SetRemainingTimeForTest(EndingSeconds);

    /// <summary>Nothing else changes, so not every state fits the rest of the season.</summary>
    public static void UpdateState(SeasonPassState state)
    {
        Season.CurrentState = state;
        Saves.SaveData();
        SeasonPassEventTypes.StateChanged.Raise(state);
        CustomLogger.Log($"Season Pass Test Tool: State forced to {state}", CustomLogger.Color.Cyan);
    }

    public static void SetVipFalse()
    {
        // Clears the flag alone; ClaimedVipRewards keeps its steps.
        Season.IsVip = false;
        Saves.SaveData();
        SeasonPassGoldenPassRuntimeBenefits.RevokeProfileCosmeticsAndSyncHearts();
        SeasonPassEventTypes.StateChanged.Raise(Season.CurrentState);
    }
}
