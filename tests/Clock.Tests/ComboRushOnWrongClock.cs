/*
 * Plays the Combo Rush event and its cup race for the wrong-clock tests. Begin scores some points
 * and puts the player behind the rivals, so that closing the result needs no prize claim. WinAll
 * takes the opposite path, with enough cups for the prize, and Finish only reads the state.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.ComboRushPlay;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Game.Tests.Clock;

public sealed class ComboRushOnWrongClock : EventOnWrongClock
{
    public override LiveOpKey? Key => LiveOpKey.ComboRush;

    public override PreparedSave Player => Saturday;

    public override void Begin(PlayedLevel level)
    {
        StartCycle(cups: 2);
        MergeComboPointsController.StepUp();
        MergeComboPointsController.Score(slots: 3);

        // On the last place, no prize ends the cycle for good.
        foreach (var rival in Race.Racers.Where(static racer => !racer.IsPlayer))
            rival.RacerPoint += 50;

        // The rivals' points were written directly. Adding zero cups runs the race's own scoring
        // call without changing the player's score.
        Race.AddPointsToPlayerOffline(0);
    }

    /// <summary>
    /// The inherited CloseResult calls this too, so in both uses there must be a result that can be
    /// closed.
    /// </summary>
    public override void PlayOnWrongClock(PlayedLevel level) => Assert.True(MergeComboRewardController.Instance!.TryCloseResult());

    public override void WinAll(PlayedLevel level)
    {
        Race.AddPointsToPlayerOffline(1000);
        Assert.True(MergeComboRewardController.Instance!.TryClaimRacePrize());
    }

    /// <summary>
    /// PlayerNumber counts from zero, so 0 is written as place 1.
    /// </summary>
    public override string Finish(PlayedLevel level) =>
        $"{State}, until {MergeComboTargetTimer}, {Race.PlayerScore} cups, place {Race.PlayerNumber + 1}, {MergeComboPointsInMenuBar} + {PointsInLevel} points, "
        + $"x{MergeComboPointsController.Multiplier}, cycle {OfferCount}, scenario {MergeComboLoopIndex}, {GetSetPlayerDataValues.GetMoney()} gold";
}
