using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Brings the points of won levels home, where they fill the milestones. That happens on the arrival; the home bar only shows it, in its
/// turn.
/// </summary>
public sealed class MergeComboProgress : Component
{
    /// <summary>Leads to a reward, so the player has to wait for it.</summary>
    HomeTurn milestoneTurn = null!;

    HomeTurn itemTurn = null!;
    HomeTurn multiplierTurn = null!;

    public static MergeComboProgress? Instance => The<MergeComboProgress>();

    /// <summary>What the home bar hasn't shown yet.</summary>
    public Delivery? Pending { get; private set; }

    static MergeComboController Combo => MergeComboController.Instance!;

    static MergeComboRewardsSO Ladder => MergeComboSettingsProvider.GetSettings().GetRewardSO();

    static int Stage => GetSetPlayerDataValues.GetCheckPointRealStage();

    public static void Install(Scene scene)
    {
        var progress = scene.Add<MergeComboProgress>();
        progress.milestoneTurn = AddItemTurn(forced: true);
        progress.itemTurn = AddItemTurn(forced: false);
        progress.multiplierTurn = HomeTurn.Install(
            scene, "ComboRushMultiplierAnimation", OfferPriorities.ComboRushMultiplierTransitionPriority, forced: false,
            () => progress.Pending is { Points: 0 }, progress.Play);

        HomeTurn AddItemTurn(bool forced) => HomeTurn.Install(
            scene, "ComboRushItemAnimation", OfferPriorities.ComboRushComboTransitionPriority, forced, () => progress.Pending is { Points: > 0 }, progress.Play);
    }

    /// <summary>Also takes the points of a level that isn't won yet, for the end of the cycle.</summary>
    public void CollectAll()
    {
        Pending = null;
        if (PointsInLevel > 0)
            Collect();
    }

    protected override void WhenActive() => this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);

    protected override void WhenStarted()
    {
        if (!Combo.IsRunning)
            return;

        // The program may have closed between the win and the home page. Later the points couldn't be told from the next level's.
        CollectWon();
        RepairScore();
    }

    static void RepairScore()
    {
        var race = MergeComboRaceController.Instance!;
        if (Combo.MergeComboRaceActive && Ladder.CountFull(MergeComboPointsInMenuBar) - race.PlayerScore is > 0 and var missing)
            race.AddPointsToPlayerOffline(missing);
    }

    void OnGameStateChanged(GameStateChangedEParams change)
    {
        if (change.GameState == GameStates.MAIN_MENU && Combo.IsRunning)
            CollectWon();
    }

    /// <summary>Brings home the points of a level that was won since the last call.</summary>
    public void CollectWon()
    {
        if (MergeComboHomePageLastUpdateLevel == Stage)
            return;

        MergeComboHomePageLastUpdateLevel = Stage;
        Pending = Collect();
        Flush();

        // The home page has opened already, and must not show the outcome first.
        MergeComboBarInMenuCanvas.Instance?.Refresh();
        (Pending.Points == 0 ? multiplierTurn : MergeComboRewardController.Instance!.HasUnpaidMilestone ? milestoneTurn : itemTurn).Request();
    }

    static Delivery Collect()
    {
        var (before, after) = (MergeComboPointsInMenuBar, MergeComboTotalPointsInMenu);
        MergeComboPointsInMenuBar = after;
        var cups = Combo.MergeComboRaceActive ? Ladder.CountFull(after) - MergeComboRaceController.Instance!.PlayerScore : 0;
        var places = cups > 0 ? MergeComboRaceController.Instance!.AddPointsToPlayer(cups) : null;
        return new(before, after, MergeComboStreakCountBefore, MergeComboStreakCount, places);
    }

    IEnumerator<Wait> Play()
    {
        var delivery = Pending!;
        Pending = null;
        if (MergeComboBarInMenuCanvas.Instance is { } bar)
            yield return StartSequence(bar.Play(delivery));

        if (MergeComboRewardController.Instance!.HasUnpaidMilestone)
            EventTypesMergeCombo.MergeComboRewardGain.Raise();
    }

    /// <summary>What changed since the last visit home.</summary>
    /// <param name="Before">Points in the bar.</param>
    /// <param name="StreakBefore">The index of the multiplier.</param>
    /// <param name="Places">The player's places, if cups were won.</param>
    public sealed record Delivery(int Before, int After, int StreakBefore, int Streak, MergeComboRaceParameters? Places)
    {
        public int Points => After - Before;
    }
}
