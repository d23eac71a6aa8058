namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Leads a new player through the first level, one section after the other: each points at something, lets only that through,
/// and goes on when it is done. The last one stays for good.
/// </summary>
public sealed partial class TutorialController : Component
{
    IReadOnlyList<TutorialSectionBase> activeTutorialList = [];
    int activeSectionIndex;

    public static TutorialController? Instance => The<TutorialController>();

    /// <summary>Changing it begins with its first section.</summary>
    public IReadOnlyList<TutorialSectionBase> ActiveTutorialList
    {
        get => activeTutorialList;
        set => (activeTutorialList, activeSectionIndex) = (value, 0);
    }

    public TutorialSectionBase ActiveSection => activeTutorialList[activeSectionIndex];

    public bool IsSectionChanging { get; private set; }

    /// <summary>The slot for rent is being pointed at.</summary>
    public bool IsRentTutorialActive { get; set; }

    /// <summary>The player has to open the sixth slot now.</summary>
    public bool IsOpenSlot6ForcedActive => ActiveSection is TutorialSectionComplete { IsOpenSlotForced: true };

    /// <summary>The player may do what he likes, as long as he gets on.</summary>
    public bool IsFreeMoveStep => ActiveSection is TutorialSectionCollectBase;

    public bool IsTutorialCompleted => GetTutorialShownCount() > 0;

    /// <summary>The newer tutorial spares a new player most of the page until the first level is done.</summary>
    public bool HidesPage => !IsLeftOut && IsNewer && (!IsTutorialCompleted || GetSetPlayerDataValues.GetCheckPointRealStage() < 2);

    int LastIndex => activeTutorialList.Count - 1;

    static GameData? Save => GlobalVariables.GameData;

    public int GetTutorialShownCount()
    {
        EnsureTutorialDataMigrated();
        return Save?.TutorialShownCount ?? 0;
    }

    /// <summary>Is the player at exactly one of these steps?</summary>
    public bool IsCurrentStateValid(params ReadOnlySpan<Type> sections) => sections.Contains(ActiveSection.GetType());

    public void StartTutorial()
    {
        if (!IsNewer && ActiveSection is TutorialSectionMerge && !TutorialSectionBase.HasAnyMergeableSlotOnBoard())
            SetTutorialState(LastMoveBefore(activeSectionIndex));

        ActiveSection.Enter(this);
        UpdateHud();
    }

    public void OnNextSection() => GoTo(GetTutorialStateNumber() + 1);

    public void ReturnToMovementFromClick() => GoTo(LastMoveBefore(activeSectionIndex));

    public void FinishTutorial() => GoTo(LastIndex);

    /// <summary>A level that is left before the end of the tutorial begins with its first step again.</summary>
    public void ResetTutorialState() => SetTutorialState(0);

    /// <summary>Developers who jump to a level know the game.</summary>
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
