/*
 * Drives the season pass for the wrong-clock tests, which compare the text from Finish after a run
 * on a right clock with that after a wrong one.
 */
using LiveOpCalendar;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Features.PlayedSeason;

namespace Game.Tests.Clock;

public sealed class SeasonPassOnWrongClock : EventOnWrongClock
{
    public override LiveOpKey? Key => LiveOpKey.SeasonPass;

    public override PreparedSave Player => Features.PlayedSeason.Player;

    public override void Begin(PlayedLevel level)
    {
        Start(step: 5, isGolden: true);
        Assert.True(TryClaim(1));
    }

    public override void PlayOnWrongClock(PlayedLevel level)
    {
        // On a wrong clock the season may be disabled, and then there is nothing to claim.
        if (Data.CurrentState == SeasonPassState.Disable)
            return;

        Assert.True(SeasonPassClaimPersistence.TryClaimSteps(Data.CycleId, SeasonPassClaimRequest.AllDue(Data, Rewards), out _));
        if (Data.CurrentState == SeasonPassState.RewardClaimRemaining)
            Assert.True(SeasonPassCompleteCanvas.TryCloseSeason());
    }

    public override void WinAll(PlayedLevel level)
    {
        // Moves the pass past all its steps, so that the claim that follows finds each reward due.
        Data.StepIndex = Rewards.Steps.Count;
        PlayOnWrongClock(level);
    }

    public override string Finish(PlayedLevel level)
    {
        // Claims what is still due, so a reward missed on the wrong clock evens out, while one
        // paid twice shows in the text.
        Assert.True(SeasonPassClaimPersistence.TryClaimSteps(Data.CycleId, SeasonPassClaimRequest.AllDue(Data, Rewards), out _));
        return $"{Data.EventStartTime}, {Data.CurrentState}, step {Data.StepIndex}, golden pass {Data.IsVip}, "
            + $"{HeartController.Instance!.GetCurrentHeartAmount()} of {HeartController.Instance.GetMaxHeartAmount()} hearts, {Gold} gold, {GlobalVariables.GameData.SeasonPassClaims!.Count} claims";
    }
}
