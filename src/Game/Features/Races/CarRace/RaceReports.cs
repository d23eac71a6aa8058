/*
 * Turns the state of RaceManager into events, saved counters and mission results. SendFinished is
 * for the end of a race, SendClaimed for the later claim, and both measure levels with the same
 * two helpers. SendFinished adds to the saved counters on each call, so it must run once per race.
 */
using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Integration;
using static Quenmarsh.Vellacor.Endless.LiveOpMissionEvents;
using static Quenmarsh.Vellacor.Endless.MissionsEventManager;

namespace Races.LegacyRace.Runtime;

/// <summary>
/// The member names are sent as text in the Status field, so renaming one changes the reported
/// value.
/// </summary>
public enum RaceEventStatus { Started, Completed }

/// <summary>What the car race reports, and the player's lifetime counters.</summary>
static class RaceReports
{
    /// <summary>
    /// Claims of ranks 1 to 3 are sent as completed missions, those from 4 on as failed.
    /// </summary>
    const int LastRewardedRank = 3;

    static int MissionId => MissionsEventManager.Instance?.SaveLoadLiveOps.GetMissionId(LiveOpsMissionTypes.new_race) ?? 1;

    public static void SendRaceEvent(RaceEventStatus status)
    {
        var data = new EventData { ["MissionID"] = MissionId, ["Status"] = status.ToString() };
        // Only a completed race has a Ranking; it is 0 if there is no RaceManager.
        if (status == RaceEventStatus.Completed)
            data["Ranking"] = RaceManager.Instance?.LastOrder ?? 0;

        EventManager.Instance?.SendWithFixedEvents("Race_ES", data);
    }

    /// <summary>Counts the race; here only a first place is a won race.</summary>
    public static void SendFinished(RaceManager race)
    {
        // The second value is a percentage: from level 20 to 30, a player at 27 has 7 * 100 / 10 =
        // 70. It isn't capped, so climbing past the target gives more than 100.
        EventTypes.RaceCompleted.Raise(new RaceCompletedEParams(
            race.LastOrder, GetLevelsClimbed(race) * 100f / GetLevelsToClimb(race), (int)race.StartVudo, race.TargetVudo,
            RaceManager.Config.RaceType == 1 ? "10h" : "30m"));

        var completed = GetSetPlayerDataValues.GetCompleteRacesCount() + 1;
        GetSetPlayerDataValues.SetCompleteRacesCount(completed);
        Send("Completed_Races", completed);
        if (race.LastOrder == 1)
        {
            // A first place raises two counters, this one and the saved count that is sent as
            // Won_Races.
            GlobalVariables.GameData.RaceWinCount++;
            GetSetPlayerDataValues.SetWonRacesCount(GetSetPlayerDataValues.GetWonRacesCount() + 1);
            Send("Won_Races", GetSetPlayerDataValues.GetWonRacesCount());
        }
        else if (race.LastOrder == 2)
        {
            GetSetPlayerDataValues.SetRunnerUpRacesCount(GetSetPlayerDataValues.GetRunnerUpRacesCount() + 1);
            Send("Runnerup_Races", GetSetPlayerDataValues.GetRunnerUpRacesCount());
        }

        static void Send(string name, int count) => EventManager.Instance?.SendCustomEventsForAttributionAndCloud(name, count);
    }

    /// <summary>The end of a race moves the counter on, so its result has the number before.</summary>
    public static EventMission CreateMission(RaceManager race) =>
        new(LiveOpTypes.RACE, GetLevelsToClimb(race), GetLevelsClimbed(race), race.LastOrder) { Id = race.RaceActive ? MissionId : Math.Max(1, MissionId - 1) };

    /// <summary>The claimed result: what it paid, and whether the race counts as completed.</summary>
    public static void SendClaimed(RaceManager race, int rank, IReadOnlyList<ItemReward> rewards)
    {
        EventMission.SendEarned($"race{rank}", rewards);
        // The mission takes the rank that was claimed, in place of the race's LastOrder.
        var mission = CreateMission(race) with { Rank = rank };
        if (rank > LastRewardedRank)
            mission.SendFailed("time_over");
        else
            mission.SendCompleted(rewards);
    }

    /// <summary>
    /// At least 1, because SendFinished divides by it; a target equal to the start would otherwise
    /// be a division by zero.
    /// </summary>
    static int GetLevelsToClimb(RaceManager race) => Math.Max(1, race.TargetVudo - (int)race.StartVudo);

    static int GetLevelsClimbed(RaceManager race) => GetSetPlayerDataValues.GetCheckPointRealStage() - (int)race.StartVudo;
}
