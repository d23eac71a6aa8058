/*
 * Plays four races for the wrong-clock tests. Space, Island and Big Race share
 * EngineRaceOnWrongClock, which does all the steps through the manager that each subclass
 * supplies. The car race has its own manager and repeats the same pattern: close an old result,
 * start what is offered, and describe the race at the end. In both, the result is closed before a
 * new start.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Runtime;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Game.Tests.Clock;

/// <summary>A stage of half an hour in a run of three days.</summary>
public sealed class SpaceRaceOnWrongClock : EngineRaceOnWrongClock
{
    public override LiveOpKey? Key => LiveOpKey.SpaceRace;

    public override PreparedSave Player => RacePlay.Friday;

    protected override RaceManagerBase Race => SpaceRaceManager.Instance!;
}

public sealed class IslandRaceOnWrongClock : EngineRaceOnWrongClock
{
    public override LiveOpKey? Key => LiveOpKey.IslandRace;

    /// <summary>
    /// The save is the Friday one with only its time replaced, so changes to that save reach this
    /// race too.
    /// </summary>
    public override PreparedSave Player => RacePlay.Friday with { Time = "Tuesday 10:00" };

    protected override RaceManagerBase Race => IslandRaceManager.Instance!;
}

/// <summary>Its one stage lasts ten hours.</summary>
public sealed class BigRaceOnWrongClock : EngineRaceOnWrongClock
{
    public override LiveOpKey? Key => LiveOpKey.BigRace;

    public override PreparedSave Player => RacePlay.Friday with { Time = "Saturday 10:00" };

    protected override RaceManagerBase Race => BigRaceManager.Instance!;
}

/// <summary>Ten hours, on the device's clock.</summary>
public sealed class CarRaceOnWrongClock : EventOnWrongClock
{
    public override LiveOpKey? Key => LiveOpKey.LegacyRace;

    public override PreparedSave Player => new(10, "Monday 10:00", Gold: 1000);

    static RaceManager Race => RaceManager.Instance!;

    public override void Begin(PlayedLevel level)
    {
        level.Advance(1);
        Assert.True(Race.StartRace());
        // Progress is made by raising the saved stage counter, not by a call to the race. It is
        // raised after the start, so that it falls within the race.
        GlobalVariables.GameData.Player.CheckPointRealStage++;
    }

    public override void PlayOnWrongClock(PlayedLevel level)
    {
        CloseResult(level);
        // The result of the start is ignored, since there may be no race to start on the wrong
        // day.
        Race.StartRace();
    }

    public override void WinAll(PlayedLevel level) => GlobalVariables.GameData.Player.CheckPointRealStage += 100;

    public override void CloseResult(PlayedLevel level)
    {
        // Without a claimable reward this does nothing; with one, the claim has to succeed.
        if (Race.RewardCanBeClaimable)
            Assert.True(Race.TryClaimSavedReward(out _));
    }

    public override string Finish(PlayedLevel level)
    {
        var rivals = Race.GetPlayersData().Where(static racer => !racer.IsPlayer).Select(static racer => (int)racer.CurrentTarget);
        // The rivals' positions lose their fractions and the hours are rounded, which keeps tiny
        // time differences out of the text.
        return $"{Race.RaceActive}, {Race.RaceId} to {Race.TargetVudo}, rivals at {string.Join(' ', rivals)}, "
            + $"{(Race.EndDate - Time.LocalNow).TotalHours:0} hours left, {GetSetPlayerDataValues.GetMoney()} gold";
    }
}

/// <summary>The player is behind, so that time alone pays nothing.</summary>
public abstract class EngineRaceOnWrongClock : EventOnWrongClock
{
    /// <summary>
    /// The manager is looked up through its Instance at each use, so a subclass holds no reference
    /// to an old one.
    /// </summary>
    protected abstract RaceManagerBase Race { get; }

    public override void Begin(PlayedLevel level)
    {
        // The league is set before the first play, so the race is begun in it.
        Race.SetLeagueIndex(1);
        Race.Play(level, wins: 1);
    }

    /// <summary>Closes a lost result, and begins what is offered instead.</summary>
    public override void PlayOnWrongClock(PlayedLevel level)
    {
        // A pending result is closed first; the start may then be refused, and its result isn't
        // checked.
        CloseResult(level);
        Race.StartRace();
    }

    public override void WinAll(PlayedLevel level)
    {
        // At least one stage is played and claimed. The loop goes on as long as the claim leaves
        // another stage on offer.
        do
        {
            Race.Play(level);
            Assert.True(Race.Claim(level));
        }
        while (Race.Engine!.CurrentState == RaceEngineState.InOffer);
    }

    public override void CloseResult(PlayedLevel level)
    {
        // Only a pending result is closed, and by the race's own failure behavior, so this is
        // meant for a player who has lost. WinAll claims its prizes itself.
        if (Race.Engine!.CurrentState == RaceEngineState.PendingClaim)
            Race.HandleFailureRestart(Race.FailureBehaviorType);
    }

    /// <summary>
    /// Hours are given to a tenth, so 30 minutes read "0.5". Without a player the points are left
    /// blank.
    /// </summary>
    public override string Finish(PlayedLevel level) =>
        $"{Race.Status}, race {Race.RacePlayCount}, {Race.Engine!.GetPlayer()?.score} points, "
        + $"{Race.Engine.GetStageRemainingTime().TotalHours:0.0} hours left, {GetSetPlayerDataValues.GetMoney()} gold";
}
