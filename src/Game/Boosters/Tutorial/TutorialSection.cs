namespace Quenmarsh.Vellacor.Endless;

/// <summary>One step of the first tutorial.</summary>
public abstract class TutorialSection;

/// <summary>The first bundle is to be lifted.</summary>
public sealed class TutorialSectionMovementFromClick : TutorialSection
{
    public int SlotIndex;
}

/// <summary>The lifted bundle is to be put down.</summary>
public sealed class TutorialSectionMovementToClick : TutorialSection
{
    public int SlotIndex = 1;
}

/// <summary>A whole move: lift here, put down there.</summary>
public sealed class TutorialSectionMovementTutorial2 : TutorialSection
{
    public bool CoinsPickedUp;
}

public sealed class TutorialSectionMerge : TutorialSection;

public sealed class TutorialSectionDeal : TutorialSection;

public sealed class TutorialSectionDealComplete : TutorialSection;

public sealed class TutorialSectionMergeUntilL3 : TutorialSection;

public sealed class TutorialSectionMergeAfterDeal : TutorialSection;

public sealed class TutorialSectionOpenSlot : TutorialSection;

/// <summary>The last one: from here on the player is free.</summary>
public sealed class TutorialSectionComplete : TutorialSection
{
    /// <summary>The player must open a slot before anything else.</summary>
    public bool ForceSlotOpen;

    public bool TargetVudoReached;
    public bool HasTargetSlotOpened;
}
