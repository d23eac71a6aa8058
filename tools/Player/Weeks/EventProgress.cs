using System.Globalization;
using LavaQuest;
using LiveOpCalendar;
using MissionCenter.Controllers;
using Newtonsoft.Json.Linq;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Collection;
using Quenmarsh.Leaderboard;
using Quenmarsh.RollingOffer;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.HatRush;
using Quenmarsh.Vellacor.Endless.Timer;
using Quenmarsh.Vellacor.Endless.WinStreak;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using StreakSave = Quenmarsh.Vellacor.Endless.WinStreak.SaveLoadController;

namespace Player;

/// <summary>How far the player is in a timed event.</summary>
/// <param name="Run">The run that the player takes part in; null for progress that goes on from run to run.</param>
/// <param name="LastsToEnd">The run stays the player's until its time is over.</param>
/// <param name="Values">By name. None of them goes down within the run.</param>
sealed record EventProgress(string Event, EventRun? Run, bool LastsToEnd, params (string Name, int Value)[] Values)
{
    public const string Quest = "lava quest";

    const string WeeklyContest = "weekly contest";
    const double SecondsPerDay = 24 * 60 * 60;

    /// <summary>The name of the event's <see cref="KeptRuns"/>, if a final prize can end a run.</summary>
    public string? KeptAs { get; init; }

    /// <summary>The final prize was paid before the end, as on a clock that was ahead. Such a run stays over.</summary>
    public bool IsPaid => KeptAs is { } name && Run is { } run && new KeptRuns(name) is var runs && runs.Knows(run) && !runs.TryGetState(run, out JObject? _);

    public static List<EventProgress> ReadAll() => [.. new[]
    {
        ReadSeasonPass(), ReadAlbum(), ReadGoldRush(), ReadRollingOffer(), ReadWinStreak(), ReadHatRush(), ReadComboRush(), ReadLavaQuest(), ReadAdventure(),
        ReadMissions(), ReadWeeklyContest(), ReadEndlessHearts(),
        ReadRace("space race", SpaceRaceManager.Instance), ReadRace("island race", IslandRaceManager.Instance), ReadRace("big race", BigRaceManager.Instance),
    }.OfType<EventProgress>()];

    /// <summary>A clock that was behind has brought last week back, and the player still has to see its result.</summary>
    public bool WaitsForResult => Event == WeeklyContest && LeaderboardManager.Instance is { HasPendingWeeklyReward: true };

    public bool IsSameRun(EventProgress other) => Event == other.Event && (Run is not { } run || (other.Run is { } otherRun && run.IsSameAs(otherRun)));

    /// <summary>For times on the event's own clock.</summary>
    static EventRun RunOf(LiveOpKey key, DateTime start, DateTime end) =>
        new(LiveOpsCalendarBasicRegistry.ToUtc(key, start), LiveOpsCalendarBasicRegistry.ToUtc(key, end));

    static EventProgress? ReadSeasonPass() => SeasonPassSaveManager.Instance!.Data is { RunInProgress: { } run } season
        ? new("season pass", run, LastsToEnd: true, ("golden pass", season.IsVip ? 1 : 0), ("step", season.StepIndex),
            ("claimed steps", season.ClaimedNormalRewards.Count), ("claimed golden steps", season.ClaimedVipRewards.Count))
        : null;

    /// <summary>The album of the last season stays until the next visit home.</summary>
    static EventProgress? ReadAlbum()
    {
        var album = CollectionSaveManager.Instance!.CurrentData;
        return Cycle.Current(LiveOpKey.Collection)?.Run is { } run && Math.Abs(album.activeCycleStartUnix - (run.Start - DateTime.UnixEpoch).TotalSeconds) < SecondsPerDay
            ? new("card album", run, LastsToEnd: true, ("cards", (1000 * album.currentLoopIndex) + album.ownedCardIDs.Count),
                ("claimed sets", (1000 * album.currentLoopIndex) + album.claimedSetRewardIDs.Count))
            : null;
    }

    /// <summary>A cycle is known by its end, which a last chance can put off a little.</summary>
    static EventProgress? ReadGoldRush()
    {
        if (DrillOfferController.Instance is not { IsCycleActive: true } offer)
            return null;

        // A cycle that a wrong clock has brought begins after now. Until then it has its whole length left, which doesn't tell its end.
        var end = Time.UtcNow + offer.GetRemainingTime();
        if (DrillOfferWindow.FindCurrent() is not { } window || end > window.EndUtc.AddHours(1))
            return null;

        return new("gold rush", new(end.AddHours(-12), end), LastsToEnd: false, ("bought", offer.IsPremiumUnlocked ? 1 : 0), ("wins", offer.Progress),
            ("claimed carts", Enumerable.Range(0, offer.Track.MilestoneCount).Count(offer.Track.IsMilestoneClaimed)));
    }

