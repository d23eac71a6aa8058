using Quenmarsh.Vellacor.Endless;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.LegacyRace.Runtime;

/// <summary>
/// The car race: whoever climbs 18 levels first wins, or who is ahead when the time is up. Its state lies in the preferences, so that
/// it also runs and ends while the game is closed.
/// </summary>
public sealed partial class RaceManager : Component
{
    const float RaceStatusCheckInterval = 1;
    const int PlayerDataUpdateInterval = 10;

    /// <summary>The race types with lengths of their own, in minutes.</summary>
    const int LongRace = 1;

    const int ShortRace = 2;
    const int LongRaceMinutes = 600;
    const int ShortRaceMinutes = 30;
    const int LongRacePauseMinutes = 30;

    float statusCheckTimer;
    int playerDataTicks;
    bool isInitialized;
    bool hasEndedOffline;

    public static RaceManager? Instance => The<RaceManager>();

    /// <summary>The rivals of the races, in their order.</summary>
    public IReadOnlyList<RaceTypes> RaceLevels => field ??= RaceTypes.ReadRaceLevels();

    internal static RemoteConfigData Config => GlobalVariables.RemoteConfigRecord;

    static int Stage => GetSetPlayerDataValues.GetCheckPointRealStage();

    public RaceTypes GetRaceLevel(int index) => RaceLevels[index % RaceLevels.Count];

    /// <summary>The standings by racer index. Computing them moves the rivals.</summary>
    public List<RaceCurrentData> GetPlayersData()
    {
        if (isInitialized)
            FollowClock();

        var racers = new PlayersDataCreator(this, Stage, RaceStaticCalculations.GetLevelTarget()).GetPlayersData();
        UpdateOrder(racers);
        return racers;
    }

    public void UpdateAndFetchPlayersData() => GetPlayersData();

    /// <summary>A rival has arrived: the next tick finishes the race.</summary>
    public void EndNow()
    {
        FollowClock();
        EndDate = Time.LocalNow;
    }

    protected override void WhenActive()
    {
        this.Listen([EventTypes.TARGET_REACHED, EventTypes.LEVELUP_PANEL_CLOSED], OnProgress);
        this.Listen(EventTypes.MERGE, OnMerge);
        this.Listen(EventTypes.ReturnedMainMenuAfterCheckPointReached, () => miniBarTurn.Request());
        ResetChaseTimers();
    }

    protected override void WhenInactive()
    {
        ResetChaseTimers();
        RejectRaceCount = 0;
    }

    protected override void WhenStarted() => StartSequence(InitializeWhenReady());

    protected override void EachFrame()
    {
        if (isInitialized && Config.RaceActive)
            FollowClock();

        statusCheckTimer += Time.Delta;
        if (statusCheckTimer < RaceStatusCheckInterval)
            return;

        statusCheckTimer = 0;
        if (isInitialized && Config.RaceActive)
            Tick();
    }

    static void ResetChaseTimers()
    {
        Preferences.SetFloat("LastFakeUserUpdate", 0);
        Preferences.SetFloat("LastFakeUserUpdate2", 0);
    }

    /// <summary>While the reward waits, the player keeps the final rank, with the rivals around it.</summary>
    void UpdateOrder(List<RaceCurrentData> racers)
    {
        var player = racers[RaceCurrentData.PlayerRacer];
        if (!RewardCanBeClaimable || LastOrder < 1 || LastOrder > racers.Count)
        {
            LastOrder = player.Order;
            return;
        }

        player.Order = LastOrder;
        var order = 0;
        foreach (var rival in racers.Where(static racer => !racer.IsPlayer).OrderBy(static racer => racer.Order).ToList())
            rival.Order = ++order == LastOrder ? ++order : order;
    }

    IEnumerator<Wait> InitializeWhenReady()
    {
        yield return Wait.Until(static () => SaveLoadController.IsGameDataReady && Config is not null);

        ApplyRaceType();
        (isInitialized, shownProgress) = (true, Progress);
        if (!Config.RaceActive)
        {
            RaceActive = false;
            yield break;
        }

        FollowClock();
        InitializeRaceButton();
        if (RaceActive)
        {
            // Computing the standings may move the end.
            hasEndedOffline = Time.LocalNow > EndDate;
            UpdateAndFetchPlayersData();
        }

        CustomLogger.Log($"{ClaimableKey} {RewardCanBeClaimable}", Color.Cyan);
    }

    /// <summary>The race type decides the length and the pause that the rest of the game reads.</summary>
    static void ApplyRaceType()
    {
        if (Config.RaceType == LongRace)
            (Config.RaceTimeMinuteCount, Config.RaceNextStartMinuteCount) = (LongRaceMinutes, LongRacePauseMinutes);
        else if (Config.RaceType == ShortRace)
            (Config.RaceTimeMinuteCount, Config.RaceNextStartMinuteCount) = (ShortRaceMinutes, ShortRaceMinutes);
    }

    void Tick()
    {
        if (!RaceActive)
        {
            CheckOffer();
            return;
        }

        if (Time.LocalNow > EndDate || Stage >= TargetVudo)
        {
            FinishRace();
        }
        else if (GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) == true && ++playerDataTicks > PlayerDataUpdateInterval)
        {
            playerDataTicks = 0;
            UpdateAndFetchPlayersData();
        }
    }

    void OnProgress()
    {
        if (!isInitialized || !Config.RaceActive)
            return;

        if (!RaceActive)
        {
            CheckOffer();
            return;
        }

        UpdateAndFetchPlayersData();
        if (Stage >= TargetVudo)
            FinishRace();
    }

    void OnMerge()
    {
        if (isInitialized && Config.RaceActive && !RaceActive)
            CheckOffer();
    }
}
