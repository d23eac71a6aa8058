namespace Quenmarsh.Vellacor.Endless;

/// <summary>Runs the first-time tutorial, one section at a time. The last section stays active afterwards.</summary>
public sealed partial class TutorialController : Component
{
    IReadOnlyList<TutorialSectionBase> activeTutorialList = [];
    int activeSectionIndex;

    public static TutorialController? Instance => The<TutorialController>();

    /// <summary>Setting it resets to the first section.</summary>
    public IReadOnlyList<TutorialSectionBase> ActiveTutorialList
    {
        get => activeTutorialList;
        set => (activeTutorialList, activeSectionIndex) = (value, 0);
    }

    public TutorialSectionBase ActiveSection => activeTutorialList[activeSectionIndex];

    public bool IsSectionChanging { get; private set; }

    /// <summary>True while the rent hint is shown.</summary>
    public bool IsRentTutorialActive { get; set; }

    /// <summary>True while the player is forced to open the sixth slot.</summary>
    public bool IsOpenSlot6ForcedActive => ActiveSection is TutorialSectionComplete { IsOpenSlotForced: true };

    /// <summary>True in the sections that allow any move.</summary>
    public bool IsFreeMoveStep => ActiveSection is TutorialSectionCollectBase;

    public bool IsTutorialCompleted => GetTutorialShownCount() > 0;

    /// <summary>Variant 2 hides most of the HUD until the first level is complete.</summary>
    public bool HidesPage => IsNewer && (!IsTutorialCompleted || GetSetPlayerDataValues.GetCheckPointRealStage() < 2);

    int LastIndex => activeTutorialList.Count - 1;

    static GameData? Save => GlobalVariables.GameData;

    public int GetTutorialShownCount()
    {
        EnsureTutorialDataMigrated();
        return Save?.TutorialShownCount ?? 0;
    }

    /// <summary>True if the active section is exactly one of these types.</summary>
    public bool IsCurrentStateValid(params ReadOnlySpan<Type> sections) => sections.Contains(ActiveSection.GetType());

    public void StartTutorial()
    {
        if (!IsNewer && ActiveSection is TutorialSectionMerge && !TutorialSectionBase.HasAnyMergeableSlotOnBoard())
            SetTutorialState(LastMoveBefore(activeSectionIndex));

        ExitSections();
        ActiveSection.Enter(this);
        UpdateHud();
    }

    public void OnNextSection() => GoTo(GetTutorialStateNumber() + 1);

    public void ReturnToMovementFromClick() => GoTo(LastMoveBefore(activeSectionIndex));

    public void FinishTutorial() => GoTo(LastIndex);

    /// <summary>Leaving the level mid-tutorial restarts the tutorial.</summary>
    public void ResetTutorialState()
    {
        ExitSections();
        SetTutorialState(0);
    }

    /// <summary>Skips the tutorial when a developer jumps to a level.</summary>
    public void SkipForCustomLevel()
    {
        var left = ActiveSection;
        SetTutorialState(LastIndex);
        completesAfterVariantChange = false;
        SetTutorialShownCount(Math.Max(1, GetTutorialShownCount()));
        UpdateHud();
        GameEventManager.Instance?.Subscribe(EventTypes.GAME_INITIALIZATION_START, Leave);

        void Leave(object? parameter)
        {
            GameEventManager.Instance?.UnSubscribe(EventTypes.GAME_INITIALIZATION_START, Leave);
            left.OnExit();
        }
    }

    protected override void WhenCreated()
    {
        ResolveVariant();
        activeTutorialList = IsNewer ? CreateSecondTutorial() : CreateFirstTutorial();
        activeSectionIndex = GetTutorialStateNumber();
    }

    protected override void WhenActive() => this.Listen(EventTypes.GAME_INITIALIZATION_END, OnLevelCreated);

    protected override void EachFrame()
    {
        if (!IsSectionChanging && ActiveSection.HasBegun)
            ActiveSection.OnExecute();
    }

    /// <summary>The board begins with ten coins 1 and ten coins 2, spread over five slots.</summary>
    static TutorialSectionBase[] CreateFirstTutorial() =>
    [
        .. Move(0, 1), new TutorialSectionMerge(),
        .. Move(1, 2), .. Move(3, 2), .. Move(4, 2), new TutorialSectionMerge(),
        new TutorialSectionDeal(),
        new TutorialSectionComplete { SlotIndex = BoardPlan.Columns, TargetVudoIndex = 5, TracksFullness = true, ForceSlotOpen = true },
    ];

    static TutorialSectionBase[] CreateSecondTutorial() =>
    [
        new TutorialSectionMovementTutorial2(),
        new TutorialSectionMerge { TutorialVudoLevel = 2 },
        new TutorialSectionMergeUntilL3(),
        new TutorialSectionDeal(),
        new TutorialSectionMerge { TutorialVudoLevel = 4 },
        new TutorialSectionMergeAfterDeal(),
        new TutorialSectionComplete(),
    ];

    static TutorialSectionBase[] Move(int from, int to) =>
        [new TutorialSectionMovementFromClick { SlotIndex = from }, new TutorialSectionMovementToClick { SlotIndex = to }];

    static void UpdateHud() => GamePlayUIController.Instance?.UpdateTutorialUIVisibility();

    void OnLevelCreated(object? parameter)
    {
        var isUrgent = completesAfterVariantChange || restoresRentSlot;
        if (completesAfterVariantChange)
            CompleteAfterVariantChange();
        else if (!IsTutorialCompleted)
            StartTutorial();

        if (!completesAfterVariantChange)
            TryCommitVariant();

        SaveTutorialDataIfNeeded(isUrgent);
    }

    /// <summary>A section entered in a level that was left must not keep listening.</summary>
    void ExitSections()
    {
        foreach (var section in activeTutorialList.Where(static section => section.HasBegun))
            section.OnExit();
    }

    void GoTo(int section)
    {
        IsSectionChanging = true;
        ActiveSection.OnExit();
        SetTutorialState(section);
        ActiveSection.Enter(this);
        IsSectionChanging = false;
        UpdateHud();
    }

    int LastMoveBefore(int section)
    {
        while (section > 0 && activeTutorialList[section] is not TutorialSectionMovementFromClick)
            section--;

        return section;
    }
}
