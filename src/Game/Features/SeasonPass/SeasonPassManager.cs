using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.SeasonPass;

/// <summary>Activates the season pass for this run of the game, and knows its rewards.</summary>
public sealed class SeasonPassManager : Component
{
    SeasonPassRestoredRewardLayout? layoutInUse;
    SeasonPassRewardSet? layoutRewards;

    public static SeasonPassManager? Instance => The<SeasonPassManager>();

    public static SeasonPassRemoteConfig RemoteConfig => SeasonPassRemoteConfigAccess.Current;

    /// <summary>The player's season keeps its theme until it is paid, which is after its month. Without one, the theme of this month.</summary>
    public static SeasonPassThemeType CurrentTheme => SeasonPassSaveManager.Instance?.Data is { CurrentState: not SeasonPassState.Disable } season
        ? season.ActiveTheme
        : RemoteConfig.GetThemeForMonth(Time.LocalNow.Month);

    /// <summary>The name of the pass that is sold this season, such as "Golden pass".</summary>
    public static Phrase ThemeName => Texts.Get($"SeasonPass_{CurrentTheme}");

    /// <summary>The title of the season's pages.</summary>
    public static Phrase SeasonName => CurrentTheme == SeasonPassThemeType.GoldenPass ? Texts.Get("SeasonPass_Title") : ThemeName;

    /// <summary>The season pass is switched on and the calendar has it today.</summary>
    public static bool IsScheduled => RemoteConfig.IsActive && LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(LiveOpKey.SeasonPass);

    public static int UnlockLevel => LiveOpsStagedUnlockGate.GetSeasonPassEffectiveUnlockLevel(RemoteConfig.ActivationLevel);

    public static bool IsUnlocked => GetSetPlayerDataValues.GetCheckPointRealStage() >= UnlockLevel;

    /// <summary>The rewards of the player's season; null while they can't be confirmed.</summary>
    public SeasonPassRewardSet? ActiveRewardSet => ResolveRewardSet(SeasonPassSaveManager.Instance?.Data);

    /// <summary>Activates the season pass once the setup, the calendar and the player's level allow it.</summary>
    public void CheckActivation()
    {
        if (SeasonPassController.Instance is not { } pass || SeasonPassSaveManager.Instance is not { } saves)
            return;

        if (saves.Data.RewardLayoutRequiresReview && !saves.CanStartNewCycle())
        {
            pass.IsActivated = false;
            return;
        }

        if (pass.IsActivated || !IsScheduled)
            return;

        var (level, required) = (GetSetPlayerDataValues.GetCheckPointRealStage(), UnlockLevel);
        Log.Info($"Season Pass: Checking Activation. Player Level: {level}, Required: {required}");
        if (level < required)
            return;

        if (string.IsNullOrEmpty(saves.Data.EventStartTime))
            SeasonPassTimeController.Instance?.InitializeDates();

        pass.IsActivated = saves.Data.CycleId is not null;
    }

    /// <summary>After the save has loaded, and before the offer hears of the same level.</summary>
    protected override void WhenStarted()
    {
        this.Listen(SeasonPassEventTypes.LevelComplete, CheckActivation);
        CheckActivation();
    }

    SeasonPassRewardSet? ResolveRewardSet(SeasonPassSaveData? season)
    {
        if (season?.RewardLayoutRequiresReview == true)
            return null;

        if (season?.RestoredRewardLayout is not { } layout)
            return RemoteConfig.ActiveRewardSet;

        if (layout == layoutInUse)
            return layoutRewards;

        layoutInUse = layout;
        try
        {
            layout.ValidateFor(season);
            layoutRewards = SeasonPassRewardSet.Of(layout);
        }
        catch (InvalidDataException)
        {
            layoutRewards = null;
            CustomLogger.Log("[SeasonPass] Reward layout requires review; local progress is preserved.", CustomLogger.Color.Yellow);
        }

        return layoutRewards;
    }
}
