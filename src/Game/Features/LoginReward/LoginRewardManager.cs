using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Endless.Timer;
using static Quenmarsh.Vellacor.Endless.LoginReward.LoginRewardDates;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The rules of the login reward: when the nine boxes of the day are offered, and what lies in them.</summary>
public sealed partial class LoginRewardManager : Component
{
    public const string LoginRewardPipelineActionId = "LoginRewardAfterCheckpointReturn";
    public const string SecurityStateKey = "LoginReward_SecurityState";

    const float InitialSessionCheckDelaySeconds = 2.5f;

    readonly Stored<LoginRewardState> stored = new(SecurityStateKey, LoginRewardState.IsValid);

    /// <summary>Those that the state had to forget.</summary>
    readonly KeptRuns closedDays = new("LoginReward", isLocal: true);

    LoginRewardRemoteSetup? setup;
    HomeTurn sessionOffer = null!;
    HomeTurn checkpointOffer = null!;
    Tween? initialSessionCheck;
    bool hasRunInitialSessionCheck;
    bool isForceOpeningForTesting;

    public static LoginRewardManager? Instance => The<LoginRewardManager>();

    public LoginRewardState State => stored.Value;

    /// <summary>Whether the boxes open by themselves.</summary>
    public bool OffersItself { get; set; } = true;

    /// <summary>The rewards of the current offer, in the order of the boxes.</summary>
    public IReadOnlyList<LoginRewardEntry> PreparedRewards { get; private set; } = [];

    /// <summary>What the boxes that aren't picked can turn into.</summary>
    public IReadOnlyList<LoginRewardEntry> LossOnlyRewards { get; private set; } = [];

    public LoginRewardRemoteSetup.SettingsData Settings => Setup.Settings;

    LoginRewardRemoteSetup Setup => setup ??= LoginRewardRemoteSetup.Resolve(GlobalVariables.RemoteConfigRecord?.LoginRewardSetupJSON);

    LoginRewardStreakRules StreakRules => field ??= LoginRewardStreakRules.Load();

    /// <summary>Between two levels the boxes don't come together with what can't wait. They stay due, and come on a later visit home.</summary>
    static bool GivesWay => MainPageEventPipelineManager.Instance is { IsBusyBetweenLevels: true };

    static DateTime Today => CloudEventClock.Today;

    public static void Install(Scene scene)
    {
        var manager = scene.Add<LoginRewardManager>();
        manager.payout = EventPayout.Install(scene, PayoutOwner, manager.MarkPaid, manager.ReportRecovered);

        // One id, so that only one of the two waits at a time.
        manager.sessionOffer = AddTurn(OfferPriorities.LoginRewardInitialSessionPriority);
        manager.checkpointOffer = AddTurn(OfferPriorities.LoginRewardCheckpointPriority);

        HomeTurn AddTurn(int priority) => HomeTurn.Install(
            scene, LoginRewardPipelineActionId, priority, forced: true, () => manager.PreparedRewards.Count > 0, manager.ShowOffer);
    }

    /// <summary>Offers today's boxes if they are due.</summary>
    public void StartInitialization(bool isSessionStart = false)
    {
        if (checkpointOffer.IsQueued || sessionOffer.IsQueued)
            return;

        setup = null;
        FollowClock();
        if (!TryGrantPendingRewardIfNeeded() || !OffersItself || !Settings.Enabled
            || GetSetPlayerDataValues.GetCheckPointRealStage() < Settings.ActivationLevelIndex || !CanOfferForDate(Today))
            return;

        var day = LoginRewardCycle.GetDay(Today, Settings);
        if (day is LoginRewardDay.Offer or LoginRewardDay.FirstOffer)
        {
            PrepareRewards();
            (isSessionStart ? sessionOffer : checkpointOffer).RequestForThisVisit();
        }
        else if (day == LoginRewardDay.Empty)
        {
            LoginRewardCycle.MarkProcessed(Today, Settings);
            SaveState();
        }
    }

    /// <summary>Fills new boxes whatever the day. Their pick is paid, but doesn't close the day.</summary>
    public bool PrepareForTesting()
    {
        setup = null;
        if (!TryGrantPendingRewardIfNeeded())
            return false;

        isForceOpeningForTesting = true;
        PrepareRewards();
        return true;
    }

    public void ForceInitializeAndOpenForTesting()
    {
        if (PrepareForTesting())
            checkpointOffer.RequestForThisVisit();
    }

    public string DescribeState() =>
        $"Claimed today: {State.HasClaimed(Today)}, closed without a pick: {State.HasRejected(Today)}\n"
        + $"Last reward: {State.LastClaimedRewardType}, {State.SameRewardStreak} in a row; claimed in all: {State.DailyRewardTotalClaimed}";

