using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>
/// The hat rush, a race against simulated opponents until the end of a calendar cycle. Each won level earns as many hats as the
/// multiplier, which climbs with wins in a row and falls back when the player gives up.
/// </summary>
public sealed partial class HatRushController : Component
{
    public const int OpponentCount = 49;
    public const int RacerCount = OpponentCount + 1;

    const float UpdateSeconds = 30;

    public static readonly int[] HatRushMultiplierValues = [1, 2, 4, 6, 10];

    float elapsedTime;

    public static HatRushController? Instance => The<HatRushController>();

    public static HatRushSetup Setup => GlobalVariables.RemoteConfigRecord.HatRushSetup;

    /// <summary>Hats were won since the home button last showed the rank.</summary>
    public bool isHatGained { get; set; }

    /// <summary>The standings haven't been shown since the race started.</summary>
    public bool justStarted { get; set; }

    /// <summary>The race's time is over, but it isn't closed yet.</summary>
    public bool HasHatRushCompleted() => IsHatRushSessionActive() && HatRushTimeController.RemainingTimeToFinish() <= TimeSpan.Zero;

    public bool CanShowHatRushInCheckPointUI() => Setup.Active && IsHatRushSessionActive();

    /// <summary>True if giving up would lose a multiplier.</summary>
    public bool CanShowHatRushAreYouSureForExit() => CanShowHatRushInCheckPointUI() && !HasHatRushCompleted() && GetMultiplierIndex() > 0;

    /// <summary>Returns false, starting nothing, without time left or while another race is open.</summary>
    public bool StartHatRush(int durationSeconds)
    {
        if (durationSeconds <= 0 || IsHatRushSessionActive())
            return false;

        HatRushRaceCompleteController.Instance?.FinishClosedRace();
        var now = CloudEventClock.Now;
        var end = now.AddSeconds(durationSeconds);
        justStarted = true;
        SetPlayerScoreValue(0);
        var rank = HatRushRaceCreator.CreateRace(now, end).First(HatRushGamerData.IsPlayer).Rank;
        HatRushPushNotificationController.Schedule(end);
        SetPlayerRankValue(rank);
        ResetMultiplier();
        SetHatRushStartCheckPoint(GetSetPlayerDataValues.GetCheckPointRealStage());
        SaveLoadController.SetRacerLastUpdateTime(now);

        // Last, so that no flush on the way stores half a race.
        ChangeSession(true);
        SaveLoadController.Flush();
        EventTypesHatRush.HatRushSessionStarted.Raise();
        EventTypesHatRush.HatRushOrderChanged.Raise(new HatRushOrderChangedEParams(PreviousValue: -1, rank));
        CloudBackupRuntime.RequestLiveOpsBackup();
        return true;
    }

    /// <summary>Adds the hats of a won level and raises the multiplier.</summary>
    public void ScoreWin()
    {
        var previousRank = GetPlayerRankValue();
        var (gained, current) = AdvanceMultiplier();
        isHatGained = true;
        SetPlayerScoreValue(HatRushScoreController.CalculatePlayerNewScore(gained, GetScoreValue()));

        // Reading a damaged roster writes a new one, so the hats come first.
        var racers = GetGamerDatas();
        var player = racers.First(HatRushGamerData.IsPlayer);
        (player.series, player.Score) = (player.series + 1, GetScoreValue());
        SaveStandings(HatRushScoreController.CalculateOpponentsDeterministic(racers));

        EventTypesHatRush.HatRushScoreGained.Raise(gained);
        if (gained != current)
            EventTypesHatRush.HatRushMultiplierValueChanged.Raise(new HatRushMultiplierChangedEParams(gained, current));

        RaiseIfRankChanged(previousRank);
    }

    /// <summary>Called when the player restarts or quits a level.</summary>
    public void OnLevelFailed()
    {
        if (!CanShowHatRushInCheckPointUI())
            return;

        ResetMultiplier();
        if (GetMultiplierIndex() != 0)
            EventTypesHatRush.HatRushMultiplierValueChanged.Raise();

        EventTypesHatRush.HatRushFailed.Raise();
        GetSetPlayerDataValues.SetLastCheckpointPlayedCount(GetSetPlayerDataValues.GetLastCheckpointPlayedCount() + 1);
    }

    /// <summary>Moves the opponents on, while the race runs.</summary>
    public void UpdateHatRush()
    {
        if (IsHatRushSessionActive() && !HasHatRushCompleted())
            UpdateRace();
    }

    /// <summary>Moves the opponents to the finish. It happens once per race, so that a restart can't change the result.</summary>
    public void SettleFinalStandings()
    {
        if (IsSettled)
            return;

        Runs.Keep();
        SaveLoadController.SetRacerLastUpdateTime(CloudEventClock.Now);
        UpdateRace();
    }

    protected override void WhenStarted()
    {
        if (!Setup.Active)
            return;

        Runs.TryFollowClock();
        if (HasHatRushCompleted())
            SettleFinalStandings();
        else if (IsHatRushSessionActive())
            CatchUp();
        else
            Log.Info("HatRush aktif degilmis.");
    }

    protected override void EachFrame()
    {
        elapsedTime += Time.Delta;
        if (elapsedTime < UpdateSeconds)
            return;

        elapsedTime = 0;
        if (HatRushRaceCompleteController.Instance is { HatRushState: HatRushState.Active })
            UpdateHatRush();
    }

    void CatchUp()
    {
        var config = HatRushTables.Current.Simulation;
        var seconds = (CloudEventClock.Now - HatRushTimeController.GetStartDateTime()).TotalSeconds;
        Log.Info("HatRush devam ediyor.");
        Log.Info($"Opponents played {(long)(seconds / config.offlinePeriodSeconds)} times.");
        if (seconds > config.offlineMinThresholdSeconds)
            UpdateHatRush();
    }

    void UpdateRace()
    {
        var previousRank = GetPlayerRankValue();
        SaveStandings(HatRushScoreController.CalculateOpponentsDeterministic(GetGamerDatas()));
        RaiseIfRankChanged(previousRank);
        TheCreated<HatRushPlayPanelUIController>()?.RefreshStandings();
    }

    void RaiseIfRankChanged(int previousRank)
    {
        if (GetPlayerRankValue() != previousRank)
            EventTypesHatRush.HatRushOrderChanged.Raise(new HatRushOrderChangedEParams(previousRank, GetPlayerRankValue()));
    }

    /// <summary>Moves both saved steps up by one.</summary>
    /// <returns>The multiplier that scores now, and the one for the next win.</returns>
    (int Gained, int Current) AdvanceMultiplier()
    {
        var previousIndex = GetPrevMultiplierValue();
        var (gained, current) = (MultiplierAt(previousIndex), MultiplierAt(GetMultiplierIndex() + 1));
        var candidate = MultiplierAt(previousIndex + 1);
        if (current > HatRushMultiplierValues[1] && (candidate != current || current == HatRushMultiplierValues[^1]))
            gained = candidate;

        SetMultiplierIndex(current);
        SetPrevMultiplierValue(gained);
        return (gained, current);
    }

    void ResetMultiplier()
    {
        SetPrevMultiplierValue(1);
        SetMultiplierIndex(1);
    }
}
