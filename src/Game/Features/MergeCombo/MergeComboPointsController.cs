using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Scores the combos, and keeps the multiplier: one step up per won level, back to the first when the player gives up.</summary>
public sealed class MergeComboPointsController : Component
{
    public static MergeComboPointsController? Instance => The<MergeComboPointsController>();

    /// <summary>How much the points of a combo count now.</summary>
    public static int Multiplier => MultiplierAt(MergeComboStreakCount);

    public static int LastStep => MergeComboSettingsProvider.Multipliers.Count - 1;

    static MergeComboController Combo => MergeComboController.Instance!;

    public static int MultiplierAt(int streakCount) => MergeComboSettingsProvider.Multipliers[Math.Clamp(streakCount, 0, LastStep)];

    /// <summary>Adds the points of a combo, and returns them.</summary>
    /// <param name="slots">How many merged at once.</param>
    public static int Score(int slots)
    {
        MergeComboMaxComboCount = Math.Max(MergeComboMaxComboCount, slots);
        var points = MergeComboSettingsProvider.GetSettings().GetRewardSO().PointsOf(slots) * Multiplier;
        MergeComboTotalPointsInMenu += points;
        MergeComboTotalPoints += points;
        UpdateStage();
        return points;
    }

    /// <summary>Takes back the combos that the player has undone.</summary>
    /// <param name="pointsInLevel">Those of the level before them.</param>
    public static void TakeBack(int pointsInLevel)
    {
        var undone = PointsInLevel - pointsInLevel;
        if (undone <= 0 || !Combo.IsRunning)
            return;

        MergeComboTotalPointsInMenu -= undone;
        MergeComboTotalPoints -= undone;
        UpdateStage();
        MergeComboLightningsCanvas.Instance?.Refresh();
    }

    /// <summary>One more win in a row.</summary>
    public static void StepUp()
    {
        MergeComboStreakCountBefore = MergeComboStreakCount;
        MergeComboStreakCount = Math.Min(MergeComboStreakCount + 1, LastStep);
        EventTypesMergeCombo.MergeComboLevelComplete.Raise();
    }

    /// <summary>Called when the player restarts or quits a level: its points and the multiplier are lost.</summary>
    public void ResetMultiplier()
    {
        if (!Combo.IsRunning)
            return;

        Log.Info("ComboRush ResetMultiplier");
        MergeComboTotalPointsInMenu = MergeComboPointsInMenuBar;
        MergeComboStreakCount = MergeComboStreakCountBefore = 0;
        UpdateStage();
        MergeComboLightningsCanvas.Instance?.Refresh();
    }

    protected override void WhenActive() => this.Listen<MergeComboMergeParameters>(EventTypesMergeCombo.MergeComboMerged, OnMerged);

    static void OnMerged(MergeComboMergeParameters merge)
    {
        if (merge.SlotSystems.Count > 1)
            EventTypesMergeCombo.MergeComboCollectPoints.Raise(new MergeComboPointsParameters(merge.SlotSystems, Score(merge.SlotSystems.Count)));
    }

    static void UpdateStage()
    {
        var (milestone, points) = MergeComboSettingsProvider.GetSettings().GetRewardSO().Locate(MergeComboTotalPointsInMenu, isFullKept: true);
        (MergeComboStage, MergeComboPointsInSlider) = (milestone.Index, points);
    }
}
