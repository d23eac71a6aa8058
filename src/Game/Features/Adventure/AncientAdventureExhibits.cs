/*
 * Lists the adventure's states for the gallery, each with a name, a prepared player and an action
 * that brings the state about. All but the offer and the rules first go through Prepare, which
 * writes stage and streaks into the live save; Show does so and then opens the main page.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>The ancient adventure in the gallery.</summary>
public sealed class AncientAdventureExhibits : IExhibits
{
    const string Time = "Monday 14:20";

    static readonly PreparedSave player = new(30, Time);

    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("adventure-offer", player, static () => AncientAdventureCanvasOffer.Instance!.ChangeActivation(true)),
        Exhibit.InGame("adventure", player, static () => Show(stage: 1, seen: 2, wins: 3)),
        Exhibit.InGame("adventure-start", player, static () => Show(stage: 0, seen: 0, wins: 0)),
        Exhibit.InGame("adventure-last-stage", player, static () => Show(stage: 2, seen: 9, wins: 9)),
        Exhibit.InGame("adventure-gate", player, static () => Show(stage: 0, seen: 4, wins: 5)),
        Exhibit.InGame("adventure-fall", player, static () => Show(stage: 1, seen: 3, wins: 0, isFall: true)),
        Exhibit.InGame("adventure-rules", player, AncientAdventureRules.Show),
        Exhibit.InGame("adventure-tiles", player, static () =>
        {
            // Seen equals wins, so there is no new step left to show before the tiles.
            Show(stage: 1, seen: 7, wins: 7);
            AncientAdventureCanvasMain.Instance!.StartMiniGame(1);
        }),
        Exhibit.InGame("adventure-reward", player, static () =>
        {
            // Prepare has already saved by now, so the reward is only set on the live data, where
            // the page can find it.
            Prepare(stage: 1, seen: 7, wins: 7).SetPendingReward(AncientAdventureTileTypes.Crown, 500);
            AncientAdventureCanvasReward.Instance!.ChangeActivation(true);
        }),
        Exhibit.InGame("adventure-end", player, static () =>
        {
            // Counted from 0, so the page is about the second stage, while the save itself stands
            // at the start of a new day.
            Prepare(stage: 0, seen: 0, wins: 0).EndScreenStageIndex = 1;
            AncientAdventureCanvasEnd.Instance!.ChangeActivation(true);
        }),
        Exhibit.InGame("adventure-warning", player with { InLevel = true }, static () =>
        {
            Prepare(stage: 1, seen: 3, wins: 3);
            RestartUIController.Instance!.Ask(RestartLocation.MainScreen);
        }),
        Exhibit.InGame("adventure-stage-up", player, static () =>
        {
            Prepare(stage: 1, seen: 0, wins: 0);
            // The event takes the stage's number counted from 1: index 1 in the save is stage 2.
            AncientAdventureEventTypes.OnStageUpCelebration.Raise(2);
        }),
    ];

    static AncientAdventureSaveData Prepare(int stage, int seen, int wins)
    {
        var save = AncientAdventureSaveManager.Instance!;
        // The live object, not a copy: callers that change it after the return must save again if
        // the change is to last.
        var data = save.CurrentData;
        (data.IsOfferShown, data.CurrentStageIndex, data.LastSeenStreak, data.CurrentStreakCount) = (true, stage, seen, wins);
        // Marks all tutorials as done, so that none is due when the page opens.
        data.CompletedTutorials = [.. AncientAdventureTutorial.Ids];
        save.SaveData();
        return data;
    }

    static void Show(int stage, int seen, int wins, bool isFall = false)
    {
        Prepare(stage, seen, wins);
        // Set on each call and before the page opens, since the page is shared and would otherwise
        // keep the value of an earlier fall.
        AncientAdventureCanvasMain.Instance!.PlaysFall = isFall;
        AncientAdventureCanvasMain.Instance.ChangeActivation(true);
    }
}
