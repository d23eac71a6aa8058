using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Other attempt windows for levels beyond the authored chapters, in versions 8 and 9.</summary>
public sealed class DDA_LoopHelpSettings
{
    /// <summary>Below 1 there is no loop help.</summary>
    public int LuckyDropStartAttempt;

    public List<DDA_LoopFreePassAttemptWindow> FreePassWindows = [];

    /// <summary>Moves the lucky drop and the free passes; a pass without a window is dropped. Placement passes stay as authored.</summary>
    public void ApplyTo(DDAMicroParams micro, int sourceCheckpoint)
    {
        if (LuckyDropStartAttempt < 1)
            return;

        if (micro.LuckyDrop is { } drop && drop.HasRuleExists(DropRules.StartAttempt))
            drop.StartAttempt = LuckyDropStartAttempt;
        micro.VudoTrimFreePassEntries.RemoveAll(LacksWindow);
        micro.ExtraDealFreePassEntries.RemoveAll(LacksWindow);
        micro.IcedVudoFreePassEntries.RemoveAll(LacksWindow);
        micro.HiddenVudoFreePassEntries.RemoveAll(LacksWindow);
        micro.StickyVudoFreePassEntries.RemoveAll(LacksWindow);
        micro.RainbowVudoFreePassEntries.RemoveAll(LacksWindow);
        micro.InGameElementGroupLimitFreePassEntries.RemoveAll(LacksWindow);

        bool LacksWindow(DDA_FreePassEntry entry) => !TryMoveToWindow(entry, sourceCheckpoint);
    }

    bool TryMoveToWindow(DDA_FreePassEntry entry, int checkpoint)
    {
        if (FreePassWindows.Find(window => window.Checkpoint == checkpoint && window.AuthoredEndAttempt == entry.EndAttempt) is not { } found)
            return false;

        (entry.StartAttempt, entry.EndAttempt) = (found.StartAttempt, found.EndAttempt);
        return true;
    }
}

public sealed class DDA_LoopFreePassAttemptWindow
{
    public int Checkpoint;
    public int AuthoredEndAttempt;
    public int StartAttempt;
    public int EndAttempt;
}
