using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Leaderboard;

namespace Composition;

/// <summary>Writes a <see cref="PreparedSave"/> into the loaded save before anything else reads it.</summary>
[Order(ExecutionOrder.Save + 1)]
public sealed class PreparedSaveLoader : Component
{
    /// <summary>Level and gold are set once per data folder, so that a restart keeps the progress made since.</summary>
    const string AppliedKey = "Debug_PreparedSave";

    public PreparedSave Prepared { get; set; } = new();

    protected override void WhenCreated()
    {
        if (SaveLoadController.Instance is not { HasOwnedGameData: true })
            return;

        var save = GlobalVariables.GameData;
        if (Prepared.SkipsTutorial)
            SkipTutorial(save);

        SkipOffers(save);
        var description = $"{Prepared.Level}/{Prepared.Gold}";
        if (Prepared is { Level: 1, Gold: null } || Preferences.GetText(AppliedKey) == description)
            return;

        Preferences.SetText(AppliedKey, description);
        Preferences.SetFlag(GlobalVariables.QuitFromInGameKey, Prepared.InLevel);

        // The start-up builds the board of this level, as it does for a player whose board was lost.
        save.LocalRecoveryTargetStage = Prepared.Level;
        save.Player.CheckPointRealStage = Prepared.Level;
        foreach (var (_, element) in InGameElementTutorialSchedule.BuildCurrent().Where(entry => entry.Stage <= Prepared.Level))
            save.NewInGameElementTutorialsShown |= NewInGameElementTutorialProgress.BitOf(element);

        // Boosters of earlier levels are unlocked, with an empty stock and no popup.
        foreach (var booster in BoosterInfo.All.Where(booster => booster.UnlockStage() <= Prepared.Level))
            booster.SetUnlocked(true);

        // The hot deal has been seen today, so it doesn't cover the home page.
        Preferences.SetText(HotDealController.ShownDateKey, HotDealController.Today);

        if (Prepared.Gold is { } gold)
            SaveLoadController.Instance.RecoveryGold = gold;
    }

    void SkipOffers(GameData save)
    {
        if (Prepared.SkipsSpinOffer)
        {
            SpinController.Instance?.OffersAtStart = false;
            save.SetSpinStarted(true);
        }

        if (Prepared.SkipsLoginReward)
            Quenmarsh.Vellacor.Endless.LoginReward.LoginRewardManager.Instance?.OffersItself = false;

        if (Prepared.SkipsEventOffers)
            EventOffers.Restrict();

        Prepared.OfferedEvents.ForEach(EventOffers.Allow);
        if (Prepared.SkipsEventOffers || Prepared.Level >= GlobalVariables.RemoteConfigRecord.ProfileOfferLevel)
            Preferences.SetFlag(UserProfileTutorialController.CompletedKey, true);

        if (Prepared.SkipsEventOffers || Prepared.Level > LeaderboardWeeklyGateController.Instance?.WeeklyUnlockLevel)
            Preferences.SetFlag(LeaderboardWeeklyUnlockTutorialController.TutorialShownKey, true);

        if (Prepared.SkipsEventOffers || Prepared.Level >= GlobalVariables.RemoteConfigRecord.CalendarOfferLevel)
            Preferences.SetFlag(Quenmarsh.Calendar.CalendarHandler.OfferedKey, true);
    }

    void SkipTutorial(GameData save)
    {
        The<ObjectiveTargetTutorialTrigger>()?.HasShown = true;
        save.TutorialShownCount = Math.Max(1, save.TutorialShownCount);
        if (Prepared.Level == 1 && save.TutorialVariant < 1)
            save.SetTutorialVariant(Prepared.FirstLevelTutorial);
    }
}
