using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Runtime;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Game.Tests.Clock;

/// <summary>A stage of half an hour in a run of three days. The player is behind, so that time alone pays nothing.</summary>
public sealed class SpaceRaceOnWrongClock : EventOnWrongClock
{
    public override PreparedSave Player => RacePlay.Friday;

    public override void Begin(PlayedLevel level) => EngineRace.Begin(SpaceRaceManager.Instance!, level);

    public override void PlayOnWrongClock(PlayedLevel level) => EngineRace.PlayOnWrongClock(SpaceRaceManager.Instance!);

    public override string Finish(PlayedLevel level) => EngineRace.Describe(SpaceRaceManager.Instance!);
}

public sealed class IslandRaceOnWrongClock : EventOnWrongClock
{
    public override PreparedSave Player => RacePlay.Friday with { Time = "Tuesday 10:00" };

    public override void Begin(PlayedLevel level) => EngineRace.Begin(IslandRaceManager.Instance!, level);

    public override void PlayOnWrongClock(PlayedLevel level) => EngineRace.PlayOnWrongClock(IslandRaceManager.Instance!);

    public override string Finish(PlayedLevel level) => EngineRace.Describe(IslandRaceManager.Instance!);
}

/// <summary>Its one stage lasts ten hours.</summary>
public sealed class BigRaceOnWrongClock : EventOnWrongClock
{
    public override PreparedSave Player => RacePlay.Friday with { Time = "Saturday 10:00" };

    public override void Begin(PlayedLevel level) => EngineRace.Begin(BigRaceManager.Instance!, level);

    public override void PlayOnWrongClock(PlayedLevel level) => EngineRace.PlayOnWrongClock(BigRaceManager.Instance!);

    public override string Finish(PlayedLevel level) => EngineRace.Describe(BigRaceManager.Instance!);
}

/// <summary>Ten hours, on the device's clock.</summary>
public sealed class CarRaceOnWrongClock : EventOnWrongClock
{
    public override PreparedSave Player => new(10, "Monday 10:00", Gold: 1000);

    static RaceManager Race => RaceManager.Instance!;

    public override void Begin(PlayedLevel level)
    {
        level.Advance(1);
        Assert.True(Race.StartRace());
        GlobalVariables.GameData.Player.CheckPointRealStage++;
    }

    public override void PlayOnWrongClock(PlayedLevel level)
    {
        if (Race.RewardCanBeClaimable)
            Assert.True(Race.TryClaimSavedReward(out _));

        Race.StartRace();
    }

    public override string Finish(PlayedLevel level)
    {
        var rivals = Race.GetPlayersData().Where(static racer => !racer.IsPlayer).Select(static racer => (int)racer.CurrentTarget);
        return $"{Race.RaceActive}, {Race.RaceId} to {Race.TargetVudo}, rivals at {string.Join(' ', rivals)}, "
            + $"{(Race.EndDate - Time.LocalNow).TotalHours:0} hours left, {GetSetPlayerDataValues.GetMoney()} gold";
    }
}

static class EngineRace
{
    public static void Begin(RaceManagerBase race, PlayedLevel level)
    {
        race.SetLeagueIndex(1);
        race.Play(level, wins: 1);
    }

    /// <summary>Closes a lost result, and begins what is offered instead.</summary>
    public static void PlayOnWrongClock(RaceManagerBase race)
    {
        if (race.Engine!.CurrentState == RaceEngineState.PendingClaim)
            race.HandleFailureRestart(race.FailureBehaviorType);

        race.StartRace();
    }

    public static string Describe(RaceManagerBase race) =>
        $"{race.Status}, race {race.RacePlayCount}, {race.Engine!.GetPlayer()?.score} points, "
        + $"{race.Engine.GetStageRemainingTime().TotalHours:0.0} hours left, {GetSetPlayerDataValues.GetMoney()} gold";
}
