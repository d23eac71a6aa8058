/*
 * Wires the win streak into a scene: first the components that hold its state and rules, then the
 * hooks into other systems, then the screens, home buttons and developer tools. The manager and
 * the adapter are kept as locals because later lines bind their methods as callbacks. Won levels
 * go straight to the manager under the run that the adapter names, whereas given-up levels pass
 * through the adapter first.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the win streak to the level scene.</summary>
public static class WinStreakInstaller
{
    const int ButtonOrder = 4;

    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerWinStreak>();
        scene.Add<Endless.WinStreak.SaveLoadController>();
        var manager = scene.Add<WinStreakManager>();
        // The payout needs the manager's MarkPaid and the manager needs the payout, so the manager
        // is added first and receives it afterwards.
        manager.Payout = EventPayout.Install(scene, WinStreakManager.PayoutOwner, manager.MarkPaid, static claim => WinStreakManager.Report(claim.Step, claim.ToRewards()));
        scene.Add<WinStreakTimeController>();
        var adapter = scene.Add<WinStreakEndlessAdapter>();
        // The lambda looks the run up when it is asked for, not at install. The run is the
        // session's end time in ticks, so a new end time makes a new run, and null means that a
        // win doesn't count.
        WonLevels.CountFor(LiveOpKey.WinStreak, () => adapter.ActiveRun, manager.OnLevelComplete);
        scene.Add<WinstreakEventListener>();
        EventFunctions.AddFields(WinstreakEventListener.AddFixedFields, order: 1, static config => config.WinstreakSystemActive);
        WinStreakTurns.Install(scene);
        // The adapter drops a fail when the cycle is waiting to be closed, the player hasn't
        // joined or the streak isn't active.
        GiveUpListeners.Add(scene, adapter.OnLevelFailed);
        PushNotificationController.AddChannelTexts(
            scene, WinStreakPushNotificationController.NotificationChannelId, "WinStreak_Title", "System_AndroidNotificationChannel_EventEndsDescription");

        scene.AddPanel<WinStreakOfferCanvas>();
        scene.AddPanel<WinStreakUI>();
        scene.AddHudPart<WinStreakOnGameplay>();
        scene.AddCelebrationPart<StageCompleteWinstreakBar>();
        scene.AddRewardPanelPart<WinStreakRewardStrip>(RewardPanelRow.Streak);
        scene.AddWarningPage<WinstreakSubSectionUIController>(NMMSections.Winstreak);
        HomePage.AddButton<WinStreakButtonController>(HomePlace.Left, ButtonOrder);
        // Takes the same place and order as the streak's own button, so both stand for one slot on
        // the home page.
        LockedEventButton.Install(
            HomePlace.Left, ButtonOrder, Icon.Flame, "WinStreak_UnlockAtLevelFormat", static () => LockedUntil(GlobalVariables.RemoteConfigRecord),
            ButtonAudioType.WinStreak);

        LiveopsSettingsPanel.Register(scene, new("WinStreak", 3), adapter.ForceOfferWinStreakFromDevelopmentSettings);
        AddDebugSection(scene, manager);
    }

    /// <summary>
    /// Null while the system is switched off, whatever the levels say. Otherwise the checker works
    /// from the streak's offer level and the start level of Lava Quest.
    /// </summary>
    static int? LockedUntil(RemoteConfigData config) => !config.WinstreakSystemActive ? null : LiveOpsHomepageLockChecker.LockedUntil(
        LiveOpKey.WinStreak, config.WinStreakOfferLevelIndex, config.LavaQuestRemote.StartLevel, LiveOpsHomepageLockChecker.WinStreakKey);

    /// <summary>
    /// The Fail button reaches the manager without the adapter's checks. The button for one win
    /// below the top reads the ladder when pressed, so a length of 50 sets 49 wins, and adding one
    /// more reaches the top.
    /// </summary>
    static void AddDebugSection(Scene scene, WinStreakManager manager) => scene.DebugSection("Win streak")
        .Info(manager.DebugPrintState)
        .Button("Add a win", manager.DebugIncreaseWinStreak)
        .Button("Fail", manager.DebugSimulateFail)
        .Button("One win below the top", () => manager.DebugSetWinCount(manager.CurrentWinStrikeLevel.LevelCount - 1))
        .Button("Reset gifts and checkpoint", manager.DebugResetAll)
        .Button("Expire the timer", manager.DebugExpireWinStreakTimer)
        .Toggle("Wait as finished", static () => WinStreakManager.WinStreakShowFinishedState, static isOn => WinStreakManager.WinStreakShowFinishedState = isOn)
        .Button("Start a new session", manager.DebugStartNewSession);
}
