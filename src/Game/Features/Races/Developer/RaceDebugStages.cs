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
    List<RaceStageSetup>? stages;

    public string Description
    {
        get
        {
            var stage = Shown;
            var groups = string.Join(", ", (stage.opponents ?? []).Select(static group => $"{Math.Max(1, group.count)} {group.archetype}"));
            return $"Stage {shown + 1} of the next run{(stages is null ? "" : ", changed")}: {stage.targetGoal} levels in"
                + $" {stage.stageDurationSeconds / SecondsPerMinute} min against {groups}";
        }
    }

    List<RaceStageSetup> Current => stages ?? race.GetActiveSetupRaw().GetStages(race.GetLeagueIndexForSetup(race.GetActiveSetupRaw()));

    RaceStageSetup Shown => Current[shown % Current.Count];

    public void ShowNext() => shown = (shown + 1) % Current.Count;

    /// <summary>In the last group of bots.</summary>
    public void ChangeRivals(int step) => Change(stage =>
    {
        if (stage.opponents is [.., var last])
            last.count = Math.Clamp(Math.Max(1, last.count) + step, 1, MaxRivals - (stage.OpponentCount - Math.Max(1, last.count)));
    });

    public void ChangeLeader() => Change(static stage =>
    {
        var kinds = Enum.GetNames<BotArchetype>();
        if (stage.opponents is [var leader, ..])
            leader.archetype = kinds[(Array.IndexOf(kinds, leader.archetype) + 1) % kinds.Length];
    });

    public void ChangeTarget(int step) => Change(stage => stage.targetGoal = Math.Max(1, stage.targetGoal + step));

    public void ScaleTime(float factor) => Change(stage => stage.stageDurationSeconds = Math.Max(LeastSeconds, (int)(stage.stageDurationSeconds * factor)));

    public void Reset()
    {
        stages = null;
        race.SetDebugOverrides(null);
    }

    void Change(Action<RaceStageSetup> change)
    {
        stages = BuiltInSetups.Clone(Current);
        change(Shown);
        race.SetDebugOverrides(stages);
    }
}