    protected override void WhenActive()
    {
        this.Listen(EventTypes.ReturnedMainMenuAfterCheckPointReached, () =>
        {
            if (!GivesWay)
                StartInitialization();
        });
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, change =>
        {
            if (change.GameState == GameStates.MAIN_MENU)
                ScheduleInitialSessionCheck();
        });
    }

    protected override void WhenStarted()
    {
        FollowClock();
        if (GameStateManager.IsAtHome)
            ScheduleInitialSessionCheck();
    }

    /// <summary>
    /// After the clock was ahead, the days until then would bring no boxes. So all days after today are forgotten, but none brings its boxes
    /// twice.
    /// </summary>
    void FollowClock()
    {
        if (!IsImpossible(Latest) && !(LoginRewardState.TryParseDayId(State.LatestObservedDayId, out var observed) && IsImpossible(observed)))
            return;

        foreach (var dayId in State.ForgetLaterDays(Today))
        {
            if (LoginRewardState.TryParseDayId(dayId, out var day))
                closedDays.Finish(RunOf(day));
        }

        ForgetLater(Today);
        SaveState();

        static bool IsImpossible(DateTime? day) => day is { } stored && StoredTime.IsImpossible(stored, CloudEventClock.Now);
    }

    static EventRun RunOf(DateTime day) => new(CloudEventClock.ToUtc(day), CloudEventClock.ToUtc(day.AddDays(1)));

    /// <summary>The day's box is paid, or the clock has gone back after the player had its boxes.</summary>
    bool IsClosed(DateTime day) => State.HasClaimed(day) || closedDays.Knows(RunOf(day));

    void ScheduleInitialSessionCheck()
    {
        if (!hasRunInitialSessionCheck && initialSessionCheck is not { IsAlive: true })
            initialSessionCheck = Tweens.Later(this, InitialSessionCheckDelaySeconds, TryRunInitialSessionCheck).UntilHidden();
    }

    void TryRunInitialSessionCheck()
    {
        if (hasRunInitialSessionCheck || !GameStateManager.IsAtHome || GivesWay)
            return;

        hasRunInitialSessionCheck = true;
        StartInitialization(isSessionStart: true);
    }

    /// <summary>A restore holds this day's reward back, as it may have been paid before.</summary>
    static bool IsHeld(DateTime day) => EventRewardReview.IsLoginDayHeld(GlobalVariables.GameData, day);

    /// <summary>False for a day that was claimed, and while the clock is set back.</summary>
    bool CanOfferForDate(DateTime today)
    {
        if (IsHeld(today) || State.IsBeforeObservedDay(today))
            return false;

        if (State.RegisterObservedDate(today))
            SaveState();

        return !IsClosed(today);
    }

    void PrepareRewards()
    {
        var table = Setup.BuildRuntimeTable();
        if (!Quenmarsh.Collection.CollectionPackRewardHelper.IsPackVisible)
            table = table.WithoutPacks();

        var rewards = LoginRewardSelector.PickNineRewards(table);
        if (rewards.Count < LoginRewardSelector.RewardGridSize)
            Log.Warning($"[LG] The setup fills only {rewards.Count} of {LoginRewardSelector.RewardGridSize} boxes");

        rewards.Shuffle();
        (PreparedRewards, LossOnlyRewards) = (rewards, table.RewardWeights.FindAll(static entry => entry.Tier == LoginRewardTier.LOSS_ONLY));
        if (Settings.MaxLossOnlyRewardAmount > 0 && LossOnlyRewards.Count == 0)
            Log.Warning("[LG] The setup asks for missed rewards of the tier LOSS_ONLY, but has none");
    }

    /// <summary>Until the player has picked a box or closed the page, the day stays open: the boxes return after a crash.</summary>
    IEnumerator<Wait> ShowOffer()
    {
        if (!isForceOpeningForTesting)
        {
            Set(LastCanvasShownDateKey, Today);
            if (LoginRewardCycle.GetDay(Today, Settings) == LoginRewardDay.FirstOffer)
                State.StartDailyRewardAnalyticsCycle(Today);
        }

        State.EnsureDailyRewardAnalyticsCycle(Get(ActivationDateKey) is { } start && Settings.GetCycleRuleType() == CycleRuleTypes.DEFAULT ? start : Today);
        State.RegisterDailyRewardAnalyticsTrigger(Today);
        SaveState();
        try
        {
            yield return StartSequence(HomeTurn.Pages(LoginRewardWindow.Instance, () => isShowingReward));
        }
        finally
        {
            (isForceOpeningForTesting, PreparedRewards) = (false, []);
        }
    }

    void SaveState()
    {
        if (!stored.TrySave())
            Log.Warning("The login reward's state will be written with the next save");
    }
}
