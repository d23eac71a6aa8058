/*
 * Adds a developer section whose buttons write the saved values of the combo rush directly or
 * raise its events. Install wires the buttons, and most pass through WhileRunning, which refuses
 * them when no rush is running. Reset, the difficulty button and the tabs toggle work without that
 * check. Describe supplies the status text from the controllers' current values.
 */
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The developer panel's buttons that move the combo rush along without playing.</summary>
public static class MergeComboTestTools
{
    const int TestPoints = 500;
    const int TestCups = 50;
    const int TestEventDelay = 3;

    static MergeComboTimeController Timer => MergeComboTimeController.Instance!;

    static MergeComboRaceController Race => MergeComboRaceController.Instance!;

    public static void Install(Scene scene) => scene.DebugSection("Combo rush")
        .Info(Describe)
        .Button("Add 500 points", WhileRunning(AddPoints))
        .Button("Reset", ResetComboRush)
        .Button("One hour later", WhileRunning(AddOneHourToEventPlayTime))
        .Button("50 cups and the last 10 seconds", WhileRunning(LastTenSeconds))
        .Button("One day left", WhileRunning(OneDayRemaining))
        .Button("End now", WhileRunning(static () => Timer.TimeOver(TestEventDelay)))
        .Button("Claim the prize now", WhileRunning(static () => EventTypesMergeCombo.OnMergeComboRaceRewardGainImmediately.Raise()))
        .Button("Open the level's bar", WhileRunning(static () => The<MergeComboButton>()?.OpenBar(TestPoints)))
        .Button("Next difficulty", MergeComboLoopsSO.ChangeLoopIndexTest)
        .Toggle(
            "Tabs", static () => MergeComboController.Instance!.MergeComboAchievementActive,
            static isOn => MergeComboController.Instance!.MergeComboAchievementActive = isOn);

    /// <summary>As if the last level had brought them.</summary>
    public static void AddPoints()
    {
        MergeComboTotalPointsInMenu += TestPoints;
        MergeComboTotalPoints += TestPoints;
        // The floor of 0 keeps a real stage of 0 from giving -1.
        MergeComboHomePageLastUpdateLevel = Math.Max(0, GetSetPlayerDataValues.GetCheckPointRealStage() - 1);
        if (GameStateManager.IsAtHome)
            MergeComboProgress.Instance!.CollectWon();
    }

    static void ResetComboRush()
    {
        MergeComboReset();
        Timer.Runs.Kept.Clear();
        Race.ResetRace();
        // A rush that still counts as running after the reset keeps its offer and state. Otherwise
        // the offer count of 0 makes MergeComboExistAndActive false, and the state goes back to
        // ACTIVATED, as after a bucket change.
        if (!MergeComboController.Instance!.IsRunning)
        {
            MergeComboOffered = 0;
            MergeComboStateController.Instance!.State = MergeComboStates.ACTIVATED;
        }

        EventTypesMergeCombo.MergeComboRewardClaimed.Raise();
        EventTypesMergeCombo.MergeComboAchievementRewardClaimed.Raise();
    }

    static void AddOneHourToEventPlayTime()
    {
        MergeComboEventPlayTime += 3600;
        MergeComboTargetTimer = MergeComboTargetTimer?.AddHours(-1);
        // Set from now and not from its old value: two quick presses move the end by two hours but
        // leave the last check one hour back.
        MergeComboRaceLastCheckTime = CloudEventClock.Now.AddHours(-1);
    }

    static void LastTenSeconds()
    {
        Race.AddPointsToPlayer(TestCups);
        // Uses the time left before the end moves: with two hours left, the last check becomes two
        // hours ago, and only then is the end put ten seconds ahead.
        MergeComboRaceLastCheckTime = CloudEventClock.Now - MergeComboTimeController.TimeLeft;
        MergeComboTargetTimer = CloudEventClock.Now.AddSeconds(10);
    }

    static void OneDayRemaining()
    {
        // Read once, so that the saved end and the scheduled notifications share the same moment.
        var end = CloudEventClock.Now.AddDays(1);
        MergeComboTargetTimer = end;
        MergeComboPushNotificationController.ScheduleAll(end);
    }

    /// <summary>
    /// Returns a wrapper that tests IsRunning at each press, not when the panel is installed.
    /// </summary>
    static Action WhileRunning(Action action) => () =>
    {
        if (MergeComboController.Instance!.IsRunning)
            action();
        else
            DeveloperLog.Skipped("No combo rush is running.");
    };

    /// <summary>
    /// The pattern also matches a missing controller, so the other singletons are read only when
    /// the rush is enabled. PlayerNumber counts from zero: 0 reads as place 1.
    /// </summary>
    static string Describe() => MergeComboController.Instance is not { MergeComboRemoteEnabled: true } ? "Off"
        : $"{MergeComboStateController.Instance!.State}, {MergeComboSettingsProvider.GetSettings().GetScenarioName()}, x{MergeComboPointsController.Multiplier}\n"
            + $"Place {Race.PlayerNumber + 1}, {Race.PlayerScore} cups, {MergeComboTotalPointsInMenu} points";
}
