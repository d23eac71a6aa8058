/*
 * Plays the Ancient Adventure event for the wrong-clock tests, using its debug commands for
 * joining and winning. Begin leaves the player inside the second stage, PlayOnWrongClock joins
 * another run only if one is open to the player, and Finish turns the saved data into a text to
 * compare. WinStage is the shared step that fills a stage and claims its reward.
 */
using LiveOpCalendar;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Clock;

public sealed class AdventureOnWrongClock : EventOnWrongClock
{
    public override LiveOpKey? Key => LiveOpKey.AncientAdventure;

    public override PreparedSave Player => new(30, "Tuesday 12:00", Gold: 100);

    static AncientAdventureManager Manager => AncientAdventureManager.Instance!;

    static AncientAdventureSaveData Data => AncientAdventureSaveManager.Instance!.CurrentData;

    /// <summary>The first stage is paid, and two wins of the second counted.</summary>
    public override void Begin(PlayedLevel level)
    {
        level.Advance(2);
        AncientAdventureDebug.Join();
        Data.CompletedTutorials = [.. AncientAdventureTutorial.Ids];
        WinStage();
        AncientAdventureDebug.Win();
        AncientAdventureDebug.Win();
    }

    /// <summary>Joins the adventure of the wrong day, and wins its first stage.</summary>
    public override void PlayOnWrongClock(PlayedLevel level)
    {
        // Without an active event, or once its offer has been shown or the event completed, the
        // call joins and wins nothing.
        if (!Manager.IsEventActive || Data.IsOfferShown || Data.IsEventCompleted)
            return;

        AncientAdventureDebug.Join();
        AncientAdventureDebug.Win();
    }

    public override void WinAll(PlayedLevel level)
    {
        // The loop relies on the claim in WinStage to move the adventure on; wins alone don't pay
        // a stage.
        while (!Data.IsEventCompleted)
            WinStage();
    }

    public override string Finish(PlayedLevel level)
    {
        // One more win comes before the description, so the text also shows how the run treats a
        // win with the clock right again.
        AncientAdventureDebug.Win();
        return $"stage {Data.CurrentStageIndex}, {Data.CurrentStreakCount} wins, paid {string.Join(' ', Data.StageRewardsClaimed)}, "
            + $"counts {Manager.IsStageRunning()}, finished {Manager.Availability.ShouldShowFinished}, {GetSetPlayerDataValues.GetMoney()} gold";
    }

    static void WinStage()
    {
        // A stage that is already complete needs no win and goes straight to its claim.
        while (!Manager.Progress.IsCurrentStageComplete)
            AncientAdventureDebug.Win();

        // TryClaim is given no reward, so the pending one is set and saved before the call.
        Data.SetPendingReward(AncientAdventureTileTypes.Vudo, 100);
        AncientAdventureSaveManager.Instance!.SaveData();
        Assert.NotNull(AncientAdventureClaimPersistence.TryClaim(0));
    }
}
