/*
 * Lists the scenes to exhibit, each made of a name, a prepared save and, for some, an action that
 * opens a panel or starts an effect. OnBoard supplies saves that are already inside a level, and
 * ShowReward fills its panel by hand because no level has really been completed.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The tables and the panels of the level flow.</summary>
public sealed class LevelExhibits : IExhibits
{
    /// <summary>A level on each of the five tables.</summary>
    static readonly int[] tableLevels = [12, 28, 52, 68, 87];

    /// <summary>
    /// Table names count from 1, so index 0 with level 12 becomes "table-1". The target modes 0 to
    /// 3 share level 31 and differ only in the served LevelTargetDisplayMode.
    /// </summary>
    public IEnumerable<Exhibit> All =>
    [
        .. tableLevels.Select(static (level, index) => Exhibit.InGame($"table-{index + 1}", OnBoard(level))),
        .. Enumerable.Range(0, 4).Select(static mode => Exhibit.InGame($"target-mode-{mode}", OnBoard(31).Serve("LevelTargetDisplayMode", mode))),
        Exhibit.InGame("table-change", OnBoard(24), static () => GamePlayManager.Instance?.LastTargetComplete()),
        Exhibit.InGame("new-table", OnBoard(28), static () => NewTableTitle.Show(2, ThemeManager.Find(2))),
        Exhibit.InGame("merge-praise", OnBoard(12), static () => BonusMergeController.Instance?.SpawnBonusTextIndicator(mergedSlotCount: 6)),
        Exhibit.InGame("first-level", PreparedSave.NewPlayer),
        Exhibit.InGame("level-fireworks", OnBoard(38), static () => CheckpointPrePanel.Instance?.ChangeActivation(true)),
        Exhibit.InGame("level-complete", OnBoard(38), ShowReward),
        Exhibit.InGame("give-up", OnBoard(12), static () => RestartUIController.Instance?.Ask(RestartLocation.MainScreen)),
        Exhibit.InGame("stuck", OnBoard(28) with { Gold = 510 }, static () => NoMoreMovesPanel.Instance?.ChangeActivation(true)),
    ];

    static PreparedSave OnBoard(int level) => new(level) { InLevel = true };

    static void ShowReward()
    {
        var panel = CheckPointPanel.Instance!;
        // Stores the current level as the completed one and shows the same number on the badge.
        // Both are set before the panel is activated.
        panel.SetBadgeText(panel.completedRealCheckPointStage = GetSetPlayerDataValues.GetCheckPointRealStage());
        panel.SetRewardValue(30);
        panel.ChangeActivation(true);
    }
}
