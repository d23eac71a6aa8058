/*
 * Edits a copy of a race's stages and hands it to the manager as debug overrides. Until the first
 * edit the copy is null, and Current reads the race's active setup for its league. Edits go
 * through Change, which clones the stages, alters the shown one and passes the whole list on;
 * Reset drops the copy and the overrides together. The fields shown and group select the stage and
 * the group of rivals that the edits apply to.
 */
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Changes the stages of a race's next run: rivals, target and time.</summary>
public sealed class RaceDebugStages(RaceManagerBase race)
{
    const int LeastSeconds = 60;
    const int MaxRivals = 9;
    const int SecondsPerMinute = 60;

    int shown;
    int group;
    List<RaceStageSetup>? stages;

    public string Description
    {
        get
        {
            // A count below 1 is shown as 1, which is also how ChangeRivals reads it. Minutes are
            // cut to whole ones, so 90 seconds read 1 min.
            var stage = Shown;
            var groups = string.Concat((stage.opponents ?? []).Select(rivals =>
                $"\n{(rivals == GroupOf(stage) ? ">" : "-")} {Math.Max(1, rivals.count)} {rivals.archetype}, after {rivals.startDelayPercentage:0} % of the time,"
                + $" up to {rivals.targetCompletionPercentage:0.##} % of the target"));
            return $"Stage {shown + 1} of the next run{(stages is null ? "" : ", changed")}: {stage.targetGoal} levels in"
                + $" {stage.stageDurationSeconds / SecondsPerMinute} min against{groups}";
        }
    }

    List<RaceStageSetup> Current => stages ?? race.GetActiveSetupRaw().GetStages(race.GetLeagueIndexForSetup(race.GetActiveSetupRaw()));

    /// <summary>
    /// The remainder keeps the index valid when the setup has fewer stages than before: index 2 of
    /// 2 stages shows the first. At least one stage is needed.
    /// </summary>
    RaceStageSetup Shown => Current[shown % Current.Count];

    /// <summary>
    /// The group goes back to the first, since each stage has its own groups.
    /// </summary>
    public void ShowNext() => (shown, group) = ((shown + 1) % Current.Count, 0);

    /// <summary>
    /// At least 1, as a stage without groups would otherwise mean a division by zero.
    /// </summary>
    public void ShowNextGroup() => group = (group + 1) % Math.Max(1, Shown.opponents?.Count ?? 0);

    public void AddGroup() => Change(stage =>
    {
        // Leaving here skips only the edit. Change still passes its clone on, so the stages count
        // as changed.
        if (stage.OpponentCount >= MaxRivals)
            return;

        (stage.opponents ??= []).Add(new RaceBotSetup(1, nameof(BotArchetype.SteadyRival), 0, 100));
        group = stage.opponents.Count - 1;
    });

    /// <summary>The last one stays.</summary>
    public void RemoveGroup() => Change(stage =>
    {
        if (stage.opponents is { Count: > 1 } groups)
            groups.Remove(GroupOf(stage)!);
    });

    public void ChangeRivals(int step) => Change(stage =>
    {
        if (GroupOf(stage) is not { } rivals)
            return;

        var count = Math.Max(1, rivals.count);
        // The other groups' rivals take their places first: with 8 opponents in all and 3 in this
        // group, 5 are elsewhere, so this group can grow to 4.
        rivals.count = Math.Clamp(count + step, 1, Math.Max(1, MaxRivals - (stage.OpponentCount - count)));
    });

    public void ChangeKind() => ChangeGroup(static rivals =>
    {
        var kinds = Enum.GetNames<BotArchetype>();
        // After the last kind comes the first. An unknown name has index -1 and so becomes the
        // first kind too.
        rivals.archetype = kinds[(Array.IndexOf(kinds, rivals.archetype) + 1) % kinds.Length];
    });

    /// <param name="percent">Of the stage's time.</param>
    public void ChangeStart(int percent) =>
        ChangeGroup(rivals => rivals.startDelayPercentage = Math.Clamp(rivals.startDelayPercentage + percent, 0, 95));

    /// <param name="percent">Of the target.</param>
    public void ChangeCompletion(int percent) =>
        ChangeGroup(rivals => rivals.targetCompletionPercentage = Math.Max(5, rivals.targetCompletionPercentage + percent));

    public void ChangeTarget(int step) => Change(stage => stage.targetGoal = Math.Max(1, stage.targetGoal + step));

    /// <summary>
    /// The result is cut to whole seconds and kept at a minute or more: half of 100 seconds is 50,
    /// which becomes 60.
    /// </summary>
    public void ScaleTime(float factor) => Change(stage => stage.stageDurationSeconds = Math.Max(LeastSeconds, (int)(stage.stageDurationSeconds * factor)));

    public void Reset()
    {
        stages = null;
        race.SetDebugOverrides(null);
    }

    /// <summary>
    /// The index is limited here and not where groups are removed: with index 2 and two groups
    /// left, the second is taken. Null if the stage has no groups.
    /// </summary>
    RaceBotSetup? GroupOf(RaceStageSetup stage) =>
        stage.opponents is { Count: > 0 } groups ? groups[Math.Min(group, groups.Count - 1)] : null;

    void ChangeGroup(Action<RaceBotSetup> change) => Change(stage =>
    {
        if (GroupOf(stage) is { } rivals)
            change(rivals);
    });

    void Change(Action<RaceStageSetup> change)
    {
        // The clone must be in place before the edit, because Shown reads from it. Otherwise the
        // edit would land in the race's own setup.
        stages = BuiltInSetups.Clone(Current);
        change(Shown);
        race.SetDebugOverrides(stages);
    }
}
