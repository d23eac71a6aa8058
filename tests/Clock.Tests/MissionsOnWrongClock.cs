/*
 * Plays the mission center for the wrong-clock tests. Begin finishes a stage, collects it through
 * PlayOnWrongClock and then makes progress in the next one. Claiming goes through the cards first
 * and the stage chests after them. Finish claims nothing and only describes the saved data, so
 * rewards not taken before it are missing from its gold.
 */
using MissionCenter.Controllers;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Clock;

public sealed class MissionsOnWrongClock : EventOnWrongClock
{
    public override PreparedSave Player => new(45, "Tuesday 12:00", Gold: 100);

    static MissionHandler Missions => MissionHandler.Instance!;

    /// <summary>The first stage is claimed, and its chest opened. The next one has begun.</summary>
    public override void Begin(PlayedLevel level)
    {
        MissionTutorial.Complete();
        level.Advance(2);
        MissionCenterTestController.FinishStage();
        // The finished stage is collected before ProgressAll, so that the added progress goes to
        // the stage after it.
        PlayOnWrongClock(level);
        MissionCenterTestController.ProgressAll(1);
    }

    public override void PlayOnWrongClock(PlayedLevel level)
    {
        // TryClaim runs inside the lazy filter, so each card is claimed and finished before the
        // next one is tried.
        foreach (var card in Missions.Cards.Where(static card => card.TryClaim()))
            card.FinishClaim();

        // The chests are looked at only after the cards, so their status already reflects the
        // claims above.
        foreach (var chest in Missions.Chests.Where(static chest => chest.ClaimStatus == StageChestClaimStatus.Claimable))
            Assert.NotNull(MissionsManager.Instance!.TryClaimChest(chest));
    }

    public override string Finish(PlayedLevel level)
    {
        var data = MissionCenterSaveController.Instance!.SavedData;
        var missions = Missions.GetCards(1).Select(static card => $"{card.Type} {card.Progress}");
        return $"{MissionsManager.Instance!.State}, {data.eventVersion} {data.joinedMissionCount} from {data.lastJoinedEventStartTime}, {string.Join(", ", missions)}, "
            + $"{Missions.GetCompletedStagesCount()} stages, {GetSetPlayerDataValues.GetMoney()} gold";
    }
}
