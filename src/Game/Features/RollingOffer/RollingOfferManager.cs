using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.RollingOffer;

/// <summary>
/// The rolling offer: a chain of free and paid steps that are claimed in order. Each period, usually a week, starts a new chain.
/// The class decides whether the offer runs, claims its steps, and opens its panel.
/// </summary>
public sealed partial class RollingOfferManager : Component
{
    /// <summary>The monetization location of the panel and of its purchases.</summary>
    public const string MonetizationLocationValue = "rolling_offer";

    const int FramesToWaitAfterGameDataReady = 2;
    const int MaxFramesToWaitForConfig = 120;
    const double RefreshSeconds = 1;

    /// <summary>Whether the player has seen the panel since the program started.</summary>
    static bool wasPanelPresented;

    (bool IsAvailable, RollingOfferLayoutType Layout, RollingOfferSegmentType Segment)? knownEntry;
    (int Base, int Effective)? unlockLevel;
    double nextRefresh;

    /// <summary>The developer panel opened the offer, which then ignores level, schedule and time.</summary>
    bool isForcedOfferSessionOpen;

    /// <summary>Raised when availability, layout or progress change.</summary>
    public event Action? OnOfferStateChanged;

    public static RollingOfferManager? Instance => The<RollingOfferManager>();

    /// <summary>True while a snapshot of the save could hold half a claim.</summary>
    public static bool BlocksCloudCapture => Instance is { } offer
        && (Panel is { Object.IsActive: true } || offer.pendingPaidProduct != IAPProductType.none || offer.isPackSequenceOpen);

    public RollingOfferGameConfig Config { get; private set; } = null!;

    public bool IsInitialized { get; private set; }

    /// <summary>Index of the next step to claim.</summary>
    public int CurrentClaimIndex => Player?.RollingOfferCurrentStep ?? 0;

    public RollingOfferStep? CurrentStep => Config.GetStep(CurrentClaimIndex);

    public bool IsChainComplete => CurrentClaimIndex >= Config.Steps.Count;

    public float Progress => (float)CurrentClaimIndex / Math.Max(1, Config.Steps.Count);

    public bool ShouldShowHomeEntryNotification => !wasPanelPresented && IsAvailable();

    /// <summary>The panel, unless nobody has asked for it yet.</summary>
    static RollingOfferPanel? Panel => TheCreated<RollingOfferPanel>();

    static PlayerData? Player => GlobalVariables.GameData?.Player;

    static bool HasCalendarEntry => LiveOpsCalendarBasicRegistry.DtoHasEntry(LiveOpKey.RollingOffer);

    /// <summary>Whether the offer can be opened now. Asking may begin a new period.</summary>
    public bool IsAvailable()
    {
        if (!Config.IsEnabled || !SaveLoadController.IsGameDataReady)
            return false;

        if (!isForcedOfferSessionOpen && (!MeetsUnlockLevel() || !IsInsideSchedule()))
            return false;

        RefreshPeriod();
        return !IsChainComplete && (isForcedOfferSessionOpen || GetRemainingTime() > TimeSpan.Zero);
    }

    /// <summary>The calendar's time if it has the offer, else that of the schedule or of the period.</summary>
    public TimeSpan GetRemainingTime()
    {
        if (HasCalendarEntry)
        {
            // After a flight east, the calendar's next period is on before the player's has ended.
            return Cycle.Current(LiveOpKey.RollingOffer) is not { } cycle ? TimeSpan.Zero
                : LockedPeriod is { IsOn: true } period && !period.IsSameAs(cycle.Run) ? period.End - Time.UtcNow
                : cycle.TimeLeft;
        }

        if (Config.Schedule is { UseSchedule: true } schedule)
            return schedule.TryGetWindow(Time.LocalNow, out _, out var end) ? end - Time.LocalNow : TimeSpan.Zero;

        return HasActiveLockedPeriod
            ? TimeSpan.FromTicks(Player!.RollingOfferLockedPeriodEndUtcTicks - Time.UtcNow.Ticks)
            : Config.GetRemainingTimeUntilCurrentEventPeriodEnd(Time.UtcNow);
    }

    /// <summary>Reads the served setup again.</summary>
    public void EnsureOfferConfig()
    {
        Config = new RollingOfferGameConfig(RollingOfferEffectiveSetup.Resolve(GlobalVariables.RemoteConfigRecord?.RollingOfferSetup));
        unlockLevel = null;
    }

    protected override void WhenCreated() => EnsureOfferConfig();

    protected override void WhenActive()
    {
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        StartSequence(Initialize());
    }

    protected override void EachFrame()
    {
        if (!IsInitialized || Time.Real < nextRefresh)
            return;

        nextRefresh = Time.Real + RefreshSeconds;
        RefreshEntryAvailability();
        TryRecoverPendingCollectionPacks();
    }

    IEnumerator<Wait> Initialize()
    {
        yield return Wait.Until(static () => SaveLoadController.IsGameDataReady);
        for (var frame = 0; frame < FramesToWaitAfterGameDataReady; frame++)
            yield return Wait.NextFrame;

        for (var frame = 0; frame < MaxFramesToWaitForConfig && GlobalVariables.RemoteConfigRecord is null; frame++)
            yield return Wait.NextFrame;

        EnsureOfferConfig();
        RefreshPeriod();
        IsInitialized = true;
        TryAutoOpen();
    }

    void RefreshEntryAvailability()
    {
        var entry = (IsAvailable(), Config.ActiveLayoutType, Config.ActiveSegmentType);
        if (entry == knownEntry)
            return;

        knownEntry = entry;
        OnOfferStateChanged?.Invoke();
    }

    /// <summary>Once the player has seen the panel, no setup locks the offer again.</summary>
    bool MeetsUnlockLevel()
    {
        if (Player is not { } player)
            return false;

        if (player.RollingOfferUnlockPanelShown)
            return true;

        if (unlockLevel?.Base != Config.UnlockLevel)
            unlockLevel = (Config.UnlockLevel, LiveOpsStagedUnlockGate.GetRollingOfferEffectiveUnlockLevel(Config.UnlockLevel));

        return player.CheckPointRealStage >= unlockLevel!.Value.Effective;
    }

    bool IsInsideSchedule() => HasCalendarEntry
        ? LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(LiveOpKey.RollingOffer)
        : Config.Schedule.TryGetWindow(Time.LocalNow, out _, out _);
}
