using static Quenmarsh.Vellacor.Endless.DDA_CheckpointDifficultyTypes;

namespace Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

/// <summary>A lucky or a difficult drop: deal rules for a window of attempts at a level.</summary>
public sealed class DDA_Drop
{
    public DropDifficultyTypes Difficulty;
    public DropRules ActiveRules;
    public int StartAttempt;
    public int EndAttempt;
    public List<DDAControllers.DealSlotCount>? DealSlotCounts;
    public List<DDAControllers.ExtraDealToSlotCount>? ExtraDealToSlotCounts;
    public int DealMaxSecondLastVudoLimit;
    public int DealMaxThirdLastVudoLimit;

    /// <summary>The chance of a correct placement in a lucky drop, of a wrong one in a difficult drop.</summary>
    public int PlacementPossibility;

    /// <summary>False stops iced coins from being dealt.</summary>
    public bool InGameElement;

    public bool HasRuleExists(DropRules rule) => (ActiveRules & rule) == rule;

    /// <summary>A bound without its rule leaves that side of the window open.</summary>
    public bool Covers(int attempt) =>
        (!HasRuleExists(DropRules.StartAttempt) || attempt >= StartAttempt) && (!HasRuleExists(DropRules.EndAttempt) || attempt <= EndAttempt);

    public DDA_Drop? FindGeneral(List<DDA_Drop> general) => general.Find(entry => entry.Difficulty == Difficulty);

    /// <summary>A copy of the general drop of this drop's strength, with this drop's rules laid over it.</summary>
    public DDA_Drop Over(List<DDA_Drop> general)
    {
        var drop = (DDA_Drop?)FindGeneral(general)?.MemberwiseClone() ?? new();
        if (ActiveRules == DropRules.None)
            return drop;

        drop.Difficulty = Difficulty;
        drop.ActiveRules |= ActiveRules;
        Take(DropRules.StartAttempt, ref drop.StartAttempt, StartAttempt);
        Take(DropRules.EndAttempt, ref drop.EndAttempt, EndAttempt);
        Take(DropRules.DealSlotCounts, ref drop.DealSlotCounts, DealSlotCounts);
        Take(DropRules.ExtraDealToSlotCount, ref drop.ExtraDealToSlotCounts, ExtraDealToSlotCounts);
        Take(DropRules.DealMaxSecondLastVudoLimit, ref drop.DealMaxSecondLastVudoLimit, DealMaxSecondLastVudoLimit);
        Take(DropRules.DealMaxThirdLastVudoLimit, ref drop.DealMaxThirdLastVudoLimit, DealMaxThirdLastVudoLimit);
        Take(DropRules.PlacementPossibility, ref drop.PlacementPossibility, PlacementPossibility);
        Take(DropRules.InGameElement, ref drop.InGameElement, InGameElement);
        return drop;
    }

    /// <summary>Moves the bounds that have a rule. An unusable window changes nothing.</summary>
    /// <param name="isEndOptional">An end of -1 keeps the authored end.</param>
    public void ApplyRemoteAttemptWindow(int start, int end, bool isEndOptional)
    {
        var (hasStart, hasEnd) = (HasRuleExists(DropRules.StartAttempt), HasRuleExists(DropRules.EndAttempt));
        if (hasStart && start < 1 || hasEnd && end < 1 && !(isEndOptional && end == -1))
            return;

        var (newStart, newEnd) = (hasStart ? start : StartAttempt, hasEnd && end > 0 ? end : EndAttempt);
        if (!hasStart || !hasEnd || newStart <= newEnd)
            (StartAttempt, EndAttempt) = (newStart, newEnd);
    }

    void Take<T>(DropRules rule, ref T target, T value)
    {
        if (HasRuleExists(rule) && value is not null)
            target = value;
    }
}

public enum DropDifficultyTypes { EASY, MEDIUM, HARD }

[Flags]
public enum DropRules
{
    None = 0,
    StartAttempt = 1,
    EndAttempt = 2,
    DealSlotCounts = 4,
    ExtraDealToSlotCount = 8,
    DealMaxSecondLastVudoLimit = 16,
    PlacementPossibility = 32,
    InGameElement = 64,
    DealMaxThirdLastVudoLimit = 128,
}