    static EventProgress? ReadRollingOffer() =>
        GlobalVariables.GameData.Player is { RollingOfferLockedPeriodStartUtcTicks: > 0 and var start, RollingOfferLockedPeriodEndUtcTicks: var end } && start < end
            ? new("rolling offer", new(new(start, DateTimeKind.Utc), new(end, DateTimeKind.Utc)), LastsToEnd: true, ("step", RollingOfferManager.Instance!.CurrentClaimIndex))
            : null;

    static EventProgress? ReadWinStreak() => WinStreakEndlessAdapter.IsOffered
        ? new("win streak", Cycle.RunEndingAt(LiveOpKey.WinStreak, StreakSave.Instance!.GetWinStreakDurationTime()), LastsToEnd: false,
            ("claimed up to", StreakSave.Instance.GetLastCheckpoint()))
        : null;

    static EventProgress? ReadHatRush() => HatRushController.Instance is { } race && race.IsHatRushSessionActive()
        ? new("hat rush", Cycle.RunEndingAt(LiveOpKey.HatRush, HatRushTimeController.GetEndDateTime()), LastsToEnd: true, ("hats", race.GetScoreValue())) { KeptAs = "HatRush" }
        : null;

    static EventProgress? ReadComboRush() => MergeComboController.Instance is { IsRunning: true } && MergeComboSaveLoadController.MergeComboTargetTimer is { } end
        ? new("combo rush", Cycle.RunEndingAt(LiveOpKey.ComboRush, end), LastsToEnd: true, ("cups", MergeComboRaceController.Instance!.PlayerScore)) { KeptAs = "MergeCombo" }
        : null;

    /// <summary>A quest is known by its local day, which stays the same in another time zone. A failed attempt begins again at the first step.</summary>
    static EventProgress? ReadLavaQuest() => LavaQuestManagerSaveLoad.Quest is { started: true } quest && SlashDate.TryRead(quest.eventEndTime, out var end)
        ? new(Quest, new(end.AddDays(-1), end), LastsToEnd: false, ("gold", quest.totalGainedCurrency),
            ("attempt and step", (1000 * quest.totalGainedCurrency) + (10 * quest.attempt) + quest.level))
        : null;

    static EventProgress? ReadAdventure() => AncientAdventureSaveManager.Instance!.CurrentData is { IsOfferShown: true } adventure
        && AncientAdventureDayWindow.TryWindowDate(adventure.LastEventDay, out var day)
            ? new("adventure", new(day, day.AddDays(1)), LastsToEnd: false, ("paid stages", adventure.StageRewardsClaimed.Count(static isPaid => isPaid)))
            : null;

    static EventProgress? ReadMissions()
    {
        const string TimePattern = "MM/dd/yyyy HH:mm:ss";
        var missions = MissionCenterSaveController.Instance!.SavedData;
        return DateTime.TryParseExact(missions.lastJoinedEventStartTime, TimePattern, CultureInfo.InvariantCulture, DateTimeStyles.None, out var start)
            && DateTime.TryParseExact(missions.lastJoinedEventEndTime, TimePattern, CultureInfo.InvariantCulture, DateTimeStyles.None, out var end)
                ? new("missions", RunOf(LiveOpKey.MissionCenter, start, end), LastsToEnd: true,
                    ("opened chests", missions.chestProgressList.Count(static chest => chest.claimStatus == StageChestClaimStatus.Claimed)))
                : null;
    }

    static EventProgress? ReadWeeklyContest() => LeaderboardManager.Instance is { } contest && ContestWeek.TryReadFirstDay(contest.CurrentWeeklyId, out var day)
        ? new(WeeklyContest, RunOf(LiveOpKey.WeeklyContest, day, day.AddDays(ContestWeek.DaysInWeek)), LastsToEnd: true, ("points", (int)contest.CurrentWeeklyPoints)) { KeptAs = "WeeklyContest" }
        : null;

    /// <summary>Their end only moves away.</summary>
    static EventProgress ReadEndlessHearts()
    {
        var end = Time.UtcNow + TimeSpan.FromTicks(Math.Max(0, HeartController.Instance!.EndlessRemaining.Ticks));
        return new("endless hearts", Run: null, LastsToEnd: false, ("end in minutes", (int)(end - DateTime.UnixEpoch).TotalMinutes));
    }

    /// <summary>A stage is known by its start, as several can end with the event. The next one begins without points.</summary>
    static EventProgress? ReadRace(string name, RaceManagerBase? race)
    {
        if (race?.Engine is not { CurrentState: RaceEngineState.Active, SaveData: { } run } engine || engine.GetPlayer() is not { } player)
            return null;

        var start = new DateTime(run.StageStartUtcTicks, DateTimeKind.Utc);
        return new(name, new(start, start.AddMinutes(1)), LastsToEnd: false, ("points", (int)player.score));
    }
}
